namespace Courtlark.Match;

/// <summary>A step out of the post-up.</summary>
public class PlayerState_WendrelStep : PlayerState_Skill
{
    public PlayerState_WendrelStep(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match) => m_eState = State.eWendrelStep;

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState) => CrossFadeAction(true);

    protected override void _OnActionDone()
    {
        base._OnActionDone();
        m_stateMachine.SetState(State.eStand);
    }
}
