namespace Courtlark.Client;

/// <summary>The match screen's button for another view of the court, with a ring that runs out after each change.</summary>
public sealed class CameraTest : Component
{
    Shape? carmeraBtnMask;
    bool fadeing;

    /// <summary>Seconds until the ring has run out: left, and in all.</summary>
    float maskTime;
    float maskTimeAll;

    static float FullTime => GameSystem.Instance.CommonConfig.GetFloat("gCarmeraMaskTime");

    protected override void OnCreated()
    {
        Object.Need("Btn").On.Click = OnSwitchBtn;
        carmeraBtnMask = Object.Need<Shape>("Mask");
        maskTimeAll = FullTime;
    }

    void OnSwitchBtn(SceneObject _)
    {
        GameSystem.Instance.mClient?.mCurMatchView?.SwitchCamera();
        carmeraBtnMask!.Object.Active = true;
        carmeraBtnMask.Amount = 1;
        maskTime = FullTime;
        fadeing = true;
    }

    protected override void OnFrame()
    {
        if (!fadeing)
            return;
        maskTime -= Clock.Delta;
        carmeraBtnMask!.Amount = maskTime / maskTimeAll;
        if (maskTime > 0)
            return;
        fadeing = false;
        carmeraBtnMask.Object.Active = false;
    }
}
