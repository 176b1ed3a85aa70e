/*
 * Loads vote activities, their options, prizes and per-channel looks, and hands them out by id or
 * as dictionaries. The constructor ties each table to a reader that builds one object per row.
 * Three dictionaries have one key, while voteExtendDic has two levels, channel and then option, so
 * GetVoteExtend first fetches the channel's dictionary and then the option in it. The readers
 * store through an indexer, so a later row with the same key replaces the earlier one.
 */
namespace Courtlark.Client;

/// <summary>A row of VoteActivity: a vote activity and its times.</summary>
public sealed class VoteActivity
{
    public uint id;
    public string? title;
    /// <summary>
    /// The four times stay as the table's text; code that compares them has to parse them first.
    /// </summary>
    public string? show_start;
    public string? show_end;
    public string? vote_start;
    public string? vote_end;
    public string? corona_icon;
    public string? icon;
    public string? background_icon;
    public string? activity_desc;
    public string? button_desc;
    public uint limit_level;
    public uint lottery_awards;
    public uint day_vote_times;
    public uint lottery_vote_radio;
}

/// <summary>A row of VoteActivityContent: an option to vote for.</summary>
public sealed class VoteActivityContent
{
    public uint op_id;
    public uint goods_id;
    public string? op_name;
    /// <summary>
    /// The one number of an option that can hold a fraction.
    /// </summary>
    public float ranking_coeffi;
    public uint awardpack;
    public uint is_reach;
    public uint ranking_awards;
    public uint user_acc_id;
    public uint mail_id;
    public uint is_exconfg;
    public string? gift_icon;
}

/// <summary>A row of VoteActivityLotteryRandom: a prize that votes can win.</summary>
public sealed class VoteActivityLottery
{
    public uint id;
    public string? name;
    public uint goods_id;
    public uint goods_num;
}

/// <summary>A row of VoteActivityExtendContent: what an option to vote for looks like in one channel.</summary>
public sealed class VoteActivityExtend
{
    /// <summary>
    /// Repeats the outer key of voteExtendDic, as op_id repeats the inner one.
    /// </summary>
    public uint channel;
    public uint plat;
    public string? open_id;
    public string? acc_id;
    public string? name;
    public uint op_id;
    public string? big_image;
    public string? small_image;
    public string? plat_name;
}

/// <summary>Vote activities, their options and the prizes that votes can win.</summary>
public sealed class VoteActivityConfig : ConfigBase
{
    /// <summary>
    /// Shared by the four tables, so a change here alters how each of them is read.
    /// </summary>
    const TableOptions OPTIONS = TableOptions.EmptyLines | TableOptions.NoSurplusCells | TableOptions.MayBeEmpty;

    public OrderedDictionary<uint, VoteActivity> voteActivityDic = [];
    public OrderedDictionary<uint, VoteActivityContent> voteContentDic = [];
    public OrderedDictionary<uint, VoteActivityLottery> voteLotteryDic = [];

    /// <summary>By channel, then by option.</summary>
    public OrderedDictionary<uint, OrderedDictionary<uint, VoteActivityExtend>> voteExtendDic = [];

    public VoteActivityConfig()
    {
        RegisterTable("VoteActivity", ReadActivity, OPTIONS);
        RegisterTable("VoteActivityContent", ReadOption, OPTIONS);
        RegisterTable("VoteActivityLotteryRandom", ReadPrize, OPTIONS);
        RegisterTable("VoteActivityExtendContent", ReadExtend, OPTIONS);
    }

