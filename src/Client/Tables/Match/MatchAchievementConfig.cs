namespace Courtlark.Client;

/// <summary>A figure of a player that is worth a banner.</summary>
public sealed class MatchAchievement
{
    public PlayerStatistics.StatType type;
    public uint level;

    /// <summary>The figure from which it counts.</summary>
    public string value = "";

    /// <summary>Names of pictures, as are the next: before and after the figure.</summary>
    public string title = "";
    public string[] intro = [];
}

public sealed class MatchAchievementConfig : ConfigBase
{
    public readonly Dictionary<PlayerStatistics.StatType, OrderedDictionary<uint, MatchAchievement>> achievements = [];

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
        if (!achievements.TryGetValue(entry.type, out var levels))
            achievements.Add(entry.type, levels = []);
        if (!levels.TryAdd(entry.level, entry))
            throw new FormatException($"Match achievement config error. Type: {entry.type} Level:{entry.level} already existed.");
    }, TableOptions.EmptyLines | TableOptions.CommentedKept | TableOptions.NoSurplusCells | TableOptions.MayBeEmpty);

    /// <summary>The first that is reached: the table lists them from the highest down. Empty and commented lines have no value to reach.</summary>
    public MatchAchievement? GetMatchAchievement(PlayerStatistics.StatType type, uint value) =>
        achievements.GetValueOrDefault(type)?.Values.FirstOrDefault(entry => TableCell.TryUInt(entry.value, out var needed) && needed <= value);
}
