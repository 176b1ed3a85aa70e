namespace Courtlark.Client;

/// <summary>For keys that shall count while the game stands still.</summary>
public sealed class TimeScaleIrrelKeyEventDetector : Component
{
    public Action<Key>? keyDown;
}
