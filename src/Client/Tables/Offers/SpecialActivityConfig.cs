/*
 * Reads four tables: the activities, keyed by id, and their goals, costs and ranking awards, kept
 * as plain lists that refer to an activity by activity_id. Picture cells pass through Pair, which
 * checks that they have two parts. The Check methods compare an activity's two time windows, one
 * for showing its entry and one for running, with GameSystem.mTime at the moment of the call, so
 * their answers change as the clock moves.
 */
namespace Courtlark.Client;

/// <summary>A row of SpecialActivity: a limited-time activity. Its times are seconds since 1970; its pictures are an atlas and a sprite.</summary>
public sealed class SpecialActivityData
{
    public uint id;
    public uint start_show;
    public uint end_show;
    public uint start_time;
    public uint end_time;
    public uint level;
    public uint show_type;
    /// <summary>
    /// Normally two parts, atlas then sprite, but Pair also lets through other counts, so check the
    /// length before indexing. The same goes for the other picture lists here.
    /// </summary>
    public List<string> enter_icon = [];
    public string? enter_name;
    public List<string> background = [];
    public List<string> rank_icon = [];
    public string? name;
    public string? title;
    public string? desc;
    public List<string> default_bg = [];
    public List<string> default_icon = [];
}

/// <summary>A row of SpecialActivityGoal: a goal of an activity and its award.</summary>
public sealed class SpecialActivityGoalData
{
    public uint id;
    public uint activity_id;
    public uint point;
    public uint award_pack;
    public string? tip;
    public List<string> icon = [];
    public List<string> righticon = [];
    public string? effect;
}

/// <summary>A row of SpecialActivityConsume: the goods that an activity takes.</summary>
public sealed class SpecialActivityConsumeData
{
    public uint id;
    public uint activity_id;
    /// <summary>
    /// Comes with goods_num from the one cell "goods", as in "1001:20" for 20 of the goods 1001.
    /// Both stay 0 if that cell has no parts.
    /// </summary>
    public uint goods;
    public uint goods_num;
}

/// <summary>A row of SpecialActivityRank: the award for a place in an activity's ranking.</summary>
public sealed class SpecialActivityRankData
{
    public uint id;
    public uint activity_id;
    public uint rank;
    public uint award_pack;
    public string? tip;
    public List<string> icon = [];
}

/// <summary>Limited-time activities: when their entry is shown and when they run, their goals, costs and ranking awards.</summary>
public sealed class SpecialActivityConfig : ConfigBase
{
    public OrderedDictionary<uint, SpecialActivityData> SpecialActivityDatas = [];
    /// <summary>
    /// Rows stay in reading order, repeated ids included. To get the goals of one activity, filter
    /// on activity_id; the same holds for the next two lists.
    /// </summary>
    public List<SpecialActivityGoalData> SpecialActivityGoalDatas = [];
    public List<SpecialActivityConsumeData> SpecialActivityConsumeDatas = [];
    public List<SpecialActivityRankData> SpecialActivityRankDatas = [];

    public SpecialActivityConfig()
    {
        RegisterTable("SpecialActivity", ReadActivity, TableOptions.MayBeEmpty);
        RegisterTable("SpecialActivityGoal", ReadGoal, TableOptions.MayBeEmpty);
        RegisterTable("SpecialActivityConsume", ReadConsume, TableOptions.MayBeEmpty);
        RegisterTable("SpecialActivityRank", ReadRank, TableOptions.MayBeEmpty);
    }

    /// <summary>
    /// Row times are long and are narrowed to uint here, which holds seconds since 1970 up to the
    /// year 2106.
    /// </summary>
    void ReadActivity(TableRow row) => SpecialActivityDatas.AddOrReport(row.Strict.UInt("id"), new()
    {
        id = row.Strict.UInt("id"),
        start_show = (uint)row.Time("start_show"),
        end_show = (uint)row.Time("end_show"),
        start_time = (uint)row.Time("start_time"),
        end_time = (uint)row.Time("end_time"),
        level = row.Strict.UInt("level"),
        show_type = row.Strict.UInt("show_type"),
        enter_icon = Pair(row, "enter_icon"),
        enter_name = row.TextOrNull("enter_name"),
        background = Pair(row, "background"),
        rank_icon = Pair(row, "rank_icon"),
        name = row.TextOrNull("name"),
        title = row.TextOrNull("title"),
        desc = row.TextOrNull("desc"),
        default_bg = Pair(row, "default_bg"),
        default_icon = Pair(row, "default_icon"),
    });

