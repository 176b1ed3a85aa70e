namespace Courtlark.Client;

/// <summary>Tells of keys that have to work while game time stands still.</summary>
public sealed class TimeScaleIrrelKeyEventDetector : Component
{
    public Action<Key>? keyDown;
}
