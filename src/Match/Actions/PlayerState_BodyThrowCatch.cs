namespace Courtlark.Match;

public class PlayerState_BodyThrowCatch : PlayerState_Skill
{
    public enum CatchResult
    {
        Success = 0,
        AlreadyTaken = 1,
        OutOfRange = 2,
        ProbalityFail = 3,
    }

    public CatchResult m_result;
    public int count { get; set; }
    public Number maxDist2BallOnSucc { get; set; }
    public Number maxBallHeightOnSucc { get; set; }
    public int minFrameCount { get; set; } = int.MaxValue;

    public static Number GetMaxDistance(Player player, SkillInstance? skill) => Number.zero;

    public PlayerState_BodyThrowCatch(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
    }
}
