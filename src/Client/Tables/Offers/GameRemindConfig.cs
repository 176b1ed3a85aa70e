/*
 * Loads weekly reminders into a dictionary by id and answers which of them hold on a given
 * weekday. Read builds one object for a row and files it under the keys taken from its id cell.
 * GetGameRemidByDay then probes the ids by number and keeps the reminders whose Holds accepts the
 * day.
 */
namespace Courtlark.Client;

/// <summary>A row of GameRemind: a reminder and its days.</summary>
public sealed class GameRemind
{
    public uint id;
    public string? icon;
    /// <summary>
    /// Both end days count. A start of 5 and an end of 1 wraps, so it holds on days from 5 up and
    /// on days up to 1, but not on 2 to 4.
    /// </summary>
    public uint start_weekday;
    public uint end_weekday;
    public string? start_time;
    public string? end_time;
    public string? start_des;
    public string? end_des;
    public string? name;
    public string? jump;
    public uint level;

    /// <summary>The weekdays may wrap past the end of the week.</summary>
    internal bool Holds(uint day) => end_weekday < start_weekday ? day >= start_weekday || day <= end_weekday : day >= start_weekday && day <= end_weekday;
}

/// <summary>Weekly reminders of timed events. Their ids must run from 0 without gaps.</summary>
public sealed class GameRemindConfig : ConfigBase
{
    public OrderedDictionary<uint, GameRemind> dicGameRemid = [];

    public GameRemindConfig() =>
        RegisterTable("GameRemind", Read, TableOptions.EmptyLines | TableOptions.StoredAfterEveryCell | TableOptions.NoSurplusCells | TableOptions.MayBeEmpty);

    void Read(TableRow row)
    {
        var reminder = new GameRemind
        {
            id = row.UInt("id"),
            icon = row.TextOrNull("icon"),
            start_weekday = row.UInt("start_weekday"),
            end_weekday = row.UInt("end_weekday"),
            start_time = row.TextOrNull("start_time"),
            end_time = row.TextOrNull("end_time"),
            start_des = row.TextOrNull("start_des"),
            end_des = row.TextOrNull("end_des"),
            name = row.TextOrNull("name"),
            jump = row.TextOrNull("jump"),
            level = row.UInt("Level"),
        };
        // All keys of the row share one object, so a change made through one key shows under the
        // others. A later row with the same key replaces the earlier one.
        foreach (var key in row.Keys("id"))
            dicGameRemid[key] = reminder;
    }

    public GameRemind? GetGameRemidByID(uint id) => dicGameRemid.Find(id);

    /// <summary>
    /// Probes the ids from 0 to Count - 1, hence the rule about gaps: with ids 0, 1 and 3 it asks
    /// for 0, 1 and 2 and never reaches 3. The result follows the ids, not the file.
    /// </summary>
    public List<GameRemind> GetGameRemidByDay(uint day) =>
        [.. Enumerable.Range(0, dicGameRemid.Count).Select(id => GetGameRemidByID((uint)id)).OfType<GameRemind>().Where(reminder => reminder.Holds(day))];
}
