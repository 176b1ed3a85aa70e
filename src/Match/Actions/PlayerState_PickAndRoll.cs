namespace Courtlark.Match;

public class PlayerState_PickAndRoll : PlayerState_Skill
{
    public bool m_bEnablePickAndRoll;
    public Number m_fInfluRadius = new(2, 0);
    public Number m_fPickAndRollValidAngle = new(30, 0);
    public bool m_bOnCollide;
    public bool _isOpenCollided;
    public bool IsOpenCollided => _isOpenCollided;

    public void OnCollided(Player player)
    {
    }

    public PlayerState_PickAndRoll(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
