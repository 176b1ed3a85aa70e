namespace Courtlark.Client;

/// <summary>A row of GuideModule: a guide for one screen: a chain of steps. Conditions and their parameters are paired by position.</summary>
public sealed class GuideModule
{
    public uint ID;
    public string uiName = "";
    public List<ConditionType> conditionTypes = [];
    public List<string> conditionParams = [];
    public uint firstStep;
    public uint endStep;
    public uint restartStep;
    public string? linkID;
    public uint linkSubID;
    public uint nextModule;
    public List<ConditionType> skipConditions = [];
    public List<string> skipConditionParams = [];
}

/// <summary>The guides that lead through the hall's screens.</summary>
public sealed class GuideConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, GuideModule> modules = [];
    public readonly OrderedDictionary<uint, GuideStep> steps = [];

    /// <summary>The modules of each screen, by its name.</summary>
    public readonly OrderedDictionary<string, List<GuideModule>> uiGuideMap = [];

    public GuideConfig()
    {
        RegisterTable("GuideModule", ReadModule_txt, TableOptions.NoSurplusCells);
        RegisterTable("GuideStep", ReadStep_txt, TableOptions.NoSurplusCells);
    }

    public List<GuideModule>? GetModules(string uiName) => Checked(uiGuideMap).GetValueOrDefault(uiName);

    public GuideModule? GetModule(uint ID) =>
        Checked(modules).Find(ID, "没有找到ID: {0}对应的数据, from配置文件[GuideModule]");

    public GuideStep? GetStep(uint ID)
    {
        CheckState();
        return ID == 0 ? null : steps.Find(ID, "没有找到ID: {0}对应的数据, from配置文件[GuideStep]");
    }

    void ReadModule_txt(TableRow row)
    {
        var module = new GuideModule
        {
            ID = row.UInt("id"),
            uiName = row.Required.Text("ui_name"),
            conditionTypes = Numbers<ConditionType>(row, "type"),
            conditionParams = row.Entries("param"),
            firstStep = row.UInt("first_step"),
            endStep = row.UInt("end_step"),
            restartStep = row.UInt("restart_step"),
            nextModule = row.UInt("next_module"),
            skipConditions = Numbers<ConditionType>(row, "skip_condition"),
            skipConditionParams = row.Entries("skip_param"),
        };
        (module.linkID, module.linkSubID) = ReadLink(row);
        if (row.Has("param") && module.conditionTypes.Count != module.conditionParams.Count)
            ErrorDisplay.HandleLog($"Guide module config error, wrong param num. ID: {module.ID}", "", LogKind.Error);
        if (module.skipConditions.Count != module.skipConditionParams.Count)
            ErrorDisplay.HandleLog($"Guide module config error, wrong skip param num. ID: {module.ID}", "", LogKind.Error);
        modules[module.ID] = module;
        uiGuideMap.AddToList(module.uiName, module);
    }

    void ReadStep_txt(TableRow row)
    {
        var step = new GuideStep
        {
            ID = row.UInt("id"),
            nextStep = row.UInt("next_step"),
            uiName = row.TextOrNull("ui_name"),
            highlightCtrls = [.. row.Cells.Where(cell => cell.Text != "").SelectMany(HighlightedBy)],
            ctrlEffects = Numbers<ControlEffect>(row, "control_effect"),
            highlightButton = row.TextOrNull("highlight_button"),
            buttonEffects = Numbers<ControlEffect>(row, "button_effect"),
            effectPos = row.TextOrNull("effect_position") == "" ? [default] : row.Entries("effect_position").ConvertAll(ParsePoint),
            disabledButtons = row.Entries("disabled_button"),
            tipText = row.TextOrNull("tip"),
            tipArrowType = (GuideStep.TipArrowType)row.Int("tip_arrow_pos"),
            tipArrowOffset = row.Float("tip_arrow_offset"),
            tipButtonText = row.TextOrNull("tip_button_text"),
            secondButtonText = row.TextOrNull("second_button_text"),
            tipPos = row.TextOrNull("tip_position") is { } tipPosition ? ParsePoint(tipPosition) : default,
            instructor = row.TextOrNull("instructor"),
            instructorPos = row.Text("instructor_pos") is var position && position.Contains(',') ? ParsePoint(position) : default,
            conditions = Numbers<GuideStep.CompleteCondition>(row, "complete_condition"),
            specialFunc = row.TextOrNull("special_entry_point"),
        };
        (step.linkID, step.linkSubID) = ReadLink(row);
        steps[step.ID] = step;
    }

    static string[] HighlightedBy((string Title, string Text) cell) => cell.Title switch
    {
        "highlight_control" => cell.Text.Split('&'),
        "highlight_button" => [cell.Text],
        _ => [],
    };

    static (string? Id, uint SubId) ReadLink(TableRow row) => row.Entries("link_id", ',') switch
    {
        [] => (null, 0),
        [var id] => (id, 0),
        [var id, var subId, ..] => (id, row.ToUInt(subId)),
    };

    static List<T> Numbers<T>(TableRow row, string title) where T : Enum => row.Entries(title).ConvertAll(entry => (T)(object)StrictCell.Int(entry));

    static System.Numerics.Vector2 ParsePoint(string text)
    {
        var (x, y) = TableCells.Halves(text, ',');
        return new(StrictCell.Float(x), StrictCell.Float(y));
    }
}
