namespace Courtlark.Client;

/// <summary>What the player's presses and clicks do to a step.</summary>
public partial class PractiseBehaviourGuide
{
    protected override void ViewUpdate(float deltaTime)
    {
        base.ViewUpdate(deltaTime);
        // A server that is resumed, after the window was minimised for instance, runs at full speed.
        if (curStep is { timeScale: not 1 })
            SetTimeScale(Client.timeScale);
        if (Input.Down(Key.Escape) || Input.Down(Key.PadStart))
            AskToLeave();
        if (!InputReader.Instance.enabled || matchView.m_uiController is not { } pad)
            return;
        foreach (var button in pad.m_btns)
            if (Client.mInputManager.CmdBtnClicked[button.index])
                UnhighlightButton(button);
    }

    void OnBtnPress(UController.Button button)
    {
        if (RunningStep != null)
            OnCmdInput(button.cmd);
    }

    /// <summary>A frozen match makes no turns, so the command gets one of its own. Otherwise it takes the usual way.</summary>
    void OnCmdInput(Command command)
    {
        if (!InputReader.Instance.enabled || !IsCommandValid(command) || VirtualGameServer.Instance is not { } server)
            return;
        if (!VirtualGameServer.paused && !Move.Same(server.timeScale, 0))
            return;
        RestoreTimeScale();
        server.ForceExecCmd(command);
    }

    /// <param name="only">None: every hinted button.</param>
    void UnhighlightButton(UController.Button? only)
    {
        if (curStep?.hintAction is not { } hinted)
            return;
        foreach (var command in hinted)
            if (only == null || matchView.m_uiController?.GetButton(command) == only)
                matchView.HighlightButton(command, false);
    }

    void OnPlotNext()
    {
        if (curStep is not { } step)
            return;
        if (string.IsNullOrEmpty(step.dialog))
            Log.Error($"PractiseStep, OnPlotNext, cur step has no dialog. Step: {step.ID}");
        FinishStep();
    }

    void OnTrackPlayNext()
    {
        if (curStep is not { } step)
            return;
        if (string.IsNullOrEmpty(step.trackplayRes))
            Log.Error($"PractiseStep, OnTrackPlayNext, cur step has no track resource. Step: {step.ID}");
        matchView.StopTrack();
        FinishStep();
    }

    void OnGuideTipClick(SceneObject area)
    {
        if (curStep is not { } step)
            return;
        if (string.IsNullOrEmpty(step.voiceover))
            Log.Error($"PractiseStep, OnGuideTipClick, cur step has no voiceover. Step: {step.ID}");
        if (HasCondition(PractiseStepCondition.ClickScreen))
            FinishStep();
    }

    /// <summary>A step is ended by the next match step, which a frozen match would never make.</summary>
    void FinishStep()
    {
        stepFinished = true;
        if (curStep!.timeScale == 0)
            RestoreTimeScale();
    }

    static void SetTimeScale(float scale)
    {
        Client.timeScale = scale;
        VirtualGameServer.Instance?.timeScale = scale;
    }

    static void RestoreTimeScale()
    {
        SetTimeScale(1);
        if (!Client.pause && !GameSystem.Instance.appPaused)
            VirtualGameServer.Instance?.Resume();
    }
}
