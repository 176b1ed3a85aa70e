namespace Courtlark.Client;

/// <summary>A row of FunctionCondition: a feature of the hall and what it waits for.</summary>
public sealed class FuncCondition
{
    public string name = "";
    public List<ConditionType> conditionTypes = [];

    /// <summary>One for each condition.</summary>
    public List<string> conditionParams = [];
    public string? lockTip;
    public string? unlockTip;
}

/// <summary>When the features of the hall are unlocked.</summary>
public sealed class FunctionConditionConfig : ConfigBase
{
    public readonly OrderedDictionary<string, FuncCondition> funcConditions = [];
    public readonly OrderedDictionary<ConditionType, List<FuncCondition>> groupedConditions = [];

    public FunctionConditionConfig() => RegisterTable("FunctionCondition", Read, TableOptions.NoSurplusCells);

    void Read(TableRow row)
    {
        var feature = new FuncCondition
        {
            name = row.Required.Text("id"),
            conditionTypes = row.Text("type") == "" ? [] : row.Strict.Ints("type", '&').ConvertAll(type => (ConditionType)type),
            conditionParams = [.. row.NonEmptyText("param")?.Split('&') ?? []],
            lockTip = row.TextOrNull("lock_tip"),
            unlockTip = row.TextOrNull("unlock_tip"),
        };
        if (row.Has("param") && feature.conditionTypes.Count != feature.conditionParams.Count)
            Log.Error($"Function condition config error, wrong param num. FuncName: {feature.name}");
        funcConditions.Add(feature.name, feature);
        foreach (var type in feature.conditionTypes)
            groupedConditions.AddToList(type, feature);
    }

    public FuncCondition? GetFuncCondition(string name) => Checked(funcConditions).Find(name);

    /// <summary>A feature without a row is unlocked.</summary>
    public bool ValidateFunc(string funcName) => GetFuncCondition(funcName) is not { } feature || ValidateFunc(feature);

    public bool ValidateFunc(FuncCondition funcCond)
    {
        for (var i = 0; i < funcCond.conditionTypes.Count; i++)
            if (i >= funcCond.conditionParams.Count || !ConditionValidator.Instance.Validate(funcCond.conditionTypes[i], funcCond.conditionParams[i]))
                return false;
        return true;
    }

    /// <summary>A feature without a row is locked.</summary>
    public bool ValidateFuncByName(string name)
    {
        if (GetFuncCondition(name) is { } feature)
            return ValidateFunc(feature);
        Log.Info($"【配置问题】没有找到name: {name}对应数据, 配置文件[FunctionCondition]");
        return false;
    }

    public List<FuncCondition>? GetFuncConditions(ConditionType conditionType) =>
        Checked(groupedConditions).Find(conditionType, "【配置问题】没有找到conditionType: {0}对应数据, 配置文件[FunctionCondition]");

    public string? GetLockTip(string name) => GetFuncCondition(name)?.lockTip;

    /// <summary>0 unless the account's level is the feature's first condition.</summary>
    public uint GetUnlockLevel(string name) =>
        GetFuncCondition(name) is { conditionTypes: [ConditionType.CaptainLevel, ..], conditionParams: [var level, ..] } ? TableCell.UInt(level) : 0;
}
