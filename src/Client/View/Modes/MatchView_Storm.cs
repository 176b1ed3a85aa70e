namespace Courtlark.Client;

/// <summary>What both storm modes show: their own display, and the balls to come on a conveyor.</summary>
public abstract class MatchView_Storm(GameMatch match) : MatchView(match), GameScene.IListener
{
    const string CONVEYOR = "Prefab/GUI/BallConveyor";

    SceneObject? ballConveyor;
    UBasketball? taken;

    public override bool EnablePlayerTips => false;
    public override bool EnableAssistTips => false;
    public override bool EnableNPCGoalSound => false;
    public override bool EnableScreenShotAnim => false;
    protected override bool HasDisplayAhead => false;

    protected abstract string DisplayPath { get; }

    /// <summary>These displays don't change their colours, so the teams keep their sides.</summary>
    protected override Team? LeftTeam => OwnTeam;

    protected override void InitPreloadList(ref OrderedDictionary<string, int>? list)
    {
        base.InitPreloadList(ref list);
        list!.Remove("Prefab/GUI/UIMatch");
        list[DisplayPath] = 1;
        list[CONVEYOR] = 1;
    }

    protected override void RegisterListeners()
    {
        base.RegisterListeners();
        match.mCurScene?.AddListener(this, 1);
    }

    protected override void UnregisterListeners()
    {
        match.mCurScene?.RemoveListener(this);
        base.UnregisterListeners();
    }

    protected T? CreateDisplay<T>() where T : class, IMatchUI
    {
        m_uiMatchResName = DisplayPath;
        if (TakePart(DisplayPath, null)?.GetBelow<T>(inactive: true) is not { } display)
        {
            Log.Error("create match UI failed.");
            return null;
        }
        m_uiMatch = display;
        display.timerBoard?.isChronograph = true;
        display.UpdateGameTime((float)match.m_gameTime.remainingTime);
        return display;
    }

    protected void CreateConveyor()
    {
        ConveyorBall.Clear();
        ballConveyor = TryGetObject(CONVEYOR);
        if (ballConveyor == null)
            return;
        ObjectPoolManager.ResetParent(ballConveyor, m_uiMatch?.displayNode, Vector3.Zero, Vector3.One);
        ballConveyor.Active = true;
        ConveyorBall.firstBall = ballConveyor.GetBelow<ConveyorBall>(inactive: true);
        foreach (var ball in match.mCurScene.balls)
            ConveyorBall.AddNewBall(ball.m_special);
    }

    protected override void OnUpdate(float deltaTime)
    {
        base.OnUpdate(deltaTime);
        var clock = match.m_gameTime;
        if (clock is { m_gameMatchCountEnable: true, m_gameMatchCountStop: false })
            m_uiMatch?.UpdateGameTime((float)clock.remainingTime);
    }

    /// <summary>Balls that wait are on the conveyor, not on the court.</summary>
    void GameScene.IListener.OnBallCreated(UBasketball ball) => Safely(() =>
    {
        ShowBall(ball, false);
        if (ballConveyor != null)
            ConveyorBall.AddNewBall(ball.m_special);
    });

    /// <summary>The first ball may be grabbed twice: to hold it before play, and to begin.</summary>
    protected void TakeFromConveyor(UBasketball ball)
    {
        if (ball == taken)
            return;
        taken = ball;
        ShowBall(ball, true);
        ConveyorBall.DestroyFront();
    }

    void ShowBall(UBasketball ball, bool shown) => sceneView?.GetBallView(ball.m_id)?.gameObject?.Active = shown;

    protected void ShowCombo(uint combo)
    {
        tipView?.ShowCombo(combo);
        tipView?.ShowComboBonus(GameSystem.Instance.GameModeConfig.GetComboBonus(match.matchType, combo));
    }

    protected void HideCombo()
    {
        tipView?.HideCombo();
        tipView?.HideComboBonus();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        GiveBack(ballConveyor, CONVEYOR);
        ballConveyor = null;
    }
}
