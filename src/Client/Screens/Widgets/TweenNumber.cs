using System.Globalization;

namespace Courtlark.Client;

/// <summary>A label that counts up to a number. A lower one is shown at once.</summary>
public sealed class TweenNumber : Component
{
    public enum Mode
    {
        EaseIn,
        Linear,
        Instantly,
    }

    [Setting] public Mode mode;
    [Setting] public string prefix = "";
    [Setting] public string suffix = "";

    /// <summary>How fast it counts, each fixed step.</summary>
    [Setting] public float updatePerc = 0.1f;

    /// <summary>Called each time a number is reached.</summary>
    public readonly List<Action> onFinish = [];

    Label? label;
    float curValue;
    int _targetValue;
    bool _playing;

    public int targetValue
    {
        set
        {
            _targetValue = value;
            _playing = true;
        }
    }

    protected override void OnStarted()
    {
        label = Object.Get<Label>();
        var text = label?.Text ?? "";
        if (prefix != "" && text.StartsWith(prefix, StringComparison.Ordinal))
            text = text[prefix.Length..];
        if (suffix != "" && text.EndsWith(suffix, StringComparison.Ordinal))
            text = text[..^suffix.Length];
        curValue = float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    protected override void OnFixedStep()
    {
        if (!_playing)
            return;
        if (curValue < _targetValue)
        {
            curValue = Math.Min(_targetValue, mode switch
            {
                Mode.Instantly => _targetValue,
                Mode.Linear => curValue + updatePerc * 5,
                _ => curValue + (int)((_targetValue - curValue) * updatePerc) + 1,
            });
            Show((int)curValue);
            return;
        }
        _playing = false;
        foreach (var finished in onFinish.ToArray())
            finished();
        Show(_targetValue);
    }

    void Show(int number) => label?.Text = string.Create(CultureInfo.InvariantCulture, $"{prefix}{number}{suffix}");
}
