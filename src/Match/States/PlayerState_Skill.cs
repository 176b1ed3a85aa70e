using System.Collections.Concurrent;
using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>The base of the states that carry out a skill.</summary>
public abstract class PlayerState_Skill : PlayerState
{
    /// <summary>Each text is taken apart once; all matches share the parts.</summary>
    static readonly ConcurrentDictionary<string, (string Left, string? Right)[]> actionTexts = [];

    protected PlayerState_Skill(PlayerStateMachine owner, GameMatch match) : base(owner, match) { }

    /// <summary>Bound from entry to exit.</summary>
    public SkillInstance? m_curExecSkill { get; protected set; }

    /// <summary>The player's court area on entry, for the states that record it.</summary>
    public Area m_skillArea { get; protected set; }

    /// <summary>The shortest use of this state in the match, in frames of its clip, for the states that report it.</summary>
    public int minFrameCount { get; set; } = int.MaxValue;

    /// <summary>Frames per second of the current clip, for the states that need it.</summary>
    protected Number frameRate;

    /// <summary>Skills without an interrupt of their own may follow while this state runs.</summary>
    public bool m_bPersistent;

    /// <summary>Some skills are announced in a word beside the player.</summary>
    public virtual bool EnableSendShortMsg() => true;

    /// <summary>Binds the skill, then hands over to <see cref="OnEnterSkill"/>. Without a pending skill the player stands instead.</summary>
    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        if (m_player.m_toSkillInstance is not { curAction: { } action } skill)
        {
            // Forced, or this state would stay when the player is already standing.
            Debug.Log("SkillState: no reference skill, check config.");
            m_stateMachine.SetState(State.eStand, true);
            return;
        }
        m_curExecSkill = skill;
        m_curAction = _ParseAction(action.action_id, skill.matchedKeyIdx);
        m_player.mStatistics.AddSkillUsage(skill.skill.id);
        if (IsNewSkill(lastState))
            SpendStamina(skill);
        if (action.isGhost)
            m_match.NotifyOnGhostTrigger(m_player, true, action.ghostStartWait);
        m_match.tracer.Log(TraceType.PlayerStateSkillEnter, m_player.index, (int)skill.skill.id, (int)action.id,
            skill.matchedKeyIdx, m_curAction, m_player.m_stamina.m_curStamina);
        OnEnterSkill(skill, lastState);
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        _UpdatePassiveStateTransaction(m_player.m_toSkillInstance);
    }

    public override void OnExit()
    {
        if (m_curExecSkill?.curAction is { isGhost: true } action)
            m_match.NotifyOnGhostTrigger(m_player, false, action.ghostStopWait);
        base.OnExit();
        m_curExecSkill = null;
    }

    /// <summary>What this skill adds to the entry. Doesn't run without a skill.</summary>
    protected virtual void OnEnterSkill(SkillInstance skill, PlayerState? lastState) { }

    /// <summary>The clip of an action text ("a/b" or "L:a&amp;R:b") for the matched input.</summary>
    public string _ParseAction(string actionConfig, int idx)
    {
        var variants = actionTexts.GetOrAdd(actionConfig, ReadActionText);
        var (left, right) = variants[idx < variants.Length ? idx : 0];
        return right == null ? left : _OnIntepretAction(left, right);
    }

    /// <summary>For each input a clip, or one for each hand.</summary>
    static (string Left, string? Right)[] ReadActionText(string text) => Array.ConvertAll(text.Split('/'), variant =>
    {
        var parts = variant.Split('&');
        return parts.Length < 2 ? (parts[0], null) : (Hand("L:"), Hand("R:"));

        string Hand(string side) => Array.FindLast(parts, part => part.StartsWith(side, StringComparison.Ordinal))?[side.Length..] ?? "";
    });

    /// <summary>Picks the clip of a two-handed action.</summary>
    protected virtual string _OnIntepretAction(string lHandActionId, string rHandActionId) =>
        m_player.m_eHandWithBall == Player.HandWithBall.eRight ? rHandActionId : lHandActionId;

    /// <summary>Seconds after entry at which the skill's clip gives way to the player's movement clip.</summary>
    protected virtual Number _GetActionDoneTime()
    {
        var playing = m_player.animMgr.GetPlayInfo(m_curAction);
        return GetClipEnd(playing) - AnimationManager.BlendConfig.GetLength(m_curAction, GetFallbackClip());
    }

    protected override void _OnActionDone()
    {
        base._OnActionDone();
        m_stateMachine.SetState(m_player.m_moveType == MoveType.eMT_Run ? State.eRun : State.eStand, true);
    }

    protected void CountFrames() => minFrameCount = Math.Min(minFrameCount, (m_time * frameRate).ceiling);

    void SpendStamina(SkillInstance skill)
    {
        m_stateMachine.allSkillIDs.Add((int)skill.skill.id);
        curStaminaCost = (int)(skill.curLevel?.stama ?? 0);
        var free = m_eState == State.eBodyThrowCatch
            && (m_player.IsActive(BName.BodyThrowCatchNoCost) || m_player.IsActive(BName.AddBackToBackNew));
        if (!free)
            m_player.m_stamina.ConsumeStamina(curStaminaCost);
    }

    string GetFallbackClip()
    {
        var withBall = m_player.m_bWithBall;
        if (m_player.m_moveType == MoveType.eMT_Run && !m_player.m_bMovedWithBall)
            return GetClip(State.eRun, withBall ? AnimType.B_TYPE_1 : AnimType.N_TYPE_1);
        if (withBall)
            return GetClip(State.eStand, AnimType.B_TYPE_1);
        return GetClip(State.eStand, m_player.m_team.m_role == GameMatch.MatchRole.eDefense ? AnimType.N_TYPE_2 : AnimType.N_TYPE_1);
    }
}
