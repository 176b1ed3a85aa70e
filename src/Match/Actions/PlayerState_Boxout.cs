namespace Courtlark.Match;

public class PlayerState_Boxout : PlayerState_Skill
{
    public Number m_fMoveSpeed;

    public PlayerState_Boxout(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
