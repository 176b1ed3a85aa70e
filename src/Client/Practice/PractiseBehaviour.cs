namespace Courtlark.Client;

/// <summary>
/// The base of every course: a tutorial phase, then an exercise of objectives against a clock, then the report.
/// The match creates it disabled and enables it when the game begins.
/// </summary>
public abstract partial class PractiseBehaviour : Component
{
    public enum ObjectiveState
    {
        Undone,
        Completed,
        Failed,
    }

    /// <summary>The objective index of the tutorial phase.</summary>
    protected const int EXERCISE_OBJ_INDEX = -1;

    /// <summary>Seconds between the end of a course and its report.</summary>
    const float COMPLETION_DELAY = 2;

    public GameMatch_Practise match = null!;

    /// <summary>The completion routine is running.</summary>
    protected bool inStepFinish;

    /// <summary>The course runs without its tutorial phase.</summary>
    protected bool _free_mode;
    protected bool _is_practise_completed;
    protected int _curr_obj_index = EXERCISE_OBJ_INDEX;

    /// <summary>The tutorial phase is being replayed; afterwards the mode and the objective come back.</summary>
    bool _temp_tutorial;
    bool _temp_free_mode;
    int _temp_curr_obj_index;
    bool _tutorial_finish;
    bool isHeld;
    ObjectiveState[] _states = [];

    public MatchView_Practise matchView
    {
        get;
        set
        {
            field = value;
            OnMatchSetted();
        }
    } = null!;

    public PractiseData practise
    {
        get;
        set
        {
            field = value;
            _states = new ObjectiveState[value.num_total];
            _is_practise_completed = MainPlayer.Instance.IsPractiseCompleted(value.ID);
            _free_mode = value.is_activity == 1 ? LoginIDManager.GetFirstPractice(value.ID) == 1 : _is_practise_completed;
            LeftGameTimeSec = TotalGameTimeSec = value.match_time;
        }
    } = null!;

    /// <summary>Objectives completed in this run.</summary>
    public uint num_complete { get; private set; }
    public float LeftGameTimeSec { get; private set; }
    public float TotalGameTimeSec { get; private set; }
    public bool in_tutorial => _curr_obj_index == EXERCISE_OBJ_INDEX && !_free_mode;

    /// <summary>From the first frame after the game's begin; match steps may come before it.</summary>
    public bool HasStarted { get; private set; }

    bool IsPassed => num_complete >= practise.num_complete;

    protected sealed override void OnStarted()
    {
        inStepFinish = false;
        HasStarted = true;
        OnFirstStart();
        _tutorial_finish = _is_practise_completed;
        OnStart();
    }

    protected sealed override void OnFrame() => ViewUpdate(Clock.Delta);

    protected override void OnDestroyed()
    {
        foreach (var effect in _ui_effects.Keys)
            effect.Destroy();
        // The stick is pooled, and the match may be ended while a popup holds it.
        if (isHeld)
            Hold(false);
    }

    protected virtual void OnFirstStart() { }

    /// <summary>Starts the course in its current mode: at first, at a restart, and when the tutorial is replayed.</summary>
    protected virtual void OnStart()
    {
        StopRoutines();
        num_complete = 0;
        matchView.ui_tutorial?.Active = _free_mode;
        if (_free_mode)
        {
            _curr_obj_index = 0;
            matchView.HideGuideTip();
            if (_is_practise_completed)
                matchView.HideSignal();
            else
                ShowObjectives();
            return;
        }
        if (_temp_tutorial)
            _temp_curr_obj_index = _curr_obj_index;
        else
        {
            _states = new ObjectiveState[practise.num_total];
            if (practise.num_total != 0)
                ShowObjectives();
        }
        _curr_obj_index = EXERCISE_OBJ_INDEX;
        matchView.HideSignal();
    }

    void ShowObjectives()
    {
        matchView.ShowSignal(practise.num_total);
        matchView.SetSignal(_states);
    }

    protected virtual void ViewUpdate(float deltaTime) => UpdateUIEffects();

    /// <summary>After the match's own step.</summary>
    public virtual void GameUpdate(Number deltaTime)
    {
        if (!in_tutorial)
            UpdateTime((float)deltaTime);
    }

    public void UpdateTime(float seconds)
    {
        if (TotalGameTimeSec <= 0 || inStepFinish)
            return;
        LeftGameTimeSec -= seconds;
        if (LeftGameTimeSec > 0)
            return;
        LeftGameTimeSec = TotalGameTimeSec = 0;
        InputReader.Instance.enabled = false;
        DoComplete();
    }

    /// <summary>Records the current objective, or ends the tutorial phase.</summary>
    public void FinishObjective(bool succeed)
    {
        if (_curr_obj_index >= practise.num_total || inStepFinish)
            return;
        if (_curr_obj_index == EXERCISE_OBJ_INDEX)
            EndTutorial();
        else if (!_is_practise_completed)
            Record(succeed);
        if (_curr_obj_index < practise.num_total)
            return;
        InputReader.Instance.enabled = false;
        DoComplete();
    }