    /// <summary>
    /// A repeated id swaps in the later row but keeps the earlier row's position, which matters to
    /// callers that enumerate GetVoteActivityDic.
    /// </summary>
    void ReadActivity(TableRow row) => voteActivityDic[row.UInt("id")] = new()
    {
        id = row.UInt("id"),
        title = row.TextOrNull("title"),
        show_start = row.TextOrNull("show_start"),
        show_end = row.TextOrNull("show_end"),
        vote_start = row.TextOrNull("vote_start"),
        vote_end = row.TextOrNull("vote_end"),
        corona_icon = row.TextOrNull("corona_icon"),
        icon = row.TextOrNull("icon"),
        background_icon = row.TextOrNull("background_icon"),
        activity_desc = row.TextOrNull("activity_desc"),
        button_desc = row.TextOrNull("button_desc"),
        limit_level = row.UInt("limit_level"),
        lottery_awards = row.UInt("lottery_awards"),
        day_vote_times = row.UInt("day_vote_times"),
        lottery_vote_radio = row.UInt("lottery_vote_radio"),
    };

    void ReadOption(TableRow row) => voteContentDic[row.UInt("op_id")] = new()
    {
        op_id = row.UInt("op_id"),
        goods_id = row.UInt("goods_id"),
        op_name = row.TextOrNull("op_name"),
        ranking_coeffi = row.Float("ranking_coeffi"),
        awardpack = row.UInt("awardpack"),
        is_reach = row.UInt("is_reach"),
        ranking_awards = row.UInt("ranking_awards"),
        user_acc_id = row.UInt("user_acc_id"),
        mail_id = row.UInt("mail_id"),
        is_exconfg = row.UInt("is_exconfg"),
        gift_icon = row.TextOrNull("gift_icon"),
    };

    void ReadPrize(TableRow row) => voteLotteryDic[row.UInt("id")] = new()
    {
        id = row.UInt("id"),
        name = row.TextOrNull("name"),
        goods_id = row.UInt("goods_id"),
        goods_num = row.UInt("goods_num"),
    };

    void ReadExtend(TableRow row)
    {
        // For a plat of 0 the row is replaced by row.Before("plat"), and this must come first: the
        // keys and the fields below are then read from the replacement and not from the full row.
        if (row.UInt("plat") == 0)
            row = row.Before("plat");
        // GetOrAdd gives the channel's inner dictionary, new for its first row. The key leaves
        // plat out: two rows for channel 1 and option 7 with plats 1 and 2 leave only the later
        // one.
        voteExtendDic.GetOrAdd(row.UInt("channel"))[row.UInt("op_id")] = new()
        {
            channel = row.UInt("channel"),
            plat = row.UInt("plat"),
            open_id = row.TextOrNull("open_id"),
            acc_id = row.TextOrNull("acc_id"),
            name = row.TextOrNull("name"),
            op_id = row.UInt("op_id"),
            big_image = row.TextOrNull("big_image"),
            small_image = row.TextOrNull("small_image"),
            plat_name = row.TextOrNull("plat_name"),
        };
    }

    /// <summary>
    /// A missing id gives null, as in the three lookups below.
    /// </summary>
    public VoteActivity? GetVoteActivity(uint id) => voteActivityDic.Find(id);
    public VoteActivityContent? GetVoteContent(uint op_id) => voteContentDic.Find(op_id);
    public VoteActivityLottery? GetVoteLottery(uint id) => voteLotteryDic.Find(id);
    public VoteActivityExtend? GetVoteExtend(uint channel, uint op_id) => GetVoteExtendDic(channel)?.Find(op_id);

    /// <summary>
    /// This getter and the ones below return the stored dictionaries themselves, so what a caller
    /// adds or removes changes the config for other callers too.
    /// </summary>
    public OrderedDictionary<uint, VoteActivity> GetVoteActivityDic() => voteActivityDic;
    public OrderedDictionary<uint, VoteActivityContent> GetVoteContentDic() => voteContentDic;
    public OrderedDictionary<uint, VoteActivityLottery> GetVoteLotteryDic() => voteLotteryDic;
    /// <summary>
    /// Null when no row named the channel, which GetVoteExtend passes on as null.
    /// </summary>
    public OrderedDictionary<uint, VoteActivityExtend>? GetVoteExtendDic(uint channel) => voteExtendDic.Find(channel);
}
