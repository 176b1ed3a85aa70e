namespace Courtlark.Match;

public class PlayerState_BackBlockSteal : PlayerState_Skill
{


    public PlayerState_BackBlockSteal(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
