namespace Courtlark.Client;

/// <summary>On an effect: slows the game down when the effect appears.</summary>
public sealed class UCamSlowMotion : Component
{
    [Setting] public float fDurationSec;
    [Setting] public float fSlowRate;
    [Setting] public bool bSmoothFade;

    protected override void OnStarted() =>
        Camera.Main?.Object.Get<UCamSlowMotionMgr>()?.SetSlowMotionSimple(fDurationSec, fSlowRate, bSmoothFade);
}
