namespace Courtlark.Match;

/// <summary>Jumps next to the ball handler's defender, knocks over who stands in the way, and screens there.</summary>
public class PlayerState_PickAndRollJump : PlayerState_Skill
{
    /// <summary>Both are set by the selection of the skill.</summary>
    public Player? m_defender;
    public Vector3 m_targetPosition;
    Vector3 m_originPosition;
    Vector3 m_targetDirectrion;
    Number m_knockDist;
    string m_nextAction = "";
    Number m_playDuration;

    public PlayerState_PickAndRollJump(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match) => m_eState = State.ePickAndRollJump;

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        CrossFadeAction();
        m_player.m_stamina.m_bEnableRecover = false;
        m_playDuration = m_player.animMgr.GetDuration(m_curAction) - AnimationManager.BlendConfig.GetLength(m_curAction, m_nextAction);
        m_originPosition = m_player.position;
        m_targetDirectrion = MatchUtils.HorizonalNormalized(m_targetPosition, m_originPosition);
        m_knockDist = Player.GetSkillSpecialAttribute(SkillSpecParam.ePickAndRoll_jump_knock_dist, skill)?.value ?? Number.one;
    }

    public override void LateUpdate(Number fDeltaTime)
    {
        base.LateUpdate(fDeltaTime);
        if (m_curExecSkill is not { } skill)
            return;
        KnockOver();

        var time = m_player.ClipTime();
        var part = time / m_playDuration;
        m_player.position = Vector3.Lerp(m_originPosition, m_targetPosition, part);
        m_player.forward = Vector3.Slerp(m_player.forward, m_targetDirectrion, part);
        if (time >= m_playDuration)
            Land(skill);
    }

    /// <summary>The clip may end a step before the jump does.</summary>
    protected override void _OnActionDone()
    {
        if (m_curExecSkill is { } skill)
            Land(skill);
    }

    public override void OnExit()
    {
        base.OnExit();
        m_player.m_stamina.m_bEnableRecover = true;
    }

    /// <summary>The first clip is the jump, the other one the screen that follows.</summary>
    protected override string _OnIntepretAction(string lHandActionId, string rHandActionId)
    {
        m_nextAction = rHandActionId;
        return lHandActionId;
    }

    void Land(SkillInstance skill)
    {
        m_player.position = m_targetPosition;
        m_player.m_toSkillInstance = skill;
        m_stateMachine.SetState(State.ePickAndRoll);
    }

    void KnockOver()
    {
        if (m_match.m_defenseTeam is not { } defenders)
            return;
        foreach (var defender in defenders.m_members)
        {
            if (m_player.GetDistToOther(defender) <= m_knockDist && defender.CurState() != State.eBoxoutKnocked)
                defender.m_StateMachine.SetState(State.eBoxoutKnocked);
        }
    }
}
