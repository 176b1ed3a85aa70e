namespace Courtlark.Match;

/// <summary>Backs down toward the basket.</summary>
public sealed class PlayerState_BackToBackForward : PlayerState
{
    public Vector3 m_dirPlayerToBasket;
    public bool m_bKeepState;

    public PlayerState_BackToBackForward(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eBackToBackForward;
}

/// <summary>Backs into a set defender; each loop of the clip is one more round of the contest.</summary>
public sealed class PlayerState_BackCompete : PlayerState
{
    public Vector3 m_dirPlayerToBasket;
    public bool isCompeteWin;
    public uint curAnimStep = 1;
    public bool m_bKeepState;

    public PlayerState_BackCompete(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eBackCompete;

    public bool _Competing(Player attacker, Player defender) => false;
}

/// <summary>The defender who holds his position against a back-down.</summary>
public sealed class PlayerState_BackBlock : PlayerState
{
    /// <summary>The attacker; set by his state.</summary>
    public Player? m_competor;
    public Vector3 dirAttackerToBasket;
    public bool isCompeteWin;

    public PlayerState_BackBlock(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eBackBlock;
}

/// <summary>Knocked down by a back-down, a rush or a dunk.</summary>
public sealed class PlayerState_BackDown : PlayerState
{
    public bool HasFastGetUpSkill;

    /// <summary>This one fall comes from a big hit.</summary>
    public bool IsBigHitDown;

    public PlayerState_BackDown(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eBackDown;
}

public sealed class PlayerState_BackToBackAndBigHit : PlayerState
{
    public Number hitDownTime;
    public bool hitHappend;

    public PlayerState_BackToBackAndBigHit(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eBackToBackAndBigHit;
}

/// <summary>Lets go of a post-up; a sideways stick turns out of it.</summary>
public sealed class PlayerState_BackToStand : PlayerState
{
    /// <summary>The defender was holding his position on entry.</summary>
    public bool isCompeting { get; private set; }

    public PlayerState_BackToStand(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eBackToStand;
}

/// <summary>The turn out of a post-up.</summary>
public sealed class PlayerState_BackTurnRun : PlayerState
{
    public bool isTurnLeft { get; private set; }

    /// <summary>The turn has beaten the defender.</summary>
    public bool crossSucess;

    public PlayerState_BackTurnRun(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eBackTurnRun;

    public void OnBallGrounded() { }
}

/// <summary>A defender who has run into a screen.</summary>
public sealed class PlayerState_BePickedAndRolled : PlayerState
{
    public bool HasFastGetUSkill;

    public PlayerState_BePickedAndRolled(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eBePickAndRoll;

    public bool IsFallGround => false;
    public void OnCollided(Player blockPlayer) { }
}
