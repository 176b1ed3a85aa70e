namespace Courtlark.Match;

/// <summary>Whose the ball is, and what it is doing.</summary>
public enum BallState
{
    eNone = 0,
    eUseBall = 1,
    /// <summary>Dropped, blocked, knocked away, bouncing or at rest, and a made shot falling through the net.</summary>
    eLoseBall = 2,
    /// <summary>Anybody's, and still in the air.</summary>
    eRebound = 3,
    eUseBall_Shoot = 4,
    eUseBall_Pass = 5,
    /// <summary>It has reached the basket.</summary>
    eOnBasket = 6,
    eUseBall_Alleyoop = 7,
}

/// <summary>What a flight along a shot solution reports.</summary>
public enum BallEvent
{
    eNone = 0,
    eGoal = 1,
    eRimGoal = 2,
    eCollBoard = 3,
    eCollRim = 4,
    eBounceRim = 5,
    eCirlceRim = 6,
}

public delegate void BallDelegate(UBasketball ball);

public delegate void OnDunkDelegate(UBasketball ball, bool bGoal);
