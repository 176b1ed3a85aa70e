namespace Courtlark.Client;

/// <summary>How many wins and how many matches earn the championship box, and the award ids of each.</summary>
public sealed class ChampionshipsMsg
{
    public uint winAwardCount;
    public List<uint>? winAward;
    public uint raceAwardCount;
    public List<uint>? raceAward;
}
