namespace Courtlark.Client;

/// <summary>The season's awards of a band of championship rankings.</summary>
public sealed class CorpChampionSeasonAwardsInfo
{
    /// <summary>The band's last ranking.</summary>
    public uint end_rank;
    public uint awardpark_id;
    public uint mail_id;
    public string? champion_btn;
}
