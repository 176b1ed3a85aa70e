/*
 * Loads two tables about advert rewards into dictionaries, the weekly awards keyed by the number
 * of adverts and the buffs by id. The constructor registers a reader for each, and both readers
 * keep the first row for a key. The getters hand out the dictionaries themselves, so a change made
 * by one caller is seen by all others.
 */
namespace Courtlark.Client;

/// <summary>A row of WeekAdReward: the award for a number of adverts.</summary>
public sealed class AdConfigData
{
    public uint num;
    public string? award_info;
}

/// <summary>A row of PreGameBuff: a bonus for the next game.</summary>
public sealed class PreGameBuffConfigData
{
    public uint ID;
    public string? league_types;
    public string? name;
    public string? icon;
    public string? text;
    public string? image;
    public uint buff_type;
    public string? buff_args;
    public uint effect_type;
    public string? effect_value;
    public uint can_sum;
}

/// <summary>What watching adverts gives: something each week, and help in the next game.</summary>
public sealed class AdDataConfig : ConfigBase
{
    /// <summary>
    /// A lookup by key finds an award only for that exact number; for a count between two rows the
    /// caller has to search.
    /// </summary>
    public OrderedDictionary<uint, AdConfigData> AdConfigDic = [];
    public OrderedDictionary<uint, PreGameBuffConfigData> PreGameBuffConfigDic = [];

    public AdDataConfig()
    {
        RegisterTable("WeekAdReward", ReadReward, TableOptions.NoSurplusCells);
        RegisterTable("PreGameBuff", ReadBuff, TableOptions.NoSurplusCells);
    }

    /// <summary>
    /// TryAdd leaves the dictionary alone when num is already present: of two rows with num 3, the
    /// first award stays.
    /// </summary>
    void ReadReward(TableRow row) => AdConfigDic.TryAdd(row.UInt("num"), new() { num = row.UInt("num"), award_info = row.TextOrNull("reward") });

    /// <summary>
    /// buff_args and effect_value are kept as text beside the numeric buff_type and effect_type, so
    /// making sense of them is left to the code that applies the buff.
    /// </summary>
    void ReadBuff(TableRow row) => PreGameBuffConfigDic.TryAdd(row.UInt("id"), new()
    {
        ID = row.UInt("id"),
        league_types = row.TextOrNull("league_types"),
        name = row.TextOrNull("name"),
        icon = row.TextOrNull("icon"),
        text = row.TextOrNull("text"),
        image = row.TextOrNull("image"),
        buff_type = row.UInt("buff_type"),
        buff_args = row.TextOrNull("buff_args"),
        effect_type = row.UInt("effect_type"),
        effect_value = row.TextOrNull("effect_value"),
        can_sum = row.UInt("can_sum"),
    });

    public OrderedDictionary<uint, AdConfigData> GetAdConfig() => AdConfigDic;

    public OrderedDictionary<uint, PreGameBuffConfigData> GetPreGameBuffDataConfig() => PreGameBuffConfigDic;
}
