namespace Courtlark.Client;

/// <summary>A row of LadderLevel: a band of the ladder's scores.</summary>
public sealed class LadderLevel
{
    public uint level;
    public string? name;

    /// <summary>Both included.</summary>
    public uint score_start, score_end;
    public string? icon;
    public string? iconSmall;
}

/// <summary>A row of LadderReward: what a number of wins on the ladder gives.</summary>
public sealed class LadderReward
{
    public uint win_times;

    /// <summary>Goods and how many.</summary>
    public OrderedDictionary<uint, uint> rewards = [];
    public uint extra_score;
}

/// <summary>A row of LadderSeason: a season of the ladder.</summary>
public sealed class LadderSeason
{
    public uint season;
    public uint startYear, startMonth, startDay;
    public uint endYear, endMonth, endDay;
}

/// <summary>The ladder's score bands and seasons.</summary>
public sealed class LadderConfig : ConfigBase
{
    public OrderedDictionary<uint, LadderLevel> levels = [];
    public OrderedDictionary<uint, LadderSeason> seasons = [];

    /// <summary>By the number of wins. "LadderReward" isn't loaded with the other files; see <see cref="ReadRewards"/>.</summary>
    public OrderedDictionary<uint, LadderReward> rewards = [];

    public LadderConfig()
    {
        RegisterTable("LadderLevel", Read_txt);
        RegisterTable("LadderSeason", ReadSeason_txt);
    }

    public LadderLevel? GetLevelByScore(uint score) => Checked(levels).Values
        .FirstOrDefault(level => level.score_start <= score && score <= level.score_end)
        .OrError("【配置问题】在配置文件[LadderLevel]中没有找到对应条件数据");

    public LadderSeason? GetSeason(uint season) => Checked(seasons).Find(season, "【配置问题】没有找到 season={0}, 配置文件[LadderSeason]");
    public LadderReward? GetReward(uint winTimes) => Checked(rewards).Find(winTimes, "【配置问题】没有找到 winTimes={0}, from 配置文件[LadderReward]");

    internal void ReadRewards(string xml) => TableText.Read("LadderReward", xml, row => rewards.Add(row.UInt("win_times"), new()
    {
        win_times = row.UInt("win_times"),
        rewards = row.Amounts("rewards"),
        extra_score = row.UInt("extra_score"),
    }), TableOptions.Xml);

    void Read_txt(TableRow row) => levels[row.UInt("level")] = new()
    {
        level = row.UInt("level"),
        name = row.TextOrNull("name"),
        score_start = row.UInt("score_start"),
        score_end = row.UInt("score_end"),
        icon = row.TextOrNull("icon"),
        iconSmall = row.TextOrNull("icon_small"),
    };

    void ReadSeason_txt(TableRow row)
    {
        var season = new LadderSeason { season = row.UInt("season") };
        (season.startYear, season.startMonth, season.startDay) = ReadDate(row, "start_time");
        (season.endYear, season.endMonth, season.endDay) = ReadDate(row, "end_time");
        seasons[season.season] = season;
    }

    /// <summary>A time of day after the date is ignored.</summary>
    static (uint Year, uint Month, uint Day) ReadDate(TableRow row, string title) => row.TextOrNull(title)?.Split(' ')[0].Split('-') switch
    {
        null => default,
        [var year, var month, var day, ..] => (row.ToUInt(year), row.ToUInt(month), row.ToUInt(day)),
        _ => throw new FormatException($"\"{row.Text(title)}\" is not a date of the form year-month-day"),
    };
}
