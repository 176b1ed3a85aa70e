namespace Courtlark.Client;

/// <summary>Counts down before the ball goes up.</summary>
public sealed class MatchStateViewTipoff : MatchView.IMatchStateView
{
    MatchStateTipOff? _state;
    MatchView _matchView = null!;
    readonly BeginCounter counter = new();

    public MatchView matchView { set => _matchView = value; }
    public MatchState.State state => MatchState.State.eTipOff;

    public void Enter()
    {
        _state = _matchView.match.m_stateMachine.GetState(MatchState.State.eTipOff) as MatchStateTipOff;
        _state?.onCounterDone += OnCounterDone;
        counter.Show(_matchView, null);
    }

    /// <summary>The main role may change now.</summary>
    void OnCounterDone()
    {
        if (_matchView.mainRole?.m_team.isEnableSwitch() == true)
            _matchView.m_cam?.Positioning(true);
    }

    public void Update(float deltaTime) => counter.Place(_matchView);

    public void Exit()
    {
        _state?.onCounterDone -= OnCounterDone;
        counter.GiveBack(_matchView);
    }
}
