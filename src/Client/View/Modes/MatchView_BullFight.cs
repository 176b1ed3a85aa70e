namespace Courtlark.Client;

/// <summary>The view of a duel, one against one. A throw decides who attacks first.</summary>
public sealed class MatchView_BullFight(GameMatch_BullFight match) : MatchView(match)
{
    const string CHANGE_BALL = "gameInterface_text_ChangeBall";

    readonly GameMatch_BullFight _match = match;

    /// <summary>Lets this view's own tip through, which is the only one after a far goal.</summary>
    bool m_showShootFarTip;

    public override bool EnablePlayerTips => _match.mCurScene.mBall is not { m_bGoal: true, m_pt: CoreConst.PT_3 } || m_showShootFarTip;
    public override bool EnableAssistTips => false;
    public override bool EnableShowChangeBallMsg => false;
    protected override bool IsLastBasket => Math.Max(_match.m_homeScore, _match.m_awayScore) >= _match.WIN_SCORE;

    protected override void RegisterListeners()
    {
        base.RegisterListeners();
        _match.onStartPositioning += OnStartPositioning;
        _match.onEndPositioning += OnEndPositioning;
    }

    protected override void UnregisterListeners()
    {
        _match.onStartPositioning -= OnStartPositioning;
        _match.onEndPositioning -= OnEndPositioning;
        base.UnregisterListeners();
    }

    protected override void CreateCustomGUI()
    {
        base.CreateCustomGUI();
        if (m_uiMatch is not { } display)
            return;
        display.winScore = _match.WIN_SCORE;
        display.timerBoard?.isChronograph = false;
        display.leftScoreBoard?.gap = 0;
        display.rightScoreBoard?.gap = 0;
        display.digitCount = 2;
    }

    void OnStartPositioning() => Safely(() =>
    {
        m_uiMatch?.Show24CounterUI(false);
        tipView?.ShowAnimTip(CHANGE_BALL);
    });

    void OnEndPositioning() => Safely(() =>
    {
        m_uiMatch?.Show24CounterUI(true);
        tipView?.HideAnimTip(CHANGE_BALL);
    });

    protected override void EnterState(MatchState.State state)
    {
        base.EnterState(state);
        if (state is MatchState.State.eBegin or MatchState.State.eFreeThrowStart or MatchState.State.ePlayerCloseUp)
            m_uiMatch?.Show24CounterUI(state == MatchState.State.eBegin);
    }

    protected override void ExitState(MatchState.State state)
    {
        // Whoever has won the ball may be late at his new place: then both are put there, without another phase between.
        if (state == MatchState.State.ePlaying && _match.mCurScene.mBall is not { m_bGoal: true })
            TakeLastPicture();
        base.ExitState(state);
    }

    protected override void OnGoal(UBasketball ball)
    {
        if (_match.IsInState(MatchState.State.eFreeThrowStart) || ball.m_pt != CoreConst.PT_3 || ball.m_actor == null || ball.m_actor != mainRole)
            return;
        m_showShootFarTip = true;
        tipView?.ShowBasketTip(ball.m_actor, "gameInterface_tip_2point", null);
        m_showShootFarTip = false;
    }
}
