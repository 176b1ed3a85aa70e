namespace Courtlark.Client;

/// <summary>A row of Examination: a question with its answers.</summary>
public sealed class ExaminationData
{
    public uint id;
    public string? ask;
    public string? answer;
    public string? wrong1;
    public string? wrong2;
    public string? wrong3;
}

/// <summary>A row of ExaminationReward: the award for a number of right answers.</summary>
public sealed class ExaminationRewardata
{
    public uint id;
    public uint num;
    public string? reward;
}

/// <summary>A quiz and its rewards. Scripts know its two lists by the names of the trials event's.</summary>
public sealed class ExaminationConfig : ConfigBase
{
    public OrderedDictionary<uint, ExaminationData> ExaminationDatas = [];
    public OrderedDictionary<uint, ExaminationRewardata> ExaminationRewardatas = [];

    public ExaminationConfig()
    {
        RegisterTable("Examination", ReadQuestion, TableOptions.LineFeeds | TableOptions.MayBeEmpty);
        RegisterTable("ExaminationReward", ReadReward, TableOptions.LineFeeds | TableOptions.MayBeEmpty);
    }

    void ReadQuestion(TableRow row) => ExaminationDatas[row.UInt("id")] = new()
    {
        id = row.UInt("id"),
        ask = row.TextOrNull("ask"),
        answer = row.TextOrNull("answer"),
        wrong1 = row.TextOrNull("wrong1"),
        wrong2 = row.TextOrNull("wrong2"),
        wrong3 = row.TextOrNull("wrong3"),
    };

    void ReadReward(TableRow row) => ExaminationRewardatas[row.UInt("id")] = new()
    {
        id = row.UInt("id"),
        num = row.UInt("num"),
        reward = row.TextOrNull("reward"),
    };

    /// <summary>The questions.</summary>
    public LuaTable? GetTrialsTaskPointAwardConfig()
    {
        Log.Info($"GetTrialsTaskPointAwardConfig{ExaminationDatas.Count}");
        return TableExport.ToLuaArray(ExaminationDatas.Values);
    }

    /// <summary>The rewards.</summary>
    public LuaTable? GetTrialsTaskTimeConfig()
    {
        Log.Info($"GetTrialsTaskTimeConfig:{ExaminationRewardatas.Count}");
        return TableExport.ToLuaArray(ExaminationRewardatas.Values);
    }
}
