namespace Courtlark.Match;

public class PlayerState_PickAndRollJump : PlayerState_Skill
{
    public Player? m_defender;
    public Vector3 m_targetPosition;

    public PlayerState_PickAndRollJump(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
