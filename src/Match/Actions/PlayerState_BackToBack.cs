namespace Courtlark.Match;

public class PlayerState_BackToBack : PlayerState_Skill
{


    public PlayerState_BackToBack(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
