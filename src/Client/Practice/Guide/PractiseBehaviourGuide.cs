namespace Courtlark.Client;

/// <summary>
/// The guided course. No lesson is coded: it walks the rows of a step table, stages the court for each, and goes on to the row's
/// next or fail step when one of its conditions matches.
/// </summary>
public partial class PractiseBehaviourGuide : PractiseBehaviour, MatchStateMachine.IListener
{
    /// <summary>Seconds after which a dialog goes on by itself.</summary>
    const float DIALOG_DELAY = 7;

    /// <summary>Units between the coach's words and the lower edge of their frame.</summary>
    const int TIP_MARGIN = 35;

    /// <summary>Entered at the next turn; 0 for none.</summary>
    uint readyStepID;
    bool stepFinished, stepFailed;

    /// <summary>Seconds of match time.</summary>
    float stepRunningTime;
    UBasketball ball = null!;
    UIPlayPlot plot = null!;
    GuideTip guideTip = null!;

    /// <summary>Faults already logged for the current step, as polled conditions would repeat them in every match step.</summary>
    readonly HashSet<string> reported = [];

    /// <summary>None before the first step and after the last.</summary>
    public PractiseStep? curStep { get; private set; }
    public PlayerManager playerMgr => match.playerMgr;

    static Client Client => GameSystem.Instance.mClient!;
    static NetworkManager Network => GameSystem.Instance.mNetworkManager!;

    /// <summary>The current step until it has finished.</summary>
    PractiseStep? RunningStep => stepFinished ? null : curStep;

    protected override bool HasExercise => false;

    protected virtual PractiseStep? GetFirstStep() => GameSystem.Instance.PractiseStepConfig.GetFirstStep();
    protected virtual PractiseStep? GetStep(uint ID) => GameSystem.Instance.PractiseStepConfig.GetStep(ID);

    protected override void OnMatchSetted()
    {
        base.OnMatchSetted();
        match.mCurScene.mGround.AddZoneConstrain(new Constrain2PT(match));
        match.m_stateMachine.AddListener(this);
        ball = match.mCurScene.mBall!;
        foreach (var player in playerMgr)
        {
            // Computer control makes the match create the player's system.
            player.operMode = Player.OperMode.AI;
            ((AISystem_PractiseGuide)player.m_aiMgr!).index = player.index;
            player.operMode = Player.OperMode.None;
            player.m_StateMachine.onStateChanged += OnPlayerStateChanged;
        }
        TurnController.Instance.turnManager!.onNewTurn += OnNewTurn;
    }

    protected override void OnFirstStart()
    {
        base.OnFirstStart();
        plot = UIPlayPlot.Create(OnPlotNext);
        matchView.trackPlayer.onFinish = OnTrackPlayNext;
        matchView.HideSignal();
        matchView.HideTitle();
        matchView.HideBackButton();
        CreateTip();
        CreateLeaveHint();
        foreach (var button in matchView.m_uiController?.m_btns ?? [])
            button.onPress += OnBtnPress;
        ListenToBall();
        var chain = WalkSteps();
        CreateObjectives(chain ?? []);
        if (chain != null)
            readyStepID = chain[0].ID;
        else
            Abandon();
    }

    void CreateTip()
    {
        guideTip = GuideTip.Create("GuideTip_3");
        guideTip.Object.LocalPosition = GlobalConst.STANDARD_TIP_POS;
        guideTip.enableFullscreenClick = false;
        guideTip.onFullscreenClick = OnGuideTipClick;
        guideTip.frame.Bottom = guideTip.frame.Bottom with { Offset = -TIP_MARGIN };
        guideTip.frame.FollowEdges();
    }

    /// <summary>The steps of a run without a failure. None, after one logged error, when they lead nowhere.</summary>
    List<PractiseStep>? WalkSteps()
    {
        List<PractiseStep> chain = [];
        var step = GetFirstStep().OrError("PractiseStep, the table has no steps.");
        while (step != null && !chain.Contains(step))
        {
            chain.Add(step);
            if (step.next == 0)
                return chain;
            step = GetStep(step.next);
        }
        if (step != null)
            PractiseStepConfig.LogError(chain[^1].ID, $"next leads back to step {step.ID}: the course would never end.");
        return null;
    }

    /// <summary>The pad skips its entrance and waits for the first step that needs it.</summary>
    public override void OnCreateUIController(UController controller)
    {
        base.OnCreateUIController(controller);
        SkipEntrance(controller);
        controller.visible = false;
    }

