using CompleteCondition = Courtlark.Client.GuideStep.CompleteCondition;

namespace Courtlark.Client;

/// <summary>Leads the player through the hall's screens: runs the steps of one guide module at a time.</summary>
public sealed partial class GuideSystem : Singleton<GuideSystem>
{
    /// <summary>The step that offers to go on with an interrupted module.</summary>
    const uint RESUME_STEP = 1;
    const float DELAY_SECONDS = 3;

    readonly GameUtils.Timer4View timerFinishStep;

    /// <summary>The steps that the current module has run, to notice a chain that leads back into itself.</summary>
    readonly HashSet<uint> stepsRun = [];

    /// <summary>A module that the server began while another was running; 0 for none.</summary>
    uint readyModuleID;

    /// <summary>The next step, while it waits for its screen.</summary>
    GuideStep? readyStep;

    /// <summary>The module was requested regardless of its completion and conditions.</summary>
    bool isDebugging;

    /// <summary>The next screen that asks for its guides is first offered an interrupted module.</summary>
    bool checkUncompleted = true;
    bool initialized;

    public GuideSystem() => timerFinishStep = new(DELAY_SECONDS, EndCurStep) { stop = true };

    public GuideModule? curModule { get; private set; }
    public GuideStep? curStep { get; private set; }

    static GuideConfig Table => GameSystem.Instance.GuideConfig;
    static UIManager Screens => UIManager.Instance!;

    public void Init()
    {
        if (initialized)
            return;
        RegisterStepFunctions();
        LoadTemplates();
        skipSkillGuide = false;
        initialized = true;
    }

    public void Update()
    {
        if (curStep is { } step)
            WatchScreen(step);
        else if (readyStep is { } ready && (string.IsNullOrEmpty(ready.uiName) || IsUIVisible(ready.uiName, ready.highlightButton)))
        {
            readyStep = null;
            RunStep(ready);
        }
        timerFinishStep.Update(Clock.Delta);
        if (toListenPractiseGuide)
            ListenToCourse();
    }

    void WatchScreen(GuideStep step)
    {
        if (IsUIVisible(step.uiName, null))
        {
            var isCovered = !IsUIVisible(step.uiName, step.highlightButton);
            if (isCovered != guideHiding)
                Hide(isCovered);
        }
        else if (step.conditions.Contains(CompleteCondition.EndWithUI))
            EndStep(step);
        else
            ModuleClear();
    }

    /// <summary>Drops whatever runs. For the server the module stays begun, so it is offered again.</summary>
    public void ModuleClear()
    {
        checkUncompleted = true;
        DropModule();
    }

    void DropModule()
    {
        StepClear();
        (curModule, readyModuleID, curStep, readyStep) = (null, 0, null, null);
    }

    void BeginGuide(uint moduleID, bool debug)
    {
        LuaScriptMgr.Instance?.CallLuaFunction("AntiAddiction.CloseMsg");

        // The answer to a repeated request may arrive after the module's end.
        if (!debug && MainPlayer.Instance.IsGuideCompleted(moduleID) || Table.GetModule(moduleID) is not { } module)
            return;
        var wasInterrupted = moduleID == MainPlayer.Instance.GetUncompletedGuide();
        if (wasInterrupted && module.restartStep == 0)
        {
            ReqEndGuide(moduleID);
            return;
        }
        if (!wasInterrupted && !IsUIVisible(module.uiName, null))
        {
            Log.Info($"Begin guide, UI not visible, ID: {moduleID} UI: {module.uiName}");
            return;
        }
        if (!debug && (EndsBySkipping(module) || !IsUnlocked(module)))
            return;

        // The server sends the progress only at sign-in: without this entry, a module interrupted later would not be known as such.
        MainPlayer.Instance.GuideInfo.TryAdd(moduleID, false);
        stepsRun.Clear();
        readyStep = Table.GetStep(wasInterrupted ? module.restartStep : module.firstStep);
        curModule = readyStep != null ? module : null;
    }

    bool EndsBySkipping(GuideModule module)
    {
        if (module.skipConditions.Count > 0)
            Log.Info($"Validate skip condition for guide {module.ID}");
        if (!IsSkipped(module, matchAnyOne: true))
            return false;
        Log.Info($"Skip guide: {module.ID}");
        ReqEndGuide(module.ID);
        return true;
    }

    static bool IsUnlocked(GuideModule module) => ConditionValidator.Instance.Validate(module.conditionTypes, module.conditionParams, false);

    static bool IsSkipped(GuideModule module, bool matchAnyOne) =>
        module.skipConditions.Count > 0 && ConditionValidator.Instance.Validate(module.skipConditions, module.skipConditionParams, matchAnyOne);

    void RunStep(GuideStep step)
    {
        if (!stepsRun.Add(step.ID))
        {
            Abandon(step, "next_step leads back to this step: the guide would never end.");
            return;
        }
        Log.Info($"Run guide step {step.ID}");
        curStep = step;
        if (string.IsNullOrEmpty(step.specialFunc))
            Present(step);
        else
            RunStepFunction(step, step.specialFunc);
    }

    void Present(GuideStep step)
    {
        HighlightControls(step);
        ShowTip(step);
        guideHiding = false;
        shutter = null;
        if (step.conditions.Contains(CompleteCondition.Delay3Seconds))
            timerFinishStep.stop = false;
        else if (listenedFinishButton.Count == 0 && !HasSecondButton(step) && !step.conditions.Contains(CompleteCondition.EndWithUI))
            Abandon(step, "nothing can complete this step.");
    }

    /// <summary>Ends the module, so that a fault in the tables doesn't leave the player locked behind masks.</summary>
    void Abandon(GuideStep step, string fault)
    {
        Log.Error($"GuideStep {step.ID}: {fault}");
        DropModule();
    }

    void EndCurStep() => EndStep(curStep);

    void EndStep(GuideStep? step)
    {
        if (step == null)
            return;
        StepClear();
        OpenLink(step.linkID, step.linkSubID);
        if (curModule is { } module && (step.ID == module.endStep || module.endStep == 0 && step.nextStep == 0))
            ReqEndGuide(module.ID);
        readyStep = Table.GetStep(step.nextStep);
        curStep = null;
        if (readyStep != null)
            return;
        curModule = null;
        if (readyModuleID != 0)
            BeginGuide(readyModuleID, isDebugging);
        readyModuleID = 0;
    }

    static void OpenLink(string? screen, uint subID)
    {
        if (!string.IsNullOrEmpty(screen))
            Screens.ShowUI(screen, subID, null);
    }

    void OnFinishStepClick(SceneObject clicked)
    {
        if (curStep is { ID: not RESUME_STEP })
        {
            EndCurStep();
            return;
        }
        StepClear();
        curStep = null;
        if (InterruptedModule() is not { } module)
            return;
        OpenLink(module.linkID, module.linkSubID);
        ReqBeginGuide(module.ID, false);
    }

    /// <summary>Skips one step: the one after the current is ended in its place.</summary>
    void OnSecondButtonClick(SceneObject clicked) => EndStep(Table.GetStep(curStep?.nextStep ?? 0) ?? curStep);

    static GuideModule? InterruptedModule() => MainPlayer.Instance.GetUncompletedGuide() is not 0 and var id ? Table.GetModule(id) : null;
}
