namespace Courtlark.Client;

/// <summary>The daily award of a club's members: how much a win and a loss give, by the number of members who played together.</summary>
public sealed class CorpsDailyInfo
{
    public uint award_id;
    public uint one_win, one_lose;
    public uint two_win, two_lose;
    public uint thr_win, thr_lose;
    public uint week_limit;
    public uint fashion_limits;
}
