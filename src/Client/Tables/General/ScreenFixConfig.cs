namespace Courtlark.Client;

/// <summary>A row of ScreenFix: the margins for one size of screen.</summary>
public sealed class Fix
{
    public uint id;
    public string? name;
    public uint screen_high;
    public uint screen_width;
    public int left_fix;
    public int right_fix;
}

/// <summary>Left and right margins for screens of certain sizes.</summary>
public sealed class ScreenFixConfig : ConfigBase
{
    public List<Fix> list = [];

    public ScreenFixConfig() => RegisterTable("ScreenFix", Read, TableOptions.EmptyLines | TableOptions.NoSurplusCells | TableOptions.MayBeEmpty);

    void Read(TableRow row) => list.Add(new()
    {
        id = row.UInt("id"),
        name = row.TextOrNull("name"),
        screen_high = row.UInt("screen_height"),
        screen_width = row.UInt("screen_width"),
        left_fix = row.Int("left_Fix"),
        right_fix = row.Int("right_Fix"),
    });

    public Fix? GetFixInfoByID(uint id) => list.Find(fix => fix.id == id);

    public List<Fix> GetFixInfoList() => list;
}
