namespace Courtlark.Client;

/// <summary>Animates a number that pops up over a player, until it is done. Its owner updates it each frame.</summary>
public class UINumberEffector(SceneObject? number, UINumberEffector.EffectDoneListener? listener)
{
    /// <summary>Owns the number, and removes it.</summary>
    public interface EffectDoneListener
    {
        void onEffectDone(UINumberEffector effector);
    }

    protected readonly EffectDoneListener? m_listener = listener;
    protected readonly SceneObject? m_effectNumber = number;

    public SceneObject? GetEffectNumber() => m_effectNumber;
    public virtual void Update() { }
    public virtual void LateUpdate() { }
}

/// <summary>The number over a player pulses.</summary>
public sealed class UINumberBeatEffector : UINumberEffector
{
    public float m_sizeMultiplier = 1;
    readonly Curve? m_Curve;
    readonly float m_fCurveEndTime;
    float m_fTime;

    public UINumberBeatEffector(SceneObject? number, EffectDoneListener? listener, Curve? curve) : base(number, listener)
    {
        if (number == null)
            Log.Error("GUINumberBeatEffector: target is null ");
        m_Curve = curve;
        m_fCurveEndTime = curve?.End ?? 0;
    }

    public override void Update()
    {
        m_fTime += Clock.Delta;
        if (m_Curve == null)
            return;
        if (m_fTime >= m_fCurveEndTime)
        {
            m_listener?.onEffectDone(this);
            return;
        }
        var scale = m_Curve.At(m_fTime) * m_sizeMultiplier;
        m_effectNumber?.Scale = new(scale, scale, 1);
    }
}

/// <summary>The number floats away from its place over the court, grows, changes its colour and fades.</summary>
public sealed class UINumberSpringEffector : UINumberEffector
{
    /// <summary>Seconds in which the number moves by the value of its offset curves.</summary>
    const float OFFSET_TIME = 0.033f;

    public Vector3 m_numberWorldPos;
    public float m_globalNumberSizeAdjust = 1;
    public Curve m_colorRedCurve = new((0, 0), (3, 1)), m_colorGreenCurve = new((0, 0), (3, 1)), m_colorBlueCurve = new((0, 0), (3, 1));
    public Curve m_colorAlphaCurve = new((1, 1), (3, 0));
    public Curve m_scaleCurve = new((0, 0), (3, 40));
    public Curve m_offsetXCurve = new((1, 1), (3, 0)), m_offsetYCurve = new((1, 1), (3, 0));

    readonly UIPopupElement? m_guiNumberComp;
    readonly Vector3 m_spawnOffset;

    /// <summary>1 drifts to the right, -1 to the left.</summary>
    readonly int m_iDirection;
    float m_eclipseTime;
    float m_fLifeTime = 1;

    /// <param name="range">The most that is added to the offset at random.</param>
    public UINumberSpringEffector(SceneObject number, EffectDoneListener? listener, Vector3 offset, float range, int direction) : base(number, listener)
    {
        m_guiNumberComp = number.Get<UIPopupElement>();
        m_spawnOffset = new(offset.X + Random.Shared.NextSingle() * range, offset.Y + Random.Shared.NextSingle() * range, 0);
        m_iDirection = direction;
    }

    static Camera? m_UICamera => UIManager.Instance?.m_uiCamera?.Object.Get<Camera>();

    public override void Update()
    {
        if (m_guiNumberComp == null || m_effectNumber == null)
            return;
        var time = m_eclipseTime += Clock.Delta;
        m_fLifeTime = Math.Max(Math.Max(Math.Max(m_colorRedCurve.End, m_colorGreenCurve.End), Math.Max(m_colorBlueCurve.End, m_colorAlphaCurve.End)),
            Math.Max(m_scaleCurve.End, Math.Max(m_offsetXCurve.End, m_offsetYCurve.End)));
        m_numberWorldPos += new Vector3(m_offsetXCurve.At(time) * m_iDirection, m_offsetYCurve.At(time), 0) * (Clock.Delta / OFFSET_TIME);
        if (Camera.Main is { } court && m_UICamera is { } screen)
            m_effectNumber.Position = screen.ViewToWorld(court.WorldToView(m_numberWorldPos + m_spawnOffset));
        m_effectNumber.Scale = new(m_scaleCurve.At(time) * m_globalNumberSizeAdjust);
        m_guiNumberComp.SetColor(new(m_colorRedCurve.At(time), m_colorGreenCurve.At(time), m_colorBlueCurve.At(time), m_colorAlphaCurve.At(time)));
        var place = m_effectNumber.LocalPosition;
        m_effectNumber.LocalPosition = new(MathF.Floor(place.X), MathF.Floor(place.Y), 0);
        if (time > m_fLifeTime)
            m_listener?.onEffectDone(this);
    }
}
