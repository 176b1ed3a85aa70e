namespace Courtlark.Match;

public class PlayerState_FadeAttackAndPass : PlayerState_Skill
{


    public PlayerState_FadeAttackAndPass(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
