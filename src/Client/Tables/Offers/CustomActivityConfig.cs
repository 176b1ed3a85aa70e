/*
 * Loads the five tables behind custom activities: the activities, the votes with their options,
 * and the lotteries with their prizes. The constructor registers one reader per table, all with
 * the same option, and each reader files its row in a dictionary under the row's id. The first row
 * of an id stays. The dictionaries are not linked to each other; rows refer to others only by
 * number, and the callers that get the dictionaries do the joining.
 */
namespace Courtlark.Client;

/// <summary>A row of CustomActivity: an activity, its time and its pictures.</summary>
public sealed class CustomActivityData
{
    public uint ID;
    public string? title;
    public long startTime;
    public long endTime;
    public string? bg_player;
    public string? background;
    public string? icon_name;
    public string? icon;
    public string? activity_desc;
    public string? sub_script;
    public string? sub_link;
    public uint limit_level;
}

/// <summary>A row of CustomActivityVote: a vote, and what it costs.</summary>
public sealed class CustomActivityVoteData
{
    public uint ID;
    public long startTime;
    public long endTime;
    public uint day_vote_times;
    public uint consume_id;
    /// <summary>
    /// Kept as text although consume_id is a number, so a caller that wants to calculate with the
    /// cost must parse it first. The lottery rows do the same.
    /// </summary>
    public string? consume_count;
}

/// <summary>A row of CustomActivityVoteContent: an option to vote for.</summary>
public sealed class CustomActivityVoteContentData
{
    public uint ID;
    public string? name;
    public string? goods_info;
    public string? text_des;
}

/// <summary>A row of CustomActivityLottery: a lottery, and what it costs.</summary>
public sealed class CustomActivityLotteryData
{
    public uint ID;
    public long startTime;
    public long endTime;
    public string? corona_icon;
    public string? button_desc;
    public uint consume_id;
    public string? consume_count;
}

/// <summary>A row of CustomActivityLotteryRandom: a prize of a lottery.</summary>
public sealed class CustomActivityLotteryRandomData
{
    public uint ID;
    public string? name;
    public uint goods_id;
    /// <summary>
    /// Many prizes can share one activity_id, since the dictionary is keyed by the prize's own id.
    /// To collect the prizes of one activity, go through all rows and compare this field.
    /// </summary>
    public uint activity_id;
    public uint goods_num;
    /// <summary>
    /// The only column of these tables that is read as a Number; the other numeric ones are whole
    /// and unsigned.
    /// </summary>
    public Number random_value;
    public uint random_times;
    public uint limit_mode;
    public uint limit_num;
    public uint must_time;
    public uint must_mode;
}

/// <summary>Activities that scripts put together from votes and lotteries.</summary>
public sealed class CustomActivityConfig : ConfigBase
{
    /// <summary>
    /// The ids of the five dictionaries are independent: id 1 may stand in each of them and mean a
    /// different thing.
    /// </summary>
    public OrderedDictionary<uint, CustomActivityData> CustomActivityDic = [];
    public OrderedDictionary<uint, CustomActivityVoteData> CustomActivityVoteDic = [];
    public OrderedDictionary<uint, CustomActivityVoteContentData> CustomActivityVoteContentDic = [];
    public OrderedDictionary<uint, CustomActivityLotteryData> CustomActivityLotteryDic = [];
    public OrderedDictionary<uint, CustomActivityLotteryRandomData> CustomActivityLotteryRandomDic = [];

    /// <summary>
    /// Each table name must stay paired with its own reader, because the readers ask for columns by
    /// title and fill different dictionaries.
    /// </summary>
    public CustomActivityConfig()
    {
        RegisterTable("CustomActivity", ReadActivity, TableOptions.NoSurplusCells);
        RegisterTable("CustomActivityVote", ReadVote, TableOptions.NoSurplusCells);
        RegisterTable("CustomActivityVoteContent", ReadOption, TableOptions.NoSurplusCells);
        RegisterTable("CustomActivityLottery", ReadLottery, TableOptions.NoSurplusCells);
        RegisterTable("CustomActivityLotteryRandom", ReadPrize, TableOptions.NoSurplusCells);
    }

