namespace Courtlark.Match;

/// <summary>The base of the states that carry out a skill.</summary>
public abstract class PlayerState_Skill : PlayerState
{
    /// <summary>Bound from entry to exit.</summary>
    public SkillInstance? m_curExecSkill { get; protected set; }

    /// <summary>The player's court area on entry, for the states that record it.</summary>
    public Area m_skillArea { get; protected set; }

    /// <summary>Skills without an interrupt of their own may follow while this state runs.</summary>
    public bool m_bPersistent;

    protected PlayerState_Skill(PlayerStateMachine owner, GameMatch match) : base(owner, match) { }

    /// <summary>Binds the skill, then hands over to <see cref="OnEnterSkill"/>; without a pending skill the player stands instead.</summary>
    public override void OnEnter(PlayerState? lastState) { }

    /// <summary>What this skill adds to the entry. Runs only when there is a skill and the state is still current.</summary>
    protected virtual void OnEnterSkill(SkillInstance skill, PlayerState? lastState) { }

    /// <summary>Picks the clip of a two-handed action.</summary>
    protected virtual string _OnIntepretAction(string lHandActionId, string rHandActionId) => lHandActionId;

    /// <summary>Seconds after entry at which the skill's clip gives way to the player's movement clip.</summary>
    protected virtual Number _GetActionDoneTime() => default;

    public virtual bool EnableSendShortMsg() => true;

    /// <summary>The clip of an action text ("a/b" or "L:a&amp;R:b") for the matched input.</summary>
    public string _ParseAction(string actionConfig, int idx) => actionConfig;
}
