namespace Courtlark.Client;

/// <summary>How a guide step points at a control.</summary>
public enum ControlEffect
{
    Finger = 1,
    LeftArrow,
    RightArrow,
    TopArrow,
    BottomArrow,
    Halo,
    BlinkArea,
}
