namespace Courtlark.Client;

/// <summary>The hint how to move: a stick for fingers and gamepads, else the keys.</summary>
public sealed class StickGuide : Component
{
    SceneObject stick = null!, keys = null!;

    protected override void OnCreated() => (stick, keys) = (Object.Need("Stick"), Object.Need("Keys"));

    protected override void OnFrame()
    {
        stick.Active = Input.PadWasLast || Input.TouchWasLast;
        keys.Active = !stick.Active;
    }
}
