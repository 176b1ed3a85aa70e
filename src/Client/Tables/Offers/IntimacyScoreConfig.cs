namespace Courtlark.Client;

/// <summary>A row of IntimacyScore: a card that the points of a friendship open, and its awards.</summary>
public sealed class IntimacyScoreData
{
    public uint ID;
    public string? pitPath;
    public List<int> first_awards = [];
    public uint base_awards;
    public uint bigAward;
    public uint showAward;
    public uint addLuck;
}

/// <summary>The cards that the points of friendships open, and the awards on them.</summary>
public sealed class IntimacyScoreConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, List<IntimacyScoreData>> IntimacyScoreDic = [];

    public IntimacyScoreConfig() => RegisterTable("IntimacyScore", row => IntimacyScoreDic.AddToList(row.UInt("id"), new()
    {
        ID = row.UInt("id"),
        pitPath = row.TextOrNull("pit_path"),
        first_awards = row.Ints("first_awards", '&', parsedOnly: true),
        base_awards = row.UInt("base_awards"),
        bigAward = row.UInt("big_awards"),
        showAward = row.UInt("show_awards"),
        addLuck = row.UInt("add_lucky"),
    }), TableOptions.MayBeEmpty);

    public IntimacyScoreData? GetIntimacyScoreData(uint id)
    {
        CheckState();
        return IntimacyScoreDic.Find(id)?[0];
    }
}
