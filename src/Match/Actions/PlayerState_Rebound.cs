namespace Courtlark.Match;

public class PlayerState_Rebound : PlayerState_Skill
{
    public enum FailReason
    {
        None = 0,
        OutOfRange = 1,
        TooEarly = 2,
        TooLate = 3,
    }

    public bool m_success;
    public bool tooLate;
    public bool m_forceToWin;
    public bool m_forceToLose;
    public Number heiScale { get; set; }
    public FailReason m_reason;
    public int count { get; set; }
    public int succCount { get; set; }
    public Number maxDist2BasketOnSucc { get; set; }
    public Number maxDist2BallOnSucc { get; set; }
    public Number maxDistBall2FloorOnSucc { get; set; }
    public MatchState.State GameState { get; set; }
    public bool canStrongerSanctionsBall { get; set; }
    public Player? rebounWinner { get; set; }

    public string ParseAction(SkillInstance skillInst) => "";

    public PlayerState_Rebound(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
