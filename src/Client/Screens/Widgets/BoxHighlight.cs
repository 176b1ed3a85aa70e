namespace Courtlark.Client;

/// <summary>Copies its child "Frame", so that several frames pulse one after another.</summary>
public sealed class BoxHighlight : Component
{
    /// <summary>Seconds from one to the next.</summary>
    [Setting] public float interval;
    [Setting] public int countExtra;

    SceneObject frameAnim = null!;

    protected override void OnCreated() => frameAnim = Object.Need("Frame");

    protected override void OnStarted()
    {
        for (var i = 1; i <= countExtra; i++)
            CreateNewFrameAnim(interval * i);
    }

    public void CreateNewFrameAnim(float delay)
    {
        if (CommonFunction.InstantiateObject(frameAnim, Object) is not { } copy)
            return;
        copy.Scale = Vector3.One;
        foreach (var tween in copy.AllBelow<Tween>())
        {
            tween.Delay = delay;
            tween.Restart();
        }
    }
}
