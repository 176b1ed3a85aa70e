namespace Courtlark.Match;

public class PlayerState_Interception : PlayerState_Skill
{
    public Player? m_passer;
    public Player? m_catcher;
    public bool m_bGetBall;

    public bool CanIntercept(SkillInstance skill, Player passer, Player catcher, out Vector3 ballPos)
    {
        ballPos = default;
        return false;
    }

    public PlayerState_Interception(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
