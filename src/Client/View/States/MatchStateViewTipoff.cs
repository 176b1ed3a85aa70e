namespace Courtlark.Client;

/// <summary>Counts down before the ball goes up.</summary>
public sealed class MatchStateViewTipoff : MatchView.IMatchStateView
{
    /// <summary>Seconds.</summary>
    const float COUNT = 3;

    MatchView _matchView = null!;
    readonly BeginCounter counter = new();
    JumpBall jumpBall = null!;

    public MatchView matchView
    {
        set
        {
            _matchView = value;
            jumpBall = new(value);
        }
    }

    public MatchState.State state => MatchState.State.eTipOff;

    public void Enter()
    {
        // Whoever joins during the jump has missed the count, although its timer stands at the start again.
        if (_matchView.match is not { m_stateMachine.m_curState: MatchStateTipOff tipOff } match || match.mCurScene.mBall is { m_ballState: not BallState.eNone })
            return;
        var left = (float)tipOff.countDownTime;
        counter.Show(_matchView, null, COUNT - left);
        jumpBall.Begin(COUNT, left);
    }

    public void Update(float deltaTime)
    {
        counter.Place(_matchView);
        jumpBall.Update(deltaTime);
    }

    public void Exit()
    {
        counter.GiveBack(_matchView);
        jumpBall.End();
    }
}
