namespace Courtlark.Match;

public class PlayerState_ReboundingBall : PlayerState_Skill
{
    public bool m_success;

    public string ParseAction(SkillInstance skillInst) => "";

    public PlayerState_ReboundingBall(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
