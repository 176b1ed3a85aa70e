namespace Courtlark.Client;

/// <summary>A row of BattlePass: a season of the battle pass.</summary>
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

/// <summary>A row of BattlePasslevelAwards: what a level of the battle pass gives, free and paid.</summary>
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

/// <summary>A row of BattlePassFunctionAwards: an award of the battle pass that is no goods.</summary>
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

    public BattlePassConfig()
    {
        Register("BattlePass", addBattlePassDic, row =>
        {
            var season = new BattlePassData
            {
                seasonId = row.UInt("season_id"),
                seasonName = row.TextOrNull("name"),
                startTime = row.Time("start_time"),
                endTime = row.Time("end_time"),
                awardId = row.UInt("award_id"),
                imagePath = row.TextOrNull("image"),
                award_tips1 = row.TextOrNull("award_tips1"),
                award_tips2 = row.TextOrNull("award_tips2"),
            };
            foreach (var item in row.List("activate_consume", ','))
                if (item.Split(':') is [var goods, var count, ..])
                    season.activateConsume.Add(TableCell.UInt(goods), TableCell.UInt(count));
            return season;
        });
        Register("BattlePasslevelAwards", addLevelAwardsDic, row => new()
        {
            awardId = row.UInt("award_id"),
            Lv = row.UInt("level"),
            upNeed = row.UInt("up_need"),
            freeAwardsPak = row.UInts("free_awards_1", '&', parsedOnly: true),
            freeAwardsFunc = row.UInts("free_awards_2", '&', parsedOnly: true),
            payAwardsPak = row.UInts("pay_awards_1", '&', parsedOnly: true),
            payAwardsFunc = row.UInts("pay_awards_2", '&', parsedOnly: true),
            freeIcon = row.TextOrNull("free_icon"),
            payIcon = row.TextOrNull("pay_icon"),
        });
        Register("BattlePassFunctionAwards", addFunctionAwardsDic, row => new()
        {
            functionId = row.UInt("function_id"),
            icon = row.TextOrNull("icon"),
            desc = row.TextOrNull("desc"),
            name = row.TextOrNull("name"),
            quality = row.UInt("quality"),
            specFunction = row.UInt("spec_function"),
            parm = [.. row.List("parm", '&')],
        });
    }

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

    /// <summary>A commented row is left out but keeps its number.</summary>
    void Register<TRow>(string file, OrderedDictionary<uint, List<TRow>> rows, Func<TableRow, TRow> read)
    {
        uint next = 0;
        RegisterTable(file, row =>
        {
            var number = next++;
            if (!Utils.IsCommented("switch", row.Text("switch")))
                rows.Add(number, [read(row)]);
        }, TableOptions.NoSwitch | TableOptions.MayBeEmpty);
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
