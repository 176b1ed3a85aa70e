namespace Courtlark.Client;

/// <summary>A row of BottomBox: a box, and the draws until it must give something rare.</summary>
public sealed class BottomBoxData
{
    public uint ID;
    public uint AwardPackID;
    public uint Count;
    public uint MustCount;
}

/// <summary>Boxes that guarantee something rare after a number of draws.</summary>
public sealed class BottomBoxConfig : ConfigBase
{
    public OrderedDictionary<uint, BottomBoxData> bottomBoxDic = [];

    public BottomBoxConfig() => RegisterTable("BottomBox", Read);

    void Read(TableRow row) => bottomBoxDic.TryAdd(row.UInt("id"), new()
    {
        ID = row.UInt("id"),
        AwardPackID = row.UInt("award_pack_id"),
        Count = row.UInt("rare_count"),
        MustCount = row.UInt("num_lottery"),
    });

    public OrderedDictionary<uint, BottomBoxData> GetBottomBoxConfig() => bottomBoxDic;
}
