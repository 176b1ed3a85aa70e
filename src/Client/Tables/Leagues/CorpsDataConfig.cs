using vesk.proto.config;

namespace Courtlark.Client;

/// <summary>A row of CorpsLevel: a level of a club.</summary>
public sealed class CorpsLevelInfo
{
    public uint level;
    public uint exp;

    /// <summary>The level's bonus as it is shown.</summary>
    public string? adds;
}

/// <summary>What a club's members get for signing in: goods and how many.</summary>
public sealed class CorpsSignInfo
{
    public uint id;
    public uint num;
}

/// <summary>
/// A row of CorpsDaily: the daily award of a club's members, by the number of members who played together: how much a win and a loss give.
/// </summary>
public sealed class CorpsDailyInfo
{
    public uint award_id;
    public uint one_win, one_lose;
    public uint two_win, two_lose;
    public uint thr_win, thr_lose;
    public uint week_limit;
    public uint fashion_limits;
}

/// <summary>A row of CorpsActivity: a weekly match between clubs, its time, and what a win and a loss give.</summary>
public sealed class CorpsActivityInfo
{
    public uint id;

    /// <summary>The day of the week.</summary>
    public uint wday;
    public string? start_time;
    public string? end_time;
    public uint awards_id;
    public uint one_win_nums, one_lose_nums;
    public uint two_win_nums, two_lose_nums;
    public uint thr_win_nums, thr_lose_nums;
    public uint week_limits;
}

/// <summary>A row of CorpsRankWeek: the weekly awards for a band of the clubs' ranking.</summary>
public sealed class CorpsRankAwardsInfo
{
    /// <summary>The band's last ranking.</summary>
    public uint end_rank;

    /// <summary>An award pack.</summary>
    public uint awards_id;
    public uint awards_num;
    public uint champion_awards_rank;
    public uint champion_awards_id;
    public uint champion_mail_id;
    public CorpsSignInfo? champion_role, champion_skill, champion_corp, champion_card;
    public string? champion_btn;
}

/// <summary>A row of CorpsChampionSeasonAwards: the season's awards for a band of the clubs' championship.</summary>
public sealed class CorpChampionSeasonAwardsInfo
{
    /// <summary>The band's last ranking.</summary>
    public uint end_rank;
    public uint awardpark_id;
    public uint mail_id;
    public string? champion_btn;
}

/// <summary>Clubs: their levels, sign-in, weekly matches, and the awards of the ranking and the championship.</summary>
public sealed class CorpsDataConfig : ConfigBase
{
    public List<CorpsDailyInfo> CorpsDailyInfos = [];
    public OrderedDictionary<uint, CorpsLevelInfo> CorpsLevelInfos = [];
    public OrderedDictionary<uint, CorpsActivityInfo> CorpsActivityInfos = [];
    public List<CorpsSignInfo> CorpsSignInfos = [];
    public List<CorpsRankAwardsInfo> CorpsRankAwardsInfos = [];
    public List<CorpChampionSeasonAwardsInfo> CorpsChampionSeasonAwardsInfos = [];

    /// <summary>The championship's time; null until the server has sent it.</summary>
    public CorpsChampionGame? corpChampionGameCfg;

    public CorpsChampionGame? CorpChampionGameCfg => corpChampionGameCfg;

    static AwardPackDataConfig AwardPacks => GameSystem.Instance.AwardPackConfigData;

    public CorpsDataConfig()
    {
        RegisterTable("CorpsDaily", ReadDaily);
        RegisterTable("CorpsLevel", row => CorpsLevelInfos.Add(row.UInt("level"),
            new() { level = row.UInt("level"), exp = row.UInt("exp"), adds = row.NonEmptyText("percent") }));
        RegisterTable("CorpsActivity", ReadActivity);
        RegisterTable("CorpsSign", row => CorpsSignInfos.Add(new() { id = row.UInt("award_id"), num = row.UInt("award_num") }));
        RegisterTable("CorpsRankWeek", ReadRankAwards);
        RegisterTable("CorpsChampionSeasonAwards", row => CorpsChampionSeasonAwardsInfos.Add(new()
        {
            end_rank = row.UInt("ranking"),
            awardpark_id = row.UInt("awardpack_id"),
            mail_id = row.UInt("mail_id"),
            champion_btn = row.TextOrNull("icon"),
        }));
    }

