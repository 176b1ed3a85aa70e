/*
 * Reads the Activity table into a list, through the Read callback that the constructor registers,
 * and looks a row up by type and id together.
 */
namespace Courtlark.Client;

/// <summary>A row of Activity: an activity, and who may take part.</summary>
public sealed class ActivityData
{
    public uint id;
    public uint type;
    public uint activity;
    public List<uint> level = [];
    public uint awards;
    public string? icon;
}

/// <summary>The hall's activities with their levels and awards.</summary>
public sealed class ActivityConfig : ConfigBase
{
    public const string name = "Activity";

    public List<ActivityData> activityConfig = [];

    public ActivityConfig() => RegisterTable(name, Read, TableOptions.LineFeeds | TableOptions.MayBeEmpty);

    /// <summary>
    /// Of the numbers read from awards only the last is kept, so 5&amp;7 gives 7, and an empty list
    /// gives 0.
    /// </summary>
    void Read(TableRow row) => activityConfig.Add(new()
    {
        id = row.UInt("id"),
        type = row.UInt("type"),
        activity = row.UInt("activity"),
        level = row.UInts("level_range", '&', parsedOnly: true),
        awards = row.UInts("awards", '&', parsedOnly: true).LastOrDefault(),
        icon = row.TextOrNull("icon"),
    });

    /// <summary>
    /// The first row that matches on both type and id wins; null means that there is none.
    /// </summary>
    public ActivityData? GetActivityData(uint type, uint id) => Checked(activityConfig).Find(activity => activity.type == type && activity.id == id);
}
