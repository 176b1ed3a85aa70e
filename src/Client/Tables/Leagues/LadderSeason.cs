/*
 * Keeps a season's first and last day as separate date numbers.
 */
namespace Courtlark.Client;

public sealed class LadderSeason
{
    public uint season;
    public uint startYear, startMonth, startDay;
    public uint endYear, endMonth, endDay;
}
