namespace Courtlark.Client;

/// <summary>The match clock.</summary>
public sealed class TimerBoard : Component
{
    /// <summary>Hundredths in the last ten seconds.</summary>
    public bool isChronograph;

    public void UpdateTime(float time) { }
    public void SetVisible(bool visible) { }
}
