namespace Courtlark.Client;

/// <summary>A row of EnergyChallengeRank: the award for a band of places in the energy challenge.</summary>
public struct EnergyChallengeRankData
{
    public int Id;

    /// <summary>The last place that the band covers.</summary>
    public int RankId;
    public int AwardId;
    public string? Desc;
    public string? RewardAtlas;
    public string? RewardSprite;
}

/// <summary>The awards of the energy challenge, in bands of places.</summary>
public sealed class EnergyChallengeRankConfig : ConfigBase
{
    readonly SortedDictionary<int, EnergyChallengeRankData> bands = [];

    public EnergyChallengeRankConfig() => RegisterTable("EnergyChallengeRank", Read, EnergyChallengeConfig.OPTIONS);

    void Read(TableRow row)
    {
        var band = new EnergyChallengeRankData
        {
            Id = row.Int("id"),
            RankId = row.Int("rank"),
            AwardId = row.Int("award_pack"),
            Desc = row.TextOrNull("tip"),
        };
        (band.RewardAtlas, band.RewardSprite) = row.Halves("icon", '@');
        bands.TryAdd(band.Id, band);
    }

    public EnergyChallengeRankData? GetEnergyChallengeRankData(int ranking) =>
        bands.Values.FirstOrDefault(band => band.RankId >= ranking) is { Id: not 0 } found ? found : null;
}
