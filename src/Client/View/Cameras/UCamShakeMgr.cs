namespace Courtlark.Client;

/// <summary>The earlier shake; nothing moves by it any more.</summary>
public sealed class UCamShakeMgr : Component
{
    [Setting] public SceneObject? camTransform;
    [Setting] public float shakeDuration;
    [Setting] public float shakeAmount = 0.7f;
    [Setting] public float decreaseFactor = 1;
    public Vector3 originalPos;
}