    void ReadGoal(TableRow row) => SpecialActivityGoalDatas.Add(new()
    {
        id = row.Strict.UInt("id"),
        activity_id = row.Strict.UInt("activity_id"),
        point = row.Strict.UInt("point"),
        award_pack = row.Strict.UInt("award_pack"),
        tip = row.TextOrNull("tip"),
        icon = Pair(row, "icon"),
        righticon = Pair(row, "righticon"),
        effect = row.TextOrNull("effect"),
    });

    void ReadConsume(TableRow row)
    {
        var consume = new SpecialActivityConsumeData { id = row.Strict.UInt("id"), activity_id = row.Strict.UInt("activity_id") };
        // Pair serves here for its count and its log entry; the numbers are parsed from the cell's
        // text again. The guard keeps a cell without parts away from UIntPair.
        if (Pair(row, "goods").Count > 0)
            (consume.goods, consume.goods_num) = TableCells.UIntPair(row.Text("goods"));
        SpecialActivityConsumeDatas.Add(consume);
    }

    void ReadRank(TableRow row) => SpecialActivityRankDatas.Add(new()
    {
        id = row.Strict.UInt("id"),
        activity_id = row.Strict.UInt("activity_id"),
        rank = row.Strict.UInt("rank"),
        award_pack = row.Strict.UInt("award_pack"),
        tip = row.TextOrNull("tip"),
        icon = Pair(row, "icon"),
    });

    /// <summary>Another number of parts than two is logged, and kept all the same.</summary>
    static List<string> Pair(TableRow row, string title)
    {
        // "atlas:sprite" gives two parts and passes quietly; "a:b:c" gives three, is logged with
        // its row and is returned whole.
        var parts = row.List(title, ':');
        // Has keeps a cell that the row doesn't have out of the log, so leaving a picture out is
        // allowed.
        if (row.Has(title) && parts.Length != 2)
            Log.Error($"{row.Line - 1} Row {title} field error: {row.Text(title)}");
        return [.. parts];
    }

    /// <summary>
    /// An unknown id is logged and gives null, which the two checks below turn into false.
    /// </summary>
    public SpecialActivityData? GetSpecialActivityDataByID(uint id) => SpecialActivityDatas.Find(id, "SpecialActivityDatas Error : {0}");

    /// <summary>
    /// False means either outside the display window or an unknown id; only the latter is logged.
    /// </summary>
    public bool CheckSpecialActivityShow(uint id) => GetSpecialActivityDataByID(id) is { } activity && IsShown(activity);

    /// <summary>
    /// Looks at the running window alone, so an activity can count as started while its entry is
    /// hidden, and the other way round.
    /// </summary>
    public bool CheckSpecialActivityStart(uint id) => GetSpecialActivityDataByID(id) is { } activity && IsBetween(activity.start_time, activity.end_time);

    /// <summary>The id of the first activity that is shown now, or 0.</summary>
    public uint CheckSpecialActivityData() => SpecialActivityDatas.Values.FirstOrDefault(IsShown)?.id ?? 0;

    /// <summary>
    /// Shared by the check of a single id and the search for the first shown activity, so that both
    /// use the same window.
    /// </summary>
    static bool IsShown(SpecialActivityData activity) => IsBetween(activity.start_show, activity.end_show);

    /// <summary>
    /// Both ends are excluded: with a start of 100 and an end of 200, the window is open from 101
    /// to 199. An end of 0 therefore means never open, not open without limit.
    /// </summary>
    static bool IsBetween(long start, long end) => start < GameSystem.mTime && GameSystem.mTime < end;
}
