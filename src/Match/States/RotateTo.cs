namespace Courtlark.Match;

/// <summary>What a player turns toward while in a state.</summary>
public enum RotateTo
{
    eNone = 0,
    eBasket = 1,
    eDefenseTarget = 2,
    eBall = 3,
    eBackToBasket = 4,
}

/// <summary>Whether a player turns at once or bit by bit.</summary>
public enum RotateType
{
    eDirect = 0,
    eSmooth = 1,
}
