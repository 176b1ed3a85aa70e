/*
 * Groups the trial store's offers by day as the table is read, in a dictionary of lists that
 * callers get whole. Each offer repeats its day, so it can be used apart from the key.
 */
namespace Courtlark.Client;

/// <summary>A row of TrialStore: an offer of the trial store.</summary>
public sealed class TrialStoreData
{
    public uint day;
    public uint id;
    public uint consumeType;
    public uint awardId;
    public uint oldPrice;
    public uint realPrice;
    public string? name;
    public string? intro;
    public string? icon;
}

/// <summary>The trial store's offers, day by day.</summary>
public sealed class TrialStoreConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, List<TrialStoreData>> addTrialStoreDic = [];

    public TrialStoreConfig() => RegisterTable("TrialStore", row => addTrialStoreDic.AddToList(row.UInt("day"), new()
    {
        day = row.UInt("day"),
        id = row.UInt("id"),
        consumeType = row.UInt("consume_type"),
        awardId = row.UInt("award_id"),
        oldPrice = row.UInt("old_price"),
        realPrice = row.UInt("real_price"),
        name = row.TextOrNull("name"),
        intro = row.TextOrNull("intro"),
        icon = row.TextOrNull("icon"),
    }), TableOptions.MayBeEmpty);

    /// <summary>
    /// Readonly fixes the field and not its contents: callers get the live dictionary and lists,
    /// and a change to them shows up here.
    /// </summary>
    public OrderedDictionary<uint, List<TrialStoreData>> GetTrialStoreConfig()
    {
        CheckState();
        return addTrialStoreDic;
    }
}
