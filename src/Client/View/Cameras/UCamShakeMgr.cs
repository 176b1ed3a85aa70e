namespace Courtlark.Client;

/// <summary>Only has settings; the camera is shaken by <see cref="UCamShakeMgr2"/>.</summary>
public sealed class UCamShakeMgr : Component
{
    [Setting] public SceneObject? camTransform;
    [Setting] public float shakeDuration;
    [Setting] public float shakeAmount = 0.7f;
    [Setting] public float decreaseFactor = 1;
    public Vector3 originalPos;
}
