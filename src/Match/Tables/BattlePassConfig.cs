namespace Courtlark.Match;

public sealed class BattlePassData
{
    public uint seasonId;
    public string? seasonName;
    public long startTime;
    public long endTime;
    public uint awardId;
    /// <summary>Goods id to count.</summary>
    public OrderedDictionary<uint, uint> activateConsume = [];
    public string? imagePath;
    public string? award_tips1;
    public string? award_tips2;
}

public sealed class BattlePasslevelAwardsData
{
    public uint awardId;
    public uint Lv;
    public uint upNeed;
    public List<uint> freeAwardsPak = [];
    public List<uint> freeAwardsFunc = [];
    public List<uint> payAwardsPak = [];
    public List<uint> payAwardsFunc = [];
    public string? freeIcon;
    public string? payIcon;
}

public sealed class BattlePassFunctionAwardsData
{
    public uint functionId;
    public string? icon;
    public string? desc;
    public string? name;
    public uint quality;
    public uint specFunction;
    public List<string> parm = [];
}

/// <summary>The battle pass. Scripts expect every row in a list of its own, under its number in the file.</summary>
public sealed class BattlePassConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, List<BattlePassData>> addBattlePassDic = [];
    public readonly OrderedDictionary<uint, List<BattlePasslevelAwardsData>> addLevelAwardsDic = [];
    public readonly OrderedDictionary<uint, List<BattlePassFunctionAwardsData>> addFunctionAwardsDic = [];

    public OrderedDictionary<uint, List<BattlePassData>> GetBattlePassConfig()
    {
        CheckState();
        return addBattlePassDic;
    }

    public OrderedDictionary<uint, List<BattlePasslevelAwardsData>> GetLevelAwardConfig()
    {
        CheckState();
        return addLevelAwardsDic;
    }

    public OrderedDictionary<uint, List<BattlePassFunctionAwardsData>> GetFunctionAwardConfig()
    {
        CheckState();
        return addFunctionAwardsDic;
    }

    /// <summary>The award with that function id, as long as there are at least as many levels.</summary>
    public BattlePassFunctionAwardsData? GetLevelAwardConfigByID(uint id)
    {
        CheckState();
        return addLevelAwardsDic.ContainsKey(id - 1) ? First(addFunctionAwardsDic, row => row.functionId == id) : null;
    }

    public BattlePasslevelAwardsData? GetBattlePassLevelConfigByID(uint id)
    {
        CheckState();
        return addLevelAwardsDic.ContainsKey(id - 1) ? First(addLevelAwardsDic, row => row.Lv == id) : null;
    }

    /// <summary>Looks at as many row numbers as there are rows, so rows behind a commented one can be out of reach.</summary>
    static TRow? First<TRow>(OrderedDictionary<uint, List<TRow>> rows, Predicate<TRow> match) where TRow : class
    {
        for (uint i = 0; i < rows.Count; i++)
            if (rows.Find(i)?.Find(match) is { } found)
                return found;
        return null;
    }
}
