namespace Courtlark.Match;

public class PlayerState_CoverBack : PlayerState_Skill
{


    public PlayerState_CoverBack(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
