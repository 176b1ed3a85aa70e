namespace HalvexSDK;

/// <summary>A button that has a code sent, and then counts the seconds until it may be pressed again. It holds a "Text" and a "Mask".</summary>
public sealed class ResendButton : Component
{
    /// <summary>Seconds.</summary>
    [Setting] public int _targetCD = 60;
    [Setting] public string ReadyText = "";

    /// <summary>{0} is the seconds left.</summary>
    [Setting] public string CountingText = "";

    Label text = null!;
    SceneObject mask = null!;
    int _cd;
    float _nextTime;

    public bool IsCounting => _cd >= 1;

    /// <summary>The first tick comes with the next frame, so 60 seconds begin at 59.</summary>
    public void StartCountdown() => (_cd, _nextTime) = (_targetCD, 0);

    protected override void OnCreated() => (text, mask) = (Object.Need<Label>("Text"), Object.Need("Mask"));

    protected override void OnFrame()
    {
        if (!IsCounting)
        {
            (text.Text, mask.Active) = (ReadyText, false);
        }
        else if (Clock.RealNow >= _nextTime)
        {
            (text.Text, mask.Active) = (string.Format(CountingText, --_cd), true);
            _nextTime = Clock.RealNow + 1;
        }
    }
}
