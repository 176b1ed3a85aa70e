using Recipe = vesk.proto.config.FashionMakeAndDecomposeConfig;

namespace Courtlark.Client;

/// <summary>A row of FashionTreasure: a treasure and the outfits in it.</summary>
public sealed class FashionTreasureInfo
{
    public uint awardId;
    public string? name;
    public string? Icon;
    public List<uint> fashionIdList = [];
}

/// <summary>What it takes to make an outfit or to take it apart, and the treasures that hold outfits.</summary>
public sealed class FashionMakerConfig : ConfigBase
{
    public const string name = "FashionMaker";
    public const string name1 = "FashionTreasure";

    public List<Recipe> fashionMakeConfig = [];
    public List<FashionTreasureInfo> fashionTreasureList = [];

    readonly Dictionary<(string Table, uint Id), int> timesRead = [];

    public FashionMakerConfig()
    {
        RegisterTable(name, ReadRecipe, TableOptions.LineFeeds | TableOptions.MayBeEmpty);
        RegisterTable(name1, ReadTreasure, TableOptions.LineFeeds | TableOptions.MayBeEmpty);
    }

    void ReadRecipe(TableRow row)
    {
        ReportRepeats("FashionMake", row.UInt("id"));
        fashionMakeConfig.Add(new()
        {
            id = row.UInt("id"),
            make_stuff = row.Text("make_stuff"),
            make_consume = row.Text("make_consume"),
            decompose_consume = row.Text("decompose_consume"),
            decompose_awards = row.UInt("decompose_awards"),
        });
    }

    void ReadTreasure(TableRow row)
    {
        ReportRepeats(name1, row.UInt("AwardPack_id"));
        fashionTreasureList.Add(new()
        {
            awardId = row.UInt("AwardPack_id"),
            name = row.TextOrNull("Name"),
            Icon = row.TextOrNull("Icon"),
            fashionIdList = row.UInts("Fashion_id", '&'),
        });
    }

    /// <summary>One line for each earlier row of the id.</summary>
    void ReportRepeats(string table, uint id)
    {
        var earlier = timesRead.GetValueOrDefault((table, id));
        timesRead[(table, id)] = earlier + 1;
        for (; earlier > 0; earlier--)
            Log.Error($"【配置问题】[{table}] 配置文件错误 已经存在id {id}");
    }

    public Recipe? GetConfig(uint id) => fashionMakeConfig.Find(recipe => recipe.id == id);

    public LuaTable GetStuffByID(uint id) => GetLuaTable(GetConfig(id)?.make_stuff ?? "");
    public LuaTable GetMakeCostByID(uint id) => GetLuaTable(GetConfig(id)?.make_consume ?? "");
    public LuaTable GetDecomposeCostByID(uint id) => GetLuaTable(GetConfig(id)?.decompose_consume ?? "");
    public uint GetDecomposeAwardByID(uint id) => GetConfig(id)?.decompose_awards ?? 0;

    /// <summary>"goods,count&amp;goods,count" as an array of tables with a "key" and a "value". An entry without a comma is left out.</summary>
    public LuaTable GetLuaTable(string pairs)
    {
        uint Number(string text) => TableCell.UInt(text, name, pairs);
        var entries = pairs.Split('&').Select(entry => entry.Split(',')).Where(parts => parts.Length > 1);
        return LuaTool.toLuaToTable(entries.Select(parts => new { key = Number(parts[0]), value = Number(parts[1]) }).ToList());
    }
}