    void Record(bool succeed)
    {
        if (succeed)
            num_complete++;
        if (!_temp_tutorial)
            matchView.ShowIconTip(succeed);
        _states[_curr_obj_index++] = succeed ? ObjectiveState.Completed : ObjectiveState.Failed;
        matchView.SetSignal(_states);
    }

    void EndTutorial()
    {
        matchView.ui_tutorial?.Active = true;
        matchView.ShowSignal(practise.num_total);
        _curr_obj_index = 0;
        if (_temp_tutorial)
        {
            _curr_obj_index = Math.Max(_temp_curr_obj_index, 0);
            _free_mode = _temp_free_mode;
            _temp_tutorial = false;
        }
        if (_is_practise_completed)
            matchView.HideSignal();
    }

    /// <summary>The time is up, or the last objective is done.</summary>
    public void DoComplete()
    {
        if (!_tutorial_finish && IsPassed)
        {
            Run(Step_Complete(true));
            return;
        }
        Hold(true);
        if (_tutorial_finish)
            CommonFunction.ShowPopupMsg(CommonFunction.GetConstString("STR_FINISH_PRACTICE"), null, ReStart, OnConfirmBack,
                CommonFunction.GetConstString("STR_Continue"), CommonFunction.GetConstString("STR_quit"));
        else
            CommonFunction.ShowPopupMsg(CommonFunction.GetConstString("STR_FAIL_PRACTICE"), null, ReStart, ReturnToList);
    }

    /// <summary>Ends the match and reports it: a home score of 1 means passed.</summary>
    public IEnumerator<Wait> Step_Complete(bool passed)
    {
        inStepFinish = true;
        OnStepComplete();
        yield return Wait.Seconds(COMPLETION_DELAY);
        match.m_homeScore = passed ? 1 : 0;
        match.GameOver();

        var network = GameSystem.Instance.mNetworkManager!;
        if (!network.connPlat)
        {
            Log.Info("===>>>> Reconnect");
            UIManager.Instance?.m_uiNetLoading?.ReconnectToPS();
            yield return Wait.Until(() => network.connPlat);
            if (match.matchType == Core.MatchType.MT_SPECALTRIN)
            {
                MatchMsgCenter.OptionExitMatch();
                yield break;
            }
        }
        // Only a reported drill gets its result window: one that was left over a lost link has earned nothing.
        if (this is Drill)
            DrillOutcome.Instance.Keep(practise.ID, _states, passed);
        MatchMsgCenter.SendMatchResult();
    }

    /// <summary>For a course that ends without a report. The server counts its progress record, but names the pass only at the next sign-in.</summary>
    protected void MarkPassed() => MainPlayer.Instance.SetPractiseCompleted(practise.ID, true);

    public void ReStart(SceneObject go)
    {
        Hold(false);
        InputReader.Instance.enabled = true;
        TotalGameTimeSec = practise.match_time;
        ReplayTutorial();
    }

    public void ReturnToList(SceneObject go)
    {
        Hold(false);
        Run(Step_Complete(IsPassed));
    }

    public void OnConfirmBack(SceneObject go)
    {
        Hold(false);
        MatchMsgCenter.OptionExitMatch();
    }

    public static void ReturnToList()
    {
        try
        {
            LuaScriptMgr.Instance?.CallLuaFunction("jumpToUI", LeagueType.LT_PRACTISE);
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }

    public void SetTutorialClick() => matchView.ui_tutorial?.On.Click = _ =>
    {
        if (!inStepFinish)
            ReplayTutorial();
    };

    void ReplayTutorial()
    {
        _temp_free_mode = _free_mode;
        _free_mode = false;
        _temp_tutorial = true;
        LeftGameTimeSec = TotalGameTimeSec;
        _states = new ObjectiveState[practise.num_total];
        _curr_obj_index = EXERCISE_OBJ_INDEX;
        OnStart();
    }

    /// <summary>Poses the controller at the end of its entrance clip and removes its animator.</summary>
    protected static void SkipEntrance(UController controller)
    {
        if (controller.Object.Get<StateAnimator>() is not { } animator)
            return;
        if (animator.Clips is [var entrance, ..])
            entrance.Pose(controller.Object, entrance.Length);
        controller.Object.Remove(animator);
    }

    /// <summary>Halts or resumes the local server.</summary>
    public static void Pause(bool pause) => GameSystem.Instance.mClient?.pause = pause;

    /// <summary>Holds the match and the stick while a popup asks.</summary>
    void Hold(bool held)
    {
        isHeld = held;
        GameSystem.Instance.mClient?.mInputManager.UiJoystick?.Object.Get<HitBox>()?.Enabled = !held;
        Pause(held);
    }
}
