namespace Courtlark.Client;

/// <summary>The weekly awards of a band of rankings.</summary>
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
