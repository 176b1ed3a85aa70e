namespace Courtlark.Match;

public class PlayerState_VirtualBoxoutTrueRun : PlayerState_Skill
{
    public bool m_bFrozen;

    public PlayerState_VirtualBoxoutTrueRun(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
