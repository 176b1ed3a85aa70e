namespace Courtlark.Match;

public partial class Player
{
    /// <summary>Where the computer players like to stand, by court position, on the sector grid.</summary>
    public static readonly PerMatch<Dictionary<PositionType, RoadPathManager.SectorArea>?> positionFavorSectors = new(null);

    public static readonly PerMatch<Dictionary<PositionType, RoadPathManager.SectorArea>?> positionBounceSectors = new(null);

    public RoadPathManager.SectorArea m_favorSectors => default!;

    public RoadPathManager.SectorArea m_bounceSectors => default!;

    public void UpdatePlayerMVPScore(Player sender)
    {
    }

    public void UpdateTopBattleDesc(Number curNum)
    {
    }

    public void UpdateCheckDeformation(Player player, Number times)
    {
    }

    public static void BuildFavorSectors(GameMatch match)
    {
    }
}
