namespace Courtlark.Match;

public class PlayerState_WendrelStep : PlayerState_Skill
{


    public PlayerState_WendrelStep(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
