namespace Courtlark.Client;

/// <summary>A weekly club match: its time, and what a win and a loss give.</summary>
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
