namespace HalvexSDK;

/// <summary>The spinner of the wait tip.</summary>
public sealed class UIWait : Component
{
    [Setting] public SceneObject? Icon;

    /// <summary>Degrees a frame, clockwise.</summary>
    [Setting] public float Speed = 3;

    bool isReported;

    protected override void OnStarted()
    {
        isReported = true;
        HalvexSDKHelper.OnHalvexSDKUIOpt(true);
    }

    protected override void OnFrame() => Icon?.LocalRotation *= Turn.By(0, 0, -Speed);

    /// <summary>A tip that goes before its first frame must not take another page's mask with it.</summary>
    protected override void OnDestroyed()
    {
        if (isReported)
            HalvexSDKHelper.OnHalvexSDKUIOpt(false);
    }
}
