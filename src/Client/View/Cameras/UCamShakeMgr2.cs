namespace Courtlark.Client;

/// <summary>Shakes the camera from when it is enabled until the shaking has faded; then it disables itself.</summary>
public sealed class UCamShakeMgr2 : Component
{
    public enum AttenuationMode { Linear, Damping }

    [Setting] public SceneObject? camTransform;
    [Setting] public Vector3 direction = Vector3.UnitY;
    [Setting] public float amplitude = 0.5f;

    /// <summary>Radians a second.</summary>
    [Setting] public int frequency = 50;
    [Setting] public AttenuationMode attenuationMode;
    [Setting] public float attenuationFactor = 0.5f;
    [Setting] public float threshold = 0.005f;

    float curAmplitude;
    float period;
    float time;
    Vector3 originalPos;

    SceneObject Shaken => camTransform == null ? Object : camTransform;

    protected override void OnEnabled()
    {
        originalPos = Shaken.LocalPosition;
        time = 0;
        curAmplitude = amplitude;
        period = 1f / frequency;
    }

    protected override void OnFrame()
    {
        time += Clock.Delta;
        Shaken.LocalPosition = originalPos + direction * (MathF.Sin(time / period) * curAmplitude);
        if (attenuationMode == AttenuationMode.Linear)
            curAmplitude -= Clock.Delta * attenuationFactor;
        else
            curAmplitude = amplitude * MathF.Exp(-attenuationFactor * time);
        if (curAmplitude <= threshold)
            Enabled = false;
    }
}
