namespace Courtlark.Client;

/// <summary>A row of LoadingTips: a kind of tips for the match loading screen, who gets it, and how often.</summary>
public sealed class Tips
{
    public uint id;

    /// <summary>A threshold out of 10,000.</summary>
    public uint rate;
    public uint type;

    /// <summary>By alternative: the levels, position or role that it applies to.</summary>
    public Dictionary<uint, List<uint>> index = [];

    /// <summary>The ids of the tip texts, keyed by alternative.</summary>
    public Dictionary<uint, List<uint>> value = [];
}

/// <summary>A row of Tips: the text of a tip.</summary>
public sealed class TipsConst
{
    public uint id;
    public string str = "";
}

/// <summary>The tips of the match loading screen.</summary>
public sealed class TipsConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, Tips> configs = [];
    public readonly Dictionary<uint, TipsConst> constConfigs = [];

    public TipsConfig()
    {
        RegisterTable("LoadingTips", ReadTips, TableOptions.CommentedKept | TableOptions.MayBeEmpty);
        RegisterTable("Tips", row => constConfigs.TryAdd(row.UInt("id"), new() { id = row.UInt("id"), str = row.Text("tips") }), TableOptions.CommentedKept | TableOptions.MayBeEmpty);
    }

    /// <summary>Alternatives are columns: parameter_1 and tips_1, parameter_2 and tips_2 ...</summary>
    void ReadTips(TableRow row)
    {
        var tips = new Tips { id = row.UInt("id"), rate = row.UInt("rate"), type = row.UInt("type") };
        foreach (var title in row.Titles)
        {
            if (!row.Has(title))
                continue;
            if (title.Contains("parameter"))
                tips.index.Add(TableCell.UInt(title["parameter_".Length..]), row.UInts(title, ','));
            else if (title.Contains("tips"))
                tips.value.Add(TableCell.UInt(title["tips_".Length..]), row.UInts(title, '&'));
        }
        configs.TryAdd(tips.type, tips);
    }

    public TipsConst? GetTipsConstByID(uint id) => Checked(constConfigs).GetValueOrDefault(id);
}
