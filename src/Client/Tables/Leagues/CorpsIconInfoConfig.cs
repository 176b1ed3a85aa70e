namespace Courtlark.Client;

/// <summary>A row of CorpsIcon: an emblem that clubs can choose, and what unlocks it.</summary>
public sealed class CorpsIconInfo
{
    public uint id;
    public string? icon;
    public uint type;

    /// <summary>The club rankings that unlock it.</summary>
    public List<uint> corps_ranking_unlock = [];
}

/// <summary>The emblems of clubs.</summary>
public sealed class CorpsIconInfoConfig : ConfigBase
{
    public List<CorpsIconInfo> CorpsIconInfos = [];

    public CorpsIconInfoConfig() => RegisterTable("CorpsIcon", row => CorpsIconInfos.Add(new()
    {
        id = row.UInt("id"),
        icon = row.TextOrNull("icon"),
        type = row.UInt("type"),
        corps_ranking_unlock = Utils.IsValidID(row.Text("corps_ranking_unlock")) ? row.UInts("corps_ranking_unlock", ',', parsedOnly: true) : [],
    }));

    public CorpsIconInfo? GetCorpsIconInfoByID(uint id) => Checked(CorpsIconInfos).Find(emblem => emblem.id == id);
}
