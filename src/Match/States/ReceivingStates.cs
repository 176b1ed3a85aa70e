namespace Courtlark.Match;

/// <summary>Catches a pass, as a rule while running or standing on.</summary>
public sealed class PlayerState_Catch : PlayerState
{
    public PlayerState_Catch(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eCatch;
}

/// <summary>Picks up a loose ball. The detector chooses the ball and the pose before entry.</summary>
public sealed class PlayerState_Pickup : PlayerState
{
    public UBasketball? m_ballToPickup { get; set; }

    public PlayerState_Pickup(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.ePickup;
}

/// <summary>The ball holder whom a steal has succeeded against.</summary>
public sealed class PlayerState_Stolen : PlayerState
{
    /// <summary>The ball is knocked loose at the clip's event; false when the thief takes it himself.</summary>
    public bool m_bLostBall = true;

    public PlayerState_Stolen(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eStolen;

    public void OnLostBall() { }
}
