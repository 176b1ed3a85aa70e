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
        counter.Show(_matchView, null);
        if (_matchView.match.m_stateMachine.m_curState is MatchStateTipOff tipOff)
            jumpBall.Begin(COUNT, (float)tipOff.countDownTime);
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