    public uint GetDailyLimit() => CorpsDailyInfos.FirstOrDefault()?.week_limit ?? 0;
    public uint GetDailyFashionLimit() => CorpsDailyInfos.FirstOrDefault()?.fashion_limits ?? 0;
    public uint GetCorpsExpByLevel(uint level) => Checked(CorpsLevelInfos).Find(level)?.exp ?? 0;
    public string? GetCopsAddsByLevel(uint level) => Checked(CorpsLevelInfos).Find(level)?.adds;
    public CorpsSignInfo? GetCorpsSignAwards() => CorpsSignInfos.FirstOrDefault();
    public CorpsActivityInfo? GetActiveInfoById(uint id) => CorpsActivityInfos.Find(id).OrError("no CorpsActivityInfo can return in CorpsDataConfig");

    /// <summary>The bands add up: a ranking gets the awards of every band that reaches down to it.</summary>
    public LuaTable GetRankAwardsByRanking(uint ranking) => LuaTool.toLuaTable(CorpsRankAwardsInfos
        .Where(band => band.end_rank >= ranking)
        .SelectMany(band => AwardPacks.GetAwardPackByID(band.awards_id)?.awards ?? [])
        .Select(award => new KeyValueData { id = award.award_id, value = award.award_value })
        .ToList());

    public CorpsRankAwardsInfo? GetChampionshipsRankAwardsInfosByRanking(uint ranking) =>
        CorpsRankAwardsInfos.Find(band => band.champion_awards_rank >= ranking) ?? CorpsRankAwardsInfos.FirstOrDefault();

    public List<AwardConfig>? GetChampionshipsSeasonAwardByRanking(uint ranking) =>
        SeasonBand(ranking) is { } band ? AwardPacks.GetAwardPackDatasByID(band.awardpark_id) : [];

    public string? GetChampionshipsSeasonBtnByRanking(uint ranking) => SeasonBand(ranking) is { } band ? band.champion_btn : "";

    /// <summary>An activity that is known already stays as it is.</summary>
    public void InitCorpsActivityInfo(CorpsActivity activity) => CorpsActivityInfos.TryAdd(activity.id, new()
    {
        id = activity.id,
        wday = activity.wday,
        start_time = activity.start_time,
        end_time = activity.end_time,
        awards_id = activity.award_id,
        one_win_nums = activity.one_win_nums,
        one_lose_nums = activity.one_lose_nums,
        two_win_nums = activity.two_win_nums,
        two_lose_nums = activity.two_lose_nums,
        thr_win_nums = activity.thr_win_nums,
        thr_lose_nums = activity.thr_lose_nums,
        week_limits = activity.week_limits,
    });

    public void InitChampionshipsInfo(CorpsChampionGame? game) => corpChampionGameCfg = game;

    CorpChampionSeasonAwardsInfo? SeasonBand(uint ranking) => CorpsChampionSeasonAwardsInfos.Find(band => band.end_rank >= ranking);

    void ReadDaily(TableRow row) => CorpsDailyInfos.Add(new()
    {
        award_id = row.UInt("award_id"),
        one_win = row.UInt("one_win_nums"),
        one_lose = row.UInt("one_lose_nums"),
        two_win = row.UInt("two_win_nums"),
        two_lose = row.UInt("two_lose_nums"),
        thr_win = row.UInt("thr_win_nums"),
        thr_lose = row.UInt("thr_lose_nums"),
        week_limit = row.UInt("week_limits"),
        fashion_limits = row.UInt("fashion_limits"),
    });

    void ReadActivity(TableRow row) => CorpsActivityInfos.Add(row.UInt("id"), new()
    {
        id = row.UInt("id"),
        wday = row.UInt("wday"),
        start_time = row.TextOrNull("start_time"),
        end_time = row.TextOrNull("end_time"),
        awards_id = row.UInt("award_id"),
        one_win_nums = row.UInt("one_win_nums"),
        one_lose_nums = row.UInt("one_lose_nums"),
        two_win_nums = row.UInt("two_win_nums"),
        two_lose_nums = row.UInt("two_lose_nums"),
        thr_win_nums = row.UInt("thr_win_nums"),
        thr_lose_nums = row.UInt("thr_lose_nums"),
        week_limits = row.UInt("week_limits"),
    });

    void ReadRankAwards(TableRow row)
    {
        CorpsSignInfo? Shown(string title) => row.List(title, ',') is [var count, var id] ? new() { num = row.ToUInt(count), id = row.ToUInt(id) } : null;

        CorpsRankAwardsInfos.Add(new()
        {
            end_rank = row.UInt("rank"),
            awards_id = row.UInt("award_id"),
            awards_num = row.UInt("award_num"),
            champion_awards_rank = row.UInt("champion_ranking"),
            champion_awards_id = row.UInt("champion_week_award_id"),
            champion_mail_id = row.UInt("mail_id"),
            champion_role = Shown("show_value"),
            champion_skill = Shown("show_value2"),
            champion_corp = Shown("show_value3"),
            champion_card = Shown("show_value4"),
            champion_btn = row.TextOrNull("show_value5"),
        });
    }
}
