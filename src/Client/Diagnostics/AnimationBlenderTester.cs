namespace Courtlark.Client;

/// <summary>For looking at blended clips: keeps the model's root in its place.</summary>
public sealed class AnimationBlenderTester : Component
{
    SceneObject? root;

    protected override void OnCreated() => root = Object.Find("root");

    protected override void OnLateFrame() => root?.LocalPosition = Vector3.Zero;
}
