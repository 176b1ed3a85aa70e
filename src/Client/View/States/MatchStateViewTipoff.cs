namespace Courtlark.Client;

/// <summary>Counts down before the ball goes up.</summary>
public sealed class MatchStateViewTipoff : MatchView.IMatchStateView
{
    /// <summary>Seconds.</summary>
    const float COUNT = 3;

    MatchStateTipOff? _state;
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
        _state = _matchView.match.m_stateMachine.GetState(MatchState.State.eTipOff) as MatchStateTipOff;
        _state?.onCounterDone += OnCounterDone;
        counter.Show(_matchView, null);
        if (_state != null)
            jumpBall.Begin(COUNT, (float)_state.countDownTime);
    }

    /// <summary>The main role may change now.</summary>
    void OnCounterDone()
    {
        if (_matchView.mainRole?.m_team.isEnableSwitch() == true)
            _matchView.m_cam?.Positioning(true);
    }

    public void Update(float deltaTime)
    {
        counter.Place(_matchView);
        jumpBall.Update(deltaTime);
    }

    public void Exit()
    {
        _state?.onCounterDone -= OnCounterDone;
        counter.GiveBack(_matchView);
        jumpBall.End();
    }
}
