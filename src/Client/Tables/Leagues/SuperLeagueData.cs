namespace Courtlark.Client;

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
