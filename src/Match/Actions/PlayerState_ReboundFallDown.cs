namespace Courtlark.Match;

public class PlayerState_ReboundFallDown : PlayerState_Skill
{
    public static readonly PerMatch<Number> m_collideThreshold = new(new Number(819));

    public PlayerState_ReboundFallDown(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
