namespace Courtlark.Client;

/// <summary>A row of SuperLeague: a season of the super league.</summary>
public sealed class SuperLeagueData
{
    public uint id;
    public string? name;

    /// <summary>Unix seconds: the season, and its preliminary round.</summary>
    public long start_time, end_time, pre_start_time, pre_end_time;

    /// <summary>The scores of the first three places.</summary>
    public uint win_1, win_2, win_3;
    public string? showTime;
    public string? icon;
    public string? enterName;
}

/// <summary>The seasons of the super league, in which troops compete.</summary>
public sealed class SuperLeagueConfig : ConfigBase
{
    public OrderedDictionary<uint, SuperLeagueData> DataDic = [];

    public SuperLeagueConfig() => RegisterTable("SuperLeague", row => DataDic.Add(row.UInt("id"), new()
    {
        id = row.UInt("id"),
        name = row.TextOrNull("name"),
        start_time = row.Strict.Time("start_time"),
        end_time = row.Strict.Time("end_time"),
        pre_start_time = row.Strict.Time("pre_start_time"),
        pre_end_time = row.Strict.Time("pre_end_time"),
        win_1 = row.UInt("winer_integral"),
        win_2 = row.UInt("winer2_integral"),
        win_3 = row.UInt("winer3_integral"),
        showTime = row.TextOrNull("show_time"),
        icon = row.TextOrNull("enter_icon"),
    }), TableOptions.LineFeeds | TableOptions.MayBeEmpty);

    public SuperLeagueData? GetDataById(uint id) => DataDic.GetValueOrDefault(id);

    /// <summary>The season that runs at that time; both its ends are included.</summary>
    public SuperLeagueData? GetIdByCurrentTime(long cur_time) => DataDic.Values.FirstOrDefault(season => season.start_time <= cur_time && cur_time <= season.end_time);

    /// <inheritdoc cref="TableCell.Time"/>
    public long parseTime(string stime) => TableCell.Time(stime);
}
