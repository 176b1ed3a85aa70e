namespace Courtlark.Match;

public class PlayerState_FollowingDunk : PlayerState_DunkAction
{
    public bool m_scuess = true;

    public PlayerState_FollowingDunk(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
