namespace Courtlark.Client;

public sealed class ZoomParam
{
    /// <summary>Metres a second.</summary>
    public float m_zoomSpeed = 3;
    public float m_distance = 3;

    /// <summary>Degrees from above, at the end of the flight.</summary>
    public float m_targetAngle = 30;
    public float m_timeDelay;
    public float m_timeZoomStay = 1.5f;
}
