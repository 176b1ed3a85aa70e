namespace Courtlark.Client;

/// <summary>The list of what the course teaches: the current objective is yellow, those done are gray.</summary>
public partial class PractiseBehaviourGuide
{
    /// <summary>Seconds that the flash stays, and the pane after its last objective.</summary>
    const float OBJECTIVE_LINGER = 2;

    static readonly Color current = new(1, 0.92156863f, 0.015686275f), done = new(0.5f, 0.5f, 0.5f);

    readonly Dictionary<int, SceneObject> objectives = [];
    SceneObject paneObjective = null!;
    SceneObject finishFlash = null!;
    int lastObjID;

    void CreateObjectives(List<PractiseStep> chain)
    {
        finishFlash = LoadTemplate("Prefab/GUI/MatchGuideObjectiveFinish");
        paneObjective = UIManager.Instance!.CreateUI("MatchGuideObjectivePane")!;
        var grid = paneObjective.Need<Grid>("Anchor/Background/Grid");
        var template = LoadTemplate("Prefab/GUI/MatchGuideObjectiveItem");
        foreach (var (key, text) in chain.Select(step => step.startObjective).Where(objective => objective.Number != 0))
        {
            lastObjID = key;
            objectives[key] = template.Copy(grid.Object);
            objectives[key].GetBelow<Label>()?.Text = text ?? "";
        }
        grid.Reposition();
        paneObjective.Need<Widget>("Anchor/Background").Height += (int)grid.CellHeight * objectives.Count;
        paneObjective.Active = false;
    }

    void StartObjective(PractiseStep step)
    {
        if (step.startObjective is not (not 0 and var key, var text))
            return;
        Log.Info($"PractiseStep, step:{step.ID} Start objective: {key}, {text}");
        objectives.GetValueOrDefault(key)?.GetBelow<Label>()?.Color = current;
    }

    void EndObjective(PractiseStep step)
    {
        if (step.endObjective == 0)
            return;
        Log.Info($"PractiseStep, step:{step.ID} End objective: {step.endObjective}");
        finishFlash.Copy(UIManager.Instance?.m_uiRootBasePanel).DestroyAfter(OBJECTIVE_LINGER);
        if (objectives.TryGetValue(step.endObjective, out var item))
        {
            item.Get<StateAnimator>()?.Trigger("Close");
            item.GetBelow<Label>()?.Color = done;
        }
        if (step.endObjective == lastObjID)
            Run(CloseObjPaneLater());
    }

    IEnumerator<Wait> CloseObjPaneLater()
    {
        yield return Wait.Seconds(OBJECTIVE_LINGER);
        paneObjective.Get<StateAnimator>()?.Trigger("Close");
    }
}
