namespace Courtlark.Client;

/// <summary>Explains the mode before play.</summary>
public sealed class MatchStateViewShowRule : MatchView.IMatchStateView
{
    MatchView _matchView = null!;
    UIMatchRule? _panel;

    public MatchView matchView { set => _matchView = value; }
    public MatchState.State state => MatchState.State.eShowRule;

    public void Enter()
    {
        _panel = null;
        if (!_matchView.match.IsInState(state) || _matchView.IsOthersMatch)
            return;
        _panel = UIMatchRule.Create(_matchView.match);
        if (_panel == null)
            End();
        else
            _panel.onOK = End;
    }

    /// <summary>The match goes on with the next input.</summary>
    public void End()
    {
        InputReader.Instance.endShowRule = true;
        _panel = null;
    }

    public void Update(float deltaTime) { }

    public void Exit()
    {
        if (_panel != null)
            _panel.Object.Destroy();
        _panel = null;
    }
}
