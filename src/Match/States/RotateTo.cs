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

/// <summary>How a player turns there.</summary>
public enum RotateType
{
    eDirect = 0,
    eSmooth = 1,
}
