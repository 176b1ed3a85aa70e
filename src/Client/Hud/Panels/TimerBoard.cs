namespace Courtlark.Client;

/// <summary>The match clock.</summary>
public sealed class TimerBoard : Component
{
    /// <summary>Seconds left at which the clock turns red.</summary>
    const float CHANGE_COLOR_TIME = 10;

    static readonly Color green = Color.Bytes(156, 254, 0), red = new(1, 0, 0);

    float _preTime;

    /// <summary>The first time that was shown; negative before that.</summary>
    float beginTime = -1;
    bool invalidate = true;
    Label timeLab = null!;
    SceneObject infinity = null!, background = null!;
    List<SceneObject> digits = [];

    /// <summary>Shows seconds and hundredths in the last ten seconds.</summary>
    public bool isChronograph;

    /// <summary>Called with the seconds since the first time that was shown.</summary>
    public Action<float>? OnPassTimeCallBack;

    protected override void OnCreated()
    {
        timeLab = Object.Need<Label>("Time");
        infinity = Object.Need("Infinity");
        background = Object.Need("BG");
        digits = [.. from name in (string[])["MinutesTens", "MinutesUnits", "Colon", "SecondsTens", "SecondsUnits"] select Object.Need(name), timeLab.Object];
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
        var (left, right) = isHurried ? (whole, (int)(time * 100)) : (whole / 60, whole % 60);
        timeLab.Text = $"{left % 100:d2}:{right % 100:d2}";
        SetTimeLabColor(time);
        invalidate = false;
    }

    public void SetTimeLabColor(float time) => timeLab.Color = time > CHANGE_COLOR_TIME ? green : red;

    /// <summary>A match without a time limit shows the infinity sign.</summary>
    public void SetVisible(bool visible)
    {
        foreach (var digit in digits)
            digit.Active = visible;
        infinity.Active = !visible;
    }

    public bool backgroundVisible { set => background.Active = value; }

    protected override void OnDestroyed() => OnPassTimeCallBack = null;
}
