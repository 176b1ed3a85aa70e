namespace Courtlark.Match;

public sealed class PlayerState_Rush : PlayerState
{
    public Number m_fSpeedRushWithoutBall;
    public Number m_fSpeedRushWithBall;
    public Number m_fRushSpeed;

    public PlayerState_Rush(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.eRush;
}
