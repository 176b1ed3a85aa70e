namespace Courtlark.Match;

/// <summary>The half court as a grid of sectors around the basket, by which computer players spread out.</summary>
public class RoadPathManager
{
    public class Sector
    {
        public Vector2 distance;
        public Vector2 distance1;
        public Vector2 range;
        public Vector2 center;
        public readonly List<Player> holders = [];
        public int idx;
        public bool nonArc;
    }

    /// <summary>A block of sectors: <c>range</c> counts columns and rows, <c>start</c> is its first column and row.</summary>
    public struct SectorArea
    {
        public Vector2 range;
        public Vector2 start;
    }

    public Number m_angle { get; set; }
    public int m_angleNum => m_AngleList.Count;
    public List<Number> m_DistanceList { get; } = [];
    public List<Number> m_AngleList { get; } = [];
    public List<Sector> m_Sectors { get; } = [];
    public List<int> m_takenSectors { get; } = [];
    public Dictionary<string, Sector> m_drawSectors { get; } = [];

    public void BuildSectors(Vector3 rim, Number angle3pt, int nonArcNum, int arcNum, Number range, Number sectorDistance, GameMatch match) { }
    public int CalcSectorIdx(Vector3 pos) => -1;
    public void Update(PlayerManager players) { }
    public bool InSectors(SectorArea area, Player player) => false;
    public Sector? Bounce(Player player, Sector collideSector, SectorArea area, Vector3 shootTarget, Random random) => null;
    public void AddDrawSector(string name, Sector sector) { }
}
