namespace Courtlark.Match;

/// <summary>The stick, in steps of 22.5 degrees. Straight ahead comes first, then to the right. One byte of the input word.</summary>
public enum InputDirection
{
    Null = 0,
    Forward = 1,
    ForwardR = 2,
    ForwardRight = 3,
    FRight = 4,
    Right = 5,
    BRight = 6,
    BackRight = 7,
    BackR = 8,
    Back = 9,
    BackL = 10,
    BackLeft = 11,
    BLeft = 12,
    Left = 13,
    FLeft = 14,
    ForwardLeft = 15,
    ForwardL = 16,
    None = 17,
    Max = 18,
}

/// <summary>
/// Where a stick points, in eighths of a turn and as seen along a reference: "forward" may be towards the basket. Skills
/// ask for it.
/// </summary>
public enum EDirection
{
    eNull = 0,
    eForward = 1,
    eForwardRight = 2,
    eRight = 3,
    eBackRight = 4,
    eBack = 5,
    eBackLeft = 6,
    eLeft = 7,
    eForwardLeft = 8,
    eNone = 9,
}

/// <summary>Along what an <see cref="EDirection"/> is seen.</summary>
public enum InputDirType
{
    /// <summary>The court's length, towards the basket's end.</summary>
    eJoyStick = 0,
    /// <summary>From the player to the basket.</summary>
    eBasket = 1,
    /// <summary>Where the player faces.</summary>
    ePlayer = 2,
    /// <summary>Where the player faces, measuring the way to the pass target instead of the stick.</summary>
    ePassTarget = 3,
}
