namespace Courtlark.Match;

/// <summary>The inert state before the match starts.</summary>
public sealed class PlayerState_None : PlayerState
{
    public PlayerState_None(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eNone;
}

public class PlayerState_Stand : PlayerState
{
    /// <summary>Whether the player held the ball on entry.</summary>
    protected bool m_bOrigWithBall;

    public PlayerState_Stand(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eStand;

    /// <summary>The clip to stand in.</summary>
    protected virtual string DetermineAction() => "";
}

/// <summary>Stands without a defending stance, for party modes and practice.</summary>
public sealed class PlayerState_Stand_Simple(PlayerStateMachine owner, GameMatch match) : PlayerState_Stand(owner, match);

/// <summary>Holds the ball in place.</summary>
public sealed class PlayerState_Hold : PlayerState
{
    /// <summary>The clip of the skill that has just protected the ball from a steal.</summary>
    public string protectSkillAction = "";
    public bool isEnterProtect;
    public Number protectSkillActionTime;
    public Number postStealedActionTime;
    public Number _onKnockedRecoverTime;

    public PlayerState_Hold(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eHold;

    public void ChangeAmin(AnimType type) { }
}
