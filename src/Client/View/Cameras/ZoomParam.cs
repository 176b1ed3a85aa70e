namespace Courtlark.Client;

/// <summary>How the camera flies to a point, and how long it stays.</summary>
public sealed class ZoomParam
{
    /// <summary>Metres a second.</summary>
    public float m_zoomSpeed = 3;
    public float m_distance = 3;

    /// <summary>Degrees by which the camera looks down at the end of its flight.</summary>
    public float m_targetAngle = 30;
    public float m_timeDelay;
    public float m_timeZoomStay = 1.5f;
}
