namespace Courtlark.Client;

/// <summary>The match clock.</summary>
public sealed class TimerBoard : Component
{
    /// <summary>Seconds left at which the clock turns red.</summary>
    const float CHANGE_COLOR_TIME = 10;

    /// <summary>Units by which the seconds move aside for the hundredths.</summary>
    const float ROOM_FOR_HUNDREDTHS = -16;

    /// <summary>Scale of the last ten seconds, scale at which each of them appears, and seconds in which it shrinks back.</summary>
    const float LAST = 1.3f, BEAT = 1.55f, BEAT_TIME = 0.45f;

    /// <summary>The red stands on a bright plate, so that the last seconds shine more than the green ones.</summary>
    static readonly Color green = Color.Bytes(156, 254, 0), red = Color.Bytes(216, 22, 40);

    float _preTime;

    /// <summary>The first time that was shown; negative before that.</summary>
    float beginTime = -1;
    bool invalidate = true;
    Label timeLab = null!;
    Label hundredths = null!;
    SceneObject infinity = null!, lastBasket = null!;
    SceneObject background = null!, alarm = null!;
    List<SceneObject> digits = [];

    /// <summary>Small hundredths in the last ten seconds, so that they don't read like minutes.</summary>
    public bool isChronograph;

    /// <summary>Called with the seconds since the first time that was shown.</summary>
    public Action<float>? OnPassTimeCallBack;

    protected override void OnCreated()
    {
        timeLab = Object.Need<Label>("Time");
        hundredths = Object.Need<Label>("Hundredths");
        infinity = Object.Need("Infinity");
        lastBasket = Object.Need("LastBasket");
        background = Object.Need("BG");
        alarm = Object.Need("Alarm");
        digits = [.. from name in (string[])["MinutesTens", "MinutesUnits", "Colon", "SecondsTens", "SecondsUnits"] select Object.Need(name), timeLab.Object, hundredths.Object];
    }

    public void UpdateTime(float time)
    {
        time = Math.Max(time, 0);
        if (float.IsPositiveInfinity(time))
            return;
        var sameSecond = MathF.Floor(_preTime) == MathF.Floor(time);
        _preTime = time;
        if (beginTime < 0)
            beginTime = time;
        OnPassTimeCallBack?.Invoke(beginTime - time);
        var isHurried = isChronograph && time < 10;
        if (sameSecond && !isHurried && !invalidate)
            return;
        var whole = time > 10 ? (int)MathF.Ceiling(time) : (int)time;
        timeLab.Text = isHurried ? $"{whole}" : $"{whole / 60 % 100:d2}:{whole % 60:d2}";
        hundredths.Text = isHurried ? $".{(int)(time * 100) % 100:d2}" : "";
        timeLab.Object.LocalPosition = new(isHurried ? ROOM_FOR_HUNDREDTHS : 0, 0, 0);
        SetTimeLabColor(time);
        if (!isHurried)
            Object.Scale = Vector3.One;
        else if (!sameSecond)
            Beat();
        invalidate = false;
    }

    /// <summary>Pulses like a heart, once a second.</summary>
    void Beat()
    {
        Object.Scale = new(BEAT);
        ScaleTween.Start(Object, BEAT_TIME, new(LAST)).Ease = Ease.Out;
    }

    public void SetTimeLabColor(float time)
    {
        var isLast = time <= CHANGE_COLOR_TIME;
        alarm.Active = isLast && timeLab.Object.Active;
        timeLab.Color = hundredths.Color = isLast ? red : green;
    }

    /// <summary>Without a time the board says what ends the match: the next basket in overtime, otherwise nothing.</summary>
    public void SetVisible(bool visible, bool isOvertime = false)
    {
        foreach (var digit in digits)
            digit.Active = visible;
        alarm.Active &= visible;
        if (!visible)
            Object.Scale = Vector3.One;
        infinity.Active = !visible && !isOvertime;
        lastBasket.Active = !visible && isOvertime;
    }

    public bool backgroundVisible { set => background.Active = value; }

    protected override void OnDestroyed() => OnPassTimeCallBack = null;
}
