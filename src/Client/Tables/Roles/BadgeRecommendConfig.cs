/*
 * Loads the BadgeRecommend table into a dictionary by character id and serves it whole or one
 * character at a time. Both getters go through Checked before they touch the dictionary.
 */
namespace Courtlark.Client;

/// <summary>A row of BadgeRecommend: a character's badges on each level.</summary>
public sealed class BadgeRecommendBaseConfig
{
    public uint playerId;
    public string? level1, level2, level3, level4, level5, level6, level7;
}

/// <summary>The badges that are recommended for a character, on seven levels.</summary>
public sealed class BadgeRecommendConfig : ConfigBase
{
    public OrderedDictionary<uint, BadgeRecommendBaseConfig> configs = [];

    /// <summary>
    /// The indexer assignment lets a later row with the same Player_id replace the earlier one's
    /// data without an error. The id is stored in the entry too, so an entry can be used apart from
    /// its key.
    /// </summary>
    public BadgeRecommendConfig() => RegisterTable("BadgeRecommend", row => configs[row.UInt("Player_id")] = new()
    {
        playerId = row.UInt("Player_id"),
        level1 = row.TextOrNull("Level1"),
        level2 = row.TextOrNull("Level2"),
        level3 = row.TextOrNull("Level3"),
        level4 = row.TextOrNull("Level4"),
        level5 = row.TextOrNull("Level5"),
        level6 = row.TextOrNull("Level6"),
        level7 = row.TextOrNull("Level7"),
    }, TableOptions.NoSurplusCells);

    public BadgeRecommendBaseConfig? GetConfig(uint player_id) => Checked(configs).Find(player_id);
    public OrderedDictionary<uint, BadgeRecommendBaseConfig> GetAllConfigs() => Checked(configs);
}
