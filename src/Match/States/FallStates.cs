namespace Courtlark.Match;

/// <summary>Knocked back by a rush, a collision or a crossover.</summary>
public class PlayerState_Knocked : PlayerState
{
    /// <summary>The clip has reached the point where the player stops sliding back.</summary>
    public bool m_bKnockedRecover;

    /// <summary>Keeps the ball and holds it afterwards.</summary>
    public bool m_bToHoldBall;

    /// <summary>Hit by a pass of the destruction-pass talent.</summary>
    public bool m_bDestructionPas;

    public PlayerState_Knocked(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eKnocked;
}

/// <summary>The knocked state of the party modes.</summary>
public sealed class PlayerState_Knocked_NoHold(PlayerStateMachine owner, GameMatch match) : PlayerState_Knocked(owner, match);

public sealed class PlayerState_Blocked : PlayerState
{
    public PlayerState_Blocked(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eBlocked;
}

public sealed class PlayerState_FailBlock : PlayerState
{
    public PlayerState_FailBlock(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eBlockFail;
}

public sealed class PlayerState_Fall : PlayerState
{
    public PlayerState_Fall(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eFall;
}

/// <summary>Knocked over by a dunker.</summary>
public sealed class PlayerState_DunkHitFall : PlayerState
{
    /// <summary>The dunker; set before entry.</summary>
    public Player? Attacker;

    public PlayerState_DunkHitFall(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eDunkHitFall;
}

public sealed class PlayerState_FallGround : PlayerState
{
    public bool HasFastGetUpSkill;

    public PlayerState_FallGround(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eFallGround;
}

/// <summary>Falls and loses the ball.</summary>
public sealed class PlayerState_FallLostBall : PlayerState
{
    public enum Step
    {
        eFall = 0,
        eHipGrounded = 1,
    }

    public bool HasFastGetUpSkill;
    public Step m_step;

    public PlayerState_FallLostBall(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eFallLostBall;

    public bool CheckLimitPass() => false;
}

/// <summary>Staggers or falls from a box-out. Callers set the fields before entry; they keep their values until set again.</summary>
public sealed class PlayerState_BoxoutKnocked : PlayerState
{
    /// <summary>The side that the push came from.</summary>
    public EDirection m_dir = EDirection.eForward;

    /// <summary>Pushed to the floor.</summary>
    public bool m_bPush;
    public Number exitTime;
    public bool useBoxoutPushTalent;
    public bool useReboundFallDown;

    public PlayerState_BoxoutKnocked(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eBoxoutKnocked;

    /// <summary>Whether the player can be knocked again.</summary>
    public bool IsCoolDown() => true;
}

/// <summary>Pushes back in a box-out.</summary>
public sealed class PlayerState_BoxoutCompete : PlayerState
{
    public PlayerState_BoxoutCompete(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eBoxoutCompete;
}
