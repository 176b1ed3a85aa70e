namespace Courtlark.Client;

/// <summary>What a step shows and says.</summary>
public partial class PractiseBehaviourGuide
{
    /// <summary>The one step whose sound may follow itself.</summary>
    const uint REPEATS_SOUND = 131;

    readonly List<SceneObject> tipOnScene = [], effects = [];

    /// <summary>The sound that a step played last.</summary>
    int laststepID;

    void ShowDialog(PractiseStep step)
    {
        if (!string.IsNullOrEmpty(step.trackplayRes))
            return;
        var hasDialog = !string.IsNullOrEmpty(step.dialog);
        if (hasDialog)
        {
            if (playerMgr.m_Players.ElementAtOrDefault(step.dialogRole) is not { } speaker)
            {
                Log.Error($"get player failed by index {step.dialogRole}");
                return;
            }
            plot.Show(UIPlayPlot.RIGHT, speaker.m_id, step.dialog!, DIALOG_DELAY);
        }
        matchView.m_uiController?.RefreshButtonState();
        matchView.m_uiController?.visible = !hasDialog;
    }

    void PlaySound(PractiseStep step)
    {
        if (step.soundId == 0 || step.soundId == laststepID && step.ID != REPEATS_SOUND)
            return;
        MatchSoundPlayer.Instance.PlaySound(step.soundId);
        laststepID = step.soundId;
    }

    void ShowVoiceover(PractiseStep step)
    {
        if (string.IsNullOrEmpty(step.voiceover))
            return;
        guideTip.tip = step.voiceover;
        guideTip.enableFullscreenClick = guideTip.nextButtonVisible = HasCondition(PractiseStepCondition.ClickScreen);
        guideTip.Show();
    }

    void PlayTrack(PractiseStep step)
    {
        if (!string.IsNullOrEmpty(step.trackplayRes))
            matchView.PlayTrack(step.trackplayRes);
    }

    void SetActionHint(PractiseStep step)
    {
        if (step.hintMove)
            matchView.ShowTouchGuide(null, true, step.hintMoveAngle);
        foreach (var command in step.hintAction ?? [])
            matchView.HighlightButton(command, true, step.tip ?? "", step.hintAction!.Count == 1);
    }

    void SetScreenEffect(PractiseStep step)
    {
        if (string.IsNullOrEmpty(step.screenEffect))
            return;
        if (FindTemplate($"Prefab/GUI/{step.screenEffect}")?.Copy(UIManager.Instance?.m_uiRootBasePanel) is not { } effect)
        {
            Log.Error($"PractiseStep, Can not find screen effect:{step.screenEffect} step: {step.ID}");
            return;
        }
        effects.Add(effect);
        if (effect.Get<UIManagedPanel>() != null)
            UIManager.Instance?.BringPanelForward(effect);
        if (!HasCondition(PractiseStepCondition.ClickScreenEffect))
            return;
        if (effect.GetBelow<HitBox>() is { } box)
            box.Object.On.Click = _ => ValidateCondition(PractiseStepCondition.ClickScreenEffect);
        else
            Log.Error($"No box collider in screen effect. step: {step.ID}");
    }

    void SetSceneEffect(PractiseStep step)
    {
        foreach (var (target, name) in step.sceneEffect ?? [])
        {
            if ((FindTemplate($"Prefab/Indicator/{name}") ?? FindTemplate($"Prefab/GUI/{name}"))?.Copy() is not { } effect)
            {
                Log.Error($"PractiseStep, Can not find scene effect:{name} step: {step.ID}");
                continue;
            }
            effects.Add(effect);
            if (target.Length == 0 || GetSceneObject(target) is not { } parent)
                continue;
            effect.Parent = parent;
            if (parent.Layer == Layers.Number("GUI"))
                effect.Scale = Vector3.One;
        }
    }

    void SetSceneTip(PractiseStep step)
    {
        foreach (var (target, text) in step.sceneHint ?? [])
        {
            if (GetSceneObject(target) is not { } anchor)
                continue;
            var marker = CreateUIEffect("Prefab/GUI/TipOnScene", anchor);
            tipOnScene.Add(marker);
            marker.Need<Label>("Tip").Text = text;
        }
    }

    void SetCameraTarget(PractiseStep step)
    {
        if (string.IsNullOrEmpty(step.cameraTarget))
            return;
        if (GetSceneObject(step.cameraTarget) is { } target)
            matchView.m_cam?.m_trLook = target;
        else
            Log.Error($"Can't find camera target: {step.cameraTarget} step:{step.ID}");
    }

    void RemoveEffects()
    {
        tipOnScene.ForEach(DestroyUIEffect);
        effects.ForEach(effect => effect.DestroyNow());
        tipOnScene.Clear();
        effects.Clear();
    }

    static SceneObject? FindTemplate(string path) => ResourceLoadManager.Instance.LoadPrefab(path, ResourceTag.etGameMatch);
}