    /// <summary>
    /// The times are read through row.Strict and the other columns through the row itself, so keep
    /// that difference when adding a column. The new object is built before TryAdd looks at the
    /// key, so the columns of a repeated id are read as well, and only then is the row dropped.
    /// </summary>
    void ReadActivity(TableRow row) => CustomActivityDic.TryAdd(row.UInt("id"), new()
    {
        ID = row.UInt("id"),
        title = row.TextOrNull("title"),
        startTime = row.Strict.Time("show_start"),
        endTime = row.Strict.Time("show_end"),
        bg_player = row.TextOrNull("bg_player"),
        background = row.TextOrNull("background"),
        icon_name = row.TextOrNull("icon_name"),
        icon = row.TextOrNull("icon"),
        activity_desc = row.TextOrNull("activity_desc"),
        sub_script = row.TextOrNull("sub_script"),
        sub_link = row.TextOrNull("sub_link"),
        limit_level = row.UInt("limit_level"),
    });

    /// <summary>
    /// The vote has a start and an end of its own, read from start_time and end_time, apart from
    /// the show_start and show_end of an activity. Nothing here compares the two spans.
    /// </summary>
    void ReadVote(TableRow row) => CustomActivityVoteDic.TryAdd(row.UInt("id"), new()
    {
        ID = row.UInt("id"),
        startTime = row.Strict.Time("start_time"),
        endTime = row.Strict.Time("end_time"),
        day_vote_times = row.UInt("day_vote_times"),
        consume_id = row.UInt("consume_id"),
        consume_count = row.TextOrNull("consume_count"),
    });

    /// <summary>
    /// The goods column stays unsplit in goods_info, and the row holds no number of a vote, so this
    /// table alone does not tell which vote an option belongs to.
    /// </summary>
    void ReadOption(TableRow row) => CustomActivityVoteContentDic.TryAdd(row.UInt("id"), new()
    {
        ID = row.UInt("id"),
        name = row.TextOrNull("name"),
        goods_info = row.TextOrNull("goods"),
        text_des = row.TextOrNull("text"),
    });

    void ReadLottery(TableRow row) => CustomActivityLotteryDic.TryAdd(row.UInt("id"), new()
    {
        ID = row.UInt("id"),
        startTime = row.Strict.Time("start_time"),
        endTime = row.Strict.Time("end_time"),
        corona_icon = row.TextOrNull("corona_icon"),
        button_desc = row.TextOrNull("button_desc"),
        consume_id = row.UInt("consume_id"),
        consume_count = row.TextOrNull("consume_count"),
    });

    /// <summary>
    /// The limits and the random value are only stored. No draw happens here, and the prizes keep
    /// the order in which they were read.
    /// </summary>
    void ReadPrize(TableRow row) => CustomActivityLotteryRandomDic.TryAdd(row.UInt("id"), new()
    {
        ID = row.UInt("id"),
        name = row.TextOrNull("name"),
        goods_id = row.UInt("goods_id"),
        activity_id = row.UInt("activity_id"),
        goods_num = row.UInt("goods_num"),
        random_value = row.Number("random_value"),
        random_times = row.UInt("random_times"),
        limit_mode = row.UInt("limit_mode"),
        limit_num = row.UInt("limit_num"),
        must_time = row.UInt("must_time"),
        must_mode = row.UInt("must_mode"),
    });

    /// <summary>
    /// These getters return the live dictionaries, not copies, and do not call CheckState. A caller
    /// sees whatever rows have been read by then and should not add or remove any.
    /// </summary>
    public OrderedDictionary<uint, CustomActivityData> GetCustomActivityConfig() => CustomActivityDic;
    public OrderedDictionary<uint, CustomActivityVoteData> GetCustomActivityVoteDataConfig() => CustomActivityVoteDic;
    public OrderedDictionary<uint, CustomActivityVoteContentData> GetCustomActivityVoteContentDataConfig() => CustomActivityVoteContentDic;
    public OrderedDictionary<uint, CustomActivityLotteryData> GetCustomActivityLotteryDataConfig() => CustomActivityLotteryDic;
    public OrderedDictionary<uint, CustomActivityLotteryRandomData> GetCustomActivityLotteryRandomDataConfig() => CustomActivityLotteryRandomDic;
}