    public override void GameUpdate(Number deltaTime)
    {
        base.GameUpdate(deltaTime);
        if (curStep != null)
        {
            stepRunningTime += (float)deltaTime;
            // A grab or the rim starts the attack clock again, and its foul would change the sides under the step.
            if (curStep.timing != 1)
                match.m_gameTime.StopBoth();
            PollConditions();
        }
        if (stepFinished)
            EndStep(curStep!);
        if (readyStepID == 0)
            return;
        curStep = GetSuitableStep(readyStepID);
        readyStepID = 0;
        if (curStep != null)
            RunStep(curStep);
        else
            Abandon();
    }

    /// <summary>Big men have no crossover. They get the second try at once, which does without.</summary>
    PractiseStep? GetSuitableStep(uint id)
    {
        var step = GetStep(id);
        return step is { hintAction: [Command.CrossOver], failNext: not 0 and var plain } && InputReader.Instance.player is { m_position: Core.PositionType.PT_C or Core.PositionType.PT_PF }
            ? GetStep(plain) : step;
    }

    void EndStep(PractiseStep step)
    {
        Log.Info($"PractiseStep, End step:{step.ID} Success:{!stepFailed}");
        if (!stepFailed)
        {
            ReportStep(step);
            EndObjective(step);
        }
        LeaveStep(step);
        var next = stepFailed ? step.failNext : step.next;
        if (!GlobalConst.IS_GUIDE || next == 0 && !stepFailed)
            End();
        else if (next != 0)
            readyStepID = next;
        else
        {
            PractiseStepConfig.LogError(step.ID, "failed and has no fail_next.");
            Abandon();
        }
    }

    void ReportStep(PractiseStep step)
    {
        if (IsFirstPlay && step.next == 0)
            MainPlayer.Instance.PassCourse(practise.ID, step.ID);
        else if (Network.connPlat)
            GuideSystem.SendProgress(step.ID);
        else
            return;
        Log.Info($"sub_id: {step.ID}");
    }

    /// <summary>Undoes what lasts only as long as its step.</summary>
    void LeaveStep(PractiseStep step)
    {
        stepFinished = false;
        plot.Hide();
        guideTip.Hide();
        RemoveEffects();
        foreach (var command in step.disabledAction ?? [])
            InputReader.Instance.player?.m_inputDispatcher?.CancelDisableCommand(command);
        UnhighlightButton(null);
        HelpRebounds(step, false);
        RestoreTimeScale();
        curStep = null;
    }

    /// <summary>However the course is left, the next match finds normal time, an enabled input reader and a clean pad.</summary>
    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (!HasStarted)
            return;
        RemoveEffects();
        foreach (var screen in (SceneObject?[])[plot.Object, guideTip.Object, paneObjective, leaveHint])
            screen?.Destroy();
        GameSystem.Instance.mClient?.timeScale = 1;
        InputReader.Instance.enabled = true;
    }

    /// <summary>What the computer is to do with a player now.</summary>
    public PractiseStepBehaviour GetBehaviour(int index) => RunningStep?.behaviour?.GetValueOrDefault(index) ?? default;

    public Player? GetPlayer(int index) => playerMgr.m_Players.ElementAtOrDefault(index) ?? Missing<Player>(NoPlayer(index));

    public PlayerView? GetPlayerView(int index) => GetPlayer(index) == null ? null : matchView.GetPlayerView(index) ?? Missing<PlayerView>(NoPlayer(index));

    /// <summary>A name that is a tag is never looked up as a name.</summary>
    public SceneObject? GetSceneObject(string tagOrName) => (Scenes.IsTag(tagOrName) ? Scenes.FindTagged(tagOrName) : Scenes.Find(tagOrName))
        ?? Missing<SceneObject>($"PractiseStep, Can't find scene obj, name or tag: {tagOrName} step:{curStep?.ID}");

    string NoPlayer(int index) => $"PractiseStep, Can't find player, index: {index} step: {curStep?.ID}";

    T? Missing<T>(string error) where T : class
    {
        if (reported.Add(error))
            Log.Error(error);
        return null;
    }

    /// <summary>Whole metres, truncated towards zero: marks for a step table belong on whole coordinates.</summary>
    IM.Vector3? GetScenePoint(string tagOrName) =>
        GetSceneObject(tagOrName)?.Position is { } point ? new((Number)(int)point.X, (Number)(int)point.Y, (Number)(int)point.Z) : null;
}
