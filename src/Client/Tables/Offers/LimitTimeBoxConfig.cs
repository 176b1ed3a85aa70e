namespace Courtlark.Client;

/// <summary>A row of LimitTimeBox: a limited-time box and its key.</summary>
public sealed class LboxInfo
{
    public uint id;
    public string? role_bg;
    public string? title;
    public uint key_id;
}

/// <summary>Limited-time boxes and the goods that open them.</summary>
public sealed class LimitTimeBoxConfig : ConfigBase
{
    public OrderedDictionary<uint, LboxInfo> boxInfo = [];

    public LimitTimeBoxConfig() => RegisterTable("LimitTimeBox", Read);

    void Read(TableRow row) => boxInfo.Add(row.UInt("id"), new()
    {
        id = row.UInt("id"),
        role_bg = row.TextOrNull("role_bg"),
        title = row.TextOrNull("title"),
        key_id = row.UInt("key_id"),
    });
}
