namespace Courtlark.Client.Tests;

static class GuideTables
{
    /// <summary>Adds a module of the hall to the loaded tables. Its steps follow each other and are numbered from id * 100 + 1.</summary>
    public static GuideModule Add(uint id, params GuideStep[] steps)
    {
        var table = GameSystem.Instance.GuideConfig;
        foreach (var (i, step) in steps.Index())
        {
            step.ID = id * 100 + (uint)i + 1;
            step.nextStep = step == steps[^1] ? 0 : step.ID + 1;
            table.steps[step.ID] = step;
        }
        var module = table.modules[id] = new() { ID = id, uiName = "UIHall", firstStep = id * 100 + 1 };
        table.uiGuideMap["UIHall"].Add(module);
        return module;
    }
}
