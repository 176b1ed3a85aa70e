/*
 * Keeps the trial's tasks in one list per day and finds them by type, return level or position.
 * The constructor registers the table with a lambda that adds each row to its day's list, so the
 * order of rows decides what an index means. GetTrialDataByIndex has two forms, which differ only
 * in the filter they pass to Nth.
 */
namespace Courtlark.Client;

/// <summary>A row of Trial: a task, its day and its award.</summary>
public sealed class TrialData
{
    public uint index;
    public uint id;
    public uint type;
    public string icon = "";
    public uint return_level;
    public string activity = "";
    public string title = "";
    public uint score;
    public short showProgress = 1;
    public uint award_id;
    public string return_award_id = "";

    /// <summary>A screen link, and perhaps its sub id.</summary>
    public List<uint> link = [];
}

/// <summary>The tasks of the day-by-day trial.</summary>
public sealed class TrialConfig : ConfigBase
{
    const int SCORED_DAYS = 7;

    /// <summary>By day.</summary>
    public OrderedDictionary<uint, List<TrialData>> trialConfig = [];

    public TrialConfig() => RegisterTable("Trial", row => trialConfig.AddToList(row.UInt("day"), new()
    {
        index = row.UInt("index"),
        id = row.UInt("id"),
        type = row.UInt("type"),
        icon = row.Text("icon"),
        return_level = row.UInt("return_level"),
        activity = row.Text("activity"),
        title = row.Text("title"),
        score = row.UInt("score"),
        showProgress = row.Short("showProgress", missing: 1),
        award_id = row.UInt("award_id"),
        return_award_id = row.Text("return_award_id"),
        link = [.. row.List("link", ':').Take(2).Select(StrictCell.UInt)],
    }), TableOptions.CommentedKept | TableOptions.NoSurplusCells | TableOptions.UnparsedIsMissing);

    /// <summary>
    /// Null means that the day has no tasks at all; a day without this type gives an empty list.
    /// </summary>
    public List<TrialData>? GetTrialListByDay(uint day, uint taskType) =>
        trialConfig.Find(day, "没有找到day:{0}对应数据, from 配置文件[Trial]")?.FindAll(task => task.type == taskType);

    public List<TrialData>? GetSectionTrialData(uint day, uint taskType, uint return_level) =>
        trialConfig.Find(day)?.FindAll(task => task.type == taskType && task.return_level == return_level);

    /// <param name="index">Counts from 1, among the day's tasks that match.</param>
    public TrialData? GetTrialDataByIndex(uint day, int index, uint taskType) => Nth(day, index, task => task.type == taskType);

    /// <inheritdoc cref="GetTrialDataByIndex(uint, int, uint)"/>
    public TrialData? GetTrialDataByIndex(uint day, int index, uint taskType, uint return_level) =>
        Nth(day, index, task => task.type == taskType && task.return_level == return_level);

    /// <summary>
    /// Counts the first seven days in the order in which the table introduces them, whatever their
    /// numbers. The sum is made as a long and cut to 32 bits, so a total above uint.MaxValue wraps.
    /// </summary>
    public uint GetTotalScore() => unchecked((uint)trialConfig.Values.Take(SCORED_DAYS).SelectMany(tasks => tasks).Sum(task => task.score));

    TrialData? Nth(uint day, int index, Func<TrialData, bool> matches)
    {
        // Compares index with the day's whole list, before the filter. With 5 tasks of which 2
        // match, index 2 gives the second match, 3 gives null with no log, and 6 logs the error; 0
        // gives null.
        if (trialConfig.Find(day) is { } tasks && tasks.Count >= index)
            return tasks.Where(matches).ElementAtOrDefault(index - 1);
        Log.Error($"没有找到day : {day}对应的数据, from 配置文件[Trial]");
        return null;
    }
}
