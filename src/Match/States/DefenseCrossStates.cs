namespace Courtlark.Match;

/// <summary>
/// A defender who has read a crossover and slides along with the attacker. The attacker fills the fields,
/// calls InitState and then sets the state.
/// </summary>
public abstract class DefenseCrossSlide : PlayerState
{
    public Player crosser = null!;

    /// <summary>Where the attacker's clip ends.</summary>
    public Vector3 targetPos;

    /// <summary>Seconds to get there.</summary>
    public new Number time;
    public Vector3 dirMove;
    public Number speed;

    protected DefenseCrossSlide(PlayerStateMachine owner, GameMatch match) : base(owner, match) { }

    public Number _CalcCrossCollideRate(Player crosser, Player defender) => default;
}

public sealed class PlayerState_DefenseCross : DefenseCrossSlide
{
    /// <summary>Collides without a draw.</summary>
    public bool mustCollide;

    /// <summary>The attacker never falls at the collision; once set, it stays so for the match.</summary>
    public bool dontFall;
    public bool toCollide;
    public bool collided;
    public bool fallGround;
    public Number elapsedTime;

    public PlayerState_DefenseCross(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eDefenseCross;

    public void InitState(bool fallGround) { }
}

public sealed class PlayerState_DefenseCrossStealBall : DefenseCrossSlide
{
    public bool Left;

    public PlayerState_DefenseCrossStealBall(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eDefenseCrossStealBall;

    public void InitState() { }
    public void OnStealBall() { }
}

public sealed class PlayerState_DefenseCrossStealBallEarly : DefenseCrossSlide
{
    public bool Left;

    public PlayerState_DefenseCrossStealBallEarly(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eDefenseCrossStealBallEarly;

    public void InitState() { }
    public void OnStealBall() { }
}

/// <summary>Beaten by a crossover: staggers, unless a skill or talent resists.</summary>
public sealed class PlayerState_Crossed : PlayerState
{
    public bool left;
    public bool hasUnyiedDefendSkill;
    public bool hasTalentAction;

    public PlayerState_Crossed(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eCrossed;
}

/// <summary>Beaten by a crossover and falls.</summary>
public sealed class PlayerState_CrossedDown : PlayerState
{
    public bool left;
    public bool HasFastGetUpSkill;

    public PlayerState_CrossedDown(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eCrossedDown;
}
