namespace Courtlark.Client;

/// <summary>A row of MatchAchievement: a level of a player's statistic that earns a pop-up during the match.</summary>
public sealed class MatchAchievement
{
    public PlayerStatistics.StatType type;
    public uint level;

    /// <summary>The statistic's value at which the level is reached.</summary>
    public string value = "";

    /// <summary>A sprite name.</summary>
    public string title = "";

    /// <summary>Sprite names: before the number and, if there is a second, after it.</summary>
    public string[] intro = [];
}

/// <summary>The statistics that earn a player pop-ups during a match.</summary>
public sealed class MatchAchievementConfig : ConfigBase
{
    public readonly OrderedDictionary<PlayerStatistics.StatType, OrderedDictionary<uint, MatchAchievement>> achievements = [];

    public MatchAchievementConfig() => RegisterTable("MatchAchievement", row =>
    {
        MatchAchievement entry = new()
        {
            type = (PlayerStatistics.StatType)row.Int("type"),
            level = row.UInt("level"),
            value = row.Text("value"),
            title = row.Text("title"),
            intro = [.. row.Text("intro").Split('&').Take(2)],
        };
        if (!achievements.GetOrAdd(entry.type).TryAdd(entry.level, entry))
            throw new FormatException($"Match achievement config error. Type: {entry.type} Level:{entry.level} already existed.");
    }, TableOptions.EmptyLines | TableOptions.CommentedKept | TableOptions.NoSurplusCells | TableOptions.MayBeEmpty);

    /// <summary>The first that is reached: the table lists them from the highest down. Empty and commented lines have no value to reach.</summary>
    public MatchAchievement? GetMatchAchievement(PlayerStatistics.StatType type, uint value) =>
        achievements.GetValueOrDefault(type)?.Values.FirstOrDefault(entry => TableCell.TryUInt(entry.value, out var needed) && needed <= value);
}
