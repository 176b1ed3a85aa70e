namespace Courtlark.Match;

public class PlayerState_BoxoutTurnRound : PlayerState_Skill
{


    public PlayerState_BoxoutTurnRound(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
