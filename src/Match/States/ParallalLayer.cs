namespace Courtlark.Match;

/// <summary>The slots of a player's state machine. Only the first two are ever filled.</summary>
public enum ParallalLayer
{
    eMovement = 0,
    eAction = 1,
    eMax = 4,
}
