namespace Courtlark.Client;

/// <summary>A tutorial of one screen: a chain of steps. Conditions and their parameters are paired by position.</summary>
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
