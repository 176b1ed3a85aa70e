namespace Courtlark.Client;

/// <summary>For keys that have to work while game time stands still.</summary>
public sealed class TimeScaleIrrelKeyEventDetector : Component
{
    public Action<Key>? keyDown;
}
