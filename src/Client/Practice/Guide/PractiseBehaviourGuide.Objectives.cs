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
            LabelOf(key)?.Text = text ?? "";
        }
        grid.Reposition();
        paneObjective.Need<Widget>("Anchor/Background").Height += (int)grid.CellHeight * objectives.Count;
        paneObjective.Active = false;
    }

    /// <summary>Also while the pane is still hidden, as in the step that begins the game.</summary>
    Label? LabelOf(int objective) => objectives.GetValueOrDefault(objective)?.GetBelow<Label>(inactive: true);

    void StartObjective(PractiseStep step)
    {
        if (step.startObjective is not (not 0 and var key, var text))
            return;
        Log.Info($"PractiseStep, step:{step.ID} Start objective: {key}, {text}");
        LabelOf(key)?.Color = current;
    }

    void EndObjective(PractiseStep step)
    {
        if (step.endObjective == 0)
            return;
        Log.Info($"PractiseStep, step:{step.ID} End objective: {step.endObjective}");
        finishFlash.Copy(UIManager.Instance?.m_uiRootBasePanel).DestroyAfter(OBJECTIVE_LINGER);
        objectives.GetValueOrDefault(step.endObjective)?.Get<StateAnimator>()?.Trigger("Close");
        LabelOf(step.endObjective)?.Color = done;
        if (step.endObjective == lastObjID)
            Run(CloseObjPaneLater());
    }

    IEnumerator<Wait> CloseObjPaneLater()
    {
        yield return Wait.Seconds(OBJECTIVE_LINGER);
        paneObjective.Get<StateAnimator>()?.Trigger("Close");
    }
}
