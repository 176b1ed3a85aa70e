namespace Courtlark.Client;

/// <summary>A row of NoticeTips: a notice and how it is shown.</summary>
public sealed class NoticeTips
{
    public uint id;
    public string? method;
    public string? text;
}

/// <summary>Notices by id, each with the way in which it is shown.</summary>
public sealed class NoticeTipsConfig : ConfigBase
{
    public OrderedDictionary<uint, NoticeTips> tips = [];

    public NoticeTipsConfig() => RegisterTable("NoticeTips", Read, TableOptions.CommentedKept | TableOptions.NoSurplusCells);

    void Read(TableRow row) => tips[row.UInt("id")] = new() { id = row.UInt("id"), method = row.TextOrNull("method"), text = row.TextOrNull("text") };

    public NoticeTips? GetConfig(uint id) => Checked(tips).Find(id, "NoticeTips has no row with the id {0}");
}
