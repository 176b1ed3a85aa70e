namespace Courtlark.Match;

public partial class PlayerState_Block : PlayerState_Skill
{
    public enum FailReason
    {
        None = 0,
        NoShooter = 1,
        LayupPass = 2,
        DunkPass = 3,
        InvalidAngle = 4,
        InvalidDist = 5,
        TooEarly = 6,
        TooLate = 7,
        InvalidBallShotState = 8,
        Random = 9,
        DunkIgnore = 10,
    }

    public bool m_success;
    public FailReason m_failReason { get; set; }
    public LostBallContext m_loseBallContext = new();
    public Vector3 m_ballPosOnBlock;
    public bool m_risingBall;
    public bool m_bFailDown;
    public bool m_blockAndGrabBall;
    public Vector3 presetBlockedBallPos;
    public Vector3 ballPosOnBlock => m_ballPosOnBlock;
    public bool BlockAndGrabBall => m_blockAndGrabBall;
    public int count { get; set; }
    public int succCount { get; set; }
    public Number maxDist2TargetOnSucc { get; set; }
    public int outAngleSuccCount { get; set; }
    public int outTimeRangeSuccCount { get; set; }

    public PlayerState_Block(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
