namespace Courtlark.Client;

/// <summary>The buttons and the stick on the screen of a match.</summary>
public sealed class UController : Component
{
    /// <summary>Copies which buttons are pressed.</summary>
    public void FetchBtnState(bool[] states) { }
}

public sealed class UIJoystick : Component
{
    public Vector2 position;
    [Setting] public float radius = 40;
}
