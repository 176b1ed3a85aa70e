namespace Courtlark.Client;

/// <summary>Flies the camera to a point, lets it stay a while and leaves it to the follow controller again.</summary>
public sealed class UCamZoomMgr : Component
{
    /// <summary>The zoom owns the camera.</summary>
    public bool m_bZoomState { get; private set; }

    public ZoomParam[] m_zoomParam = [new(), new(), new()];
    Vector3 m_zoomTarget;
    ZoomParam m_curZoomParam = new();
    GameUtils.Timer4View? m_timerDelay;
    GameUtils.Timer4View? m_timerStay;
    GameUtils.Timer4View? m_timerZooming;
    Vector3 m_targetPos;
    Vector3 m_targetToCamera;
    float m_zoomTime;

    bool m_zooming;
    float m_curTime;
    Vector3 m_beginZoomPos;
    Vector3 m_beginZoomDir;

    /// <summary>Speed, distance, angle, delay and stay of each kind, one kind after the other.</summary>
    [Setting]
    public float[] Zooms
    {
        get => [.. m_zoomParam.SelectMany(zoom =>
            (float[])[zoom.m_zoomSpeed, zoom.m_distance, zoom.m_targetAngle, zoom.m_timeDelay, zoom.m_timeZoomStay])];
        set => m_zoomParam = [.. value.Chunk(5).Select(zoom => new ZoomParam
        {
            m_zoomSpeed = zoom[0],
            m_distance = zoom[1],
            m_targetAngle = zoom[2],
            m_timeDelay = zoom[3],
            m_timeZoomStay = zoom[4],
        })];
    }

    protected override void OnCreated() => m_bZoomState = false;

    public void SetZoom(Vector3 target, ZoomType type)
    {
        ReleaseZoom();
        m_zoomTarget = target;
        m_curZoomParam = m_zoomParam[(int)type];
        m_timerDelay = new(m_curZoomParam.m_timeDelay, BeginZoom, 1);
        m_bZoomState = true;
        m_curTime = 0;
    }

    public void ReleaseZoom()
    {
        m_bZoomState = m_zooming = false;
        m_timerStay?.stop = true;
        m_timerDelay?.stop = true;
        m_timerZooming?.stop = true;
    }

    void BeginZoom()
    {
        m_targetToCamera = Vector3.Transform(-Vector3.UnitZ, Turn.About(Vector3.UnitX, m_curZoomParam.m_targetAngle));
        m_targetPos = m_zoomTarget + m_targetToCamera * m_curZoomParam.m_distance;
        m_zoomTime = Vector3.Distance(Object.Position, m_targetPos) / m_curZoomParam.m_zoomSpeed;
        m_timerZooming = new(m_zoomTime, EndZoom, 1);
        m_beginZoomPos = Object.Position;
        m_beginZoomDir = Object.Forward;
        m_zooming = true;
    }

    void EndZoom()
    {
        m_timerStay = new(m_curZoomParam.m_timeZoomStay, () => m_bZoomState = false, 1);
        m_zooming = false;
    }

    public void OnUpdate(float deltaTime)
    {
        if (!m_bZoomState)
            return;
        m_timerStay?.Update(deltaTime);
        m_timerDelay?.Update(deltaTime);
        m_timerZooming?.Update(deltaTime);
        if (!m_zooming)
            return;
        var part = Math.Clamp(m_curTime / m_zoomTime, 0, 1);
        Object.Position = Vector3.Lerp(m_beginZoomPos, m_targetPos, part);
        Object.Forward = Vector3.Transform(Vector3.UnitZ, Quaternion.Slerp(Turn.Look(m_beginZoomDir), Turn.Look(-m_targetToCamera), part));
        m_curTime += deltaTime;
    }
}
