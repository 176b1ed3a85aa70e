namespace Courtlark.Client;

/// <summary>Seconds that the camera takes for the path of an ending.</summary>
public sealed class UPathTime : Component
{
    [Setting] public float time;
}
