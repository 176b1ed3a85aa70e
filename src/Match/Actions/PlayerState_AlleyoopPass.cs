namespace Courtlark.Match;

public class PlayerState_AlleyoopPass : PlayerState_Skill
{
    public Player? passTarget;

    public PlayerState_AlleyoopPass(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
