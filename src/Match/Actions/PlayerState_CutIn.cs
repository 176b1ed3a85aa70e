namespace Courtlark.Match;

public class PlayerState_CutIn : PlayerState_Skill
{
    public static Number CalcCrossRate(Player crosser, Player defender) => Number.zero;

    public PlayerState_CutIn(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
