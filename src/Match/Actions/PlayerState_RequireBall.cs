namespace Courtlark.Match;

public class PlayerState_RequireBall : PlayerState_Skill
{
    public Number curJobRushTime;
    public Number curJobRushSpeed;

    public PlayerState_RequireBall(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
