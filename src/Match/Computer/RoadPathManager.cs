namespace Courtlark.Match;

/// <summary>
/// The half court as a grid of sectors around the basket, by which computer players spread out. Columns are angles from
/// +x over the court to -x, rows are distances. At both sides lie straight columns, measured along the baseline.
/// </summary>
public class RoadPathManager
{
    public class Sector
    {
        /// <summary>Inner and outer distance along the edge where the column starts.</summary>
        public Vector2 distance;

        /// <summary>The same along the edge where it ends.</summary>
        public Vector2 distance1;

        /// <summary>Start and end angle of the column, in degrees.</summary>
        public Vector2 range;
        public Vector2 center;
        public readonly List<Player> holders = new(Player.MAX_COUNT);
        public int idx;
        public bool nonArc;
    }

    /// <summary>A block of sectors: <c>range</c> counts columns and rows, <c>start</c> is its first column and row.</summary>
    public struct SectorArea
    {
        public Vector2 range;
        public Vector2 start;
    }

    Number m_angleNonArc;
    Number m_angleNorArcTotal;
    Number m_range;
    Number m_sectorDistance;
    Number m_sectorDistanceNonArc;
    Number m_totalDistanceNonArc;
    int m_nonArcNum;
    Vector3 m_rim;

    /// <summary>Degrees of a column between the straight ones.</summary>
    public Number m_angle { get; set; }
    public int m_angleNum => m_AngleList.Count;
    public List<Number> m_DistanceList { get; } = [];
    public List<Number> m_AngleList { get; } = [];

    /// <summary>Row by row.</summary>
    public List<Sector> m_Sectors { get; } = [];

    /// <summary>Where somebody stands in this step, in the order in which the players took the places.</summary>
    public List<int> m_takenSectors { get; } = new(64);

    /// <summary>Named sectors, for a look at what the computer players are up to.</summary>
    public Dictionary<string, Sector> m_drawSectors { get; } = new(16);

    public void BuildSectors(Vector3 rim, Number angle3pt, int nonArcNum, int arcNum, Number range, Number sectorDistance, GameMatch match)
    {
        m_rim = new(rim.x, 0, rim.z);
        m_angle = angle3pt / arcNum;
        m_range = range;
        m_sectorDistance = sectorDistance;
        m_angleNonArc = (Math.HALF_CIRCLE - angle3pt) / (2 * nonArcNum);
        m_nonArcNum = nonArcNum;
        m_angleNorArcTotal = m_angleNonArc * nonArcNum;
        m_sectorDistanceNonArc = m_sectorDistance * Math.Cos(Math.Deg2Rad(m_angleNorArcTotal));

        m_Sectors.Clear();
        m_takenSectors.Clear();
        m_DistanceList.Clear();
        m_AngleList.Clear();
        m_drawSectors.Clear();

        var rows = (m_range / m_sectorDistance).round;
        for (var row = 0; row < rows; row++)
            m_DistanceList.Add(row * m_sectorDistance);
        for (var i = 0; i < nonArcNum; i++)
            m_AngleList.Add(i * m_angleNonArc);
        for (var i = 0; i < arcNum; i++)
            m_AngleList.Add(nonArcNum * m_angleNonArc + i * m_angle);
        for (var i = nonArcNum; i < 2 * nonArcNum; i++)
            m_AngleList.Add(i * m_angleNonArc + arcNum * m_angle);

        for (var row = 0; row < rows; row++)
            for (var column = 0; column < m_angleNum; column++)
                m_Sectors.Add(BuildSector(row, column));
        m_totalDistanceNonArc = m_sectorDistanceNonArc * rows;
        Player.BuildFavorSectors(match);
    }

    Sector BuildSector(int row, int column)
    {
        var sector = new Sector { idx = row * m_angleNum + column, nonArc = column < 2 || column >= m_angleNum - 2 };
        var mirrored = m_angleNum - 1 - column;
        if (column < m_nonArcNum)
        {
            sector.distance = Depth(StraightDepth(column));
            sector.distance1 = Depth(StraightDepth(column + 1));
            sector.range = new(column * m_angleNonArc, (column + 1) * m_angleNonArc);
        }
        else if (mirrored < m_nonArcNum)
        {
            sector.distance = Depth(StraightDepth(mirrored + 1));
            sector.distance1 = Depth(StraightDepth(mirrored));
            sector.range = new(Math.HALF_CIRCLE - (mirrored + 1) * m_angleNonArc, Math.HALF_CIRCLE - mirrored * m_angleNonArc);
        }
        else
        {
            var arc = column - m_nonArcNum;
            sector.distance = sector.distance1 = Depth(m_sectorDistance);
            sector.range = new(arc * m_angle + m_angleNorArcTotal, (arc + 1) * m_angle + m_angleNorArcTotal);
        }

        var middle = Quaternion.AngleAxis((sector.range.x + sector.range.y) * Number.half, Vector3.up) * Vector3.right;
        var distances = sector.distance.x + sector.distance.y + sector.distance1.x + sector.distance1.y;
        sector.center = (m_rim + middle * distances * new Number(0, 250)).xz;
        return sector;

        Vector2 Depth(Number depth) => new(row * depth, (row + 1) * depth);
        Number StraightDepth(int edge) => m_sectorDistanceNonArc / Math.Cos(Math.Deg2Rad(edge * m_angleNonArc));
    }

    /// <summary>-1 outside the grid.</summary>
    public int CalcSectorIdx(Vector3 pos)
    {
        var offset = pos - m_rim;
        offset.y = Number.zero;
        if (offset == Vector3.zero)
            return -1;
        var distance = offset.magnitude;
        var angle = Vector3.FromToAngle(Vector3.right, offset / distance);
        if (angle <= Number.zero || angle >= Math.HALF_CIRCLE)
            return -1;

        int column, row;
        if (angle <= m_angleNorArcTotal || angle >= Math.HALF_CIRCLE - m_angleNorArcTotal)
        {
            if (Math.Abs(pos.x) >= m_totalDistanceNonArc)
                return -1;
            var isNear = angle <= m_angleNorArcTotal;
            row = ((isNear ? pos.x : -pos.x) / m_sectorDistanceNonArc).floor;
            column = isNear
                ? (angle / m_angleNonArc).floor
                : m_angleNum - 1 - ((Math.HALF_CIRCLE - angle) / m_angleNonArc).floor;
        }
        else
        {
            if (distance >= m_range)
                return -1;
            row = (distance / m_sectorDistance).floor;
            column = ((angle - m_angleNorArcTotal) / m_angle).floor + m_nonArcNum;
        }

        var index = column + row * m_angleNum;
        if ((uint)index < (uint)m_Sectors.Count)
            return index;
        Debug.AssertFormat(false, "CalcSectorIdx, error index: {0} pos:{1}", index, pos);
        return -1;
    }

    /// <summary>Notes who stands where, and tells those who share a place. An attacker also takes the places around his own.</summary>
    public void Update(PlayerManager players)
    {
        if (m_Sectors.Count == 0)
            return;
        foreach (var taken in m_takenSectors)
            m_Sectors[taken].holders.Clear();
        m_takenSectors.Clear();

        foreach (var player in players)
        {
            var index = player.roadPathSectorIdx = CalcSectorIdx(player.position);
            if (index == -1)
                continue;
            if (player.m_team.m_role == GameMatch.MatchRole.eOffense)
                TakeAround(index, player);
            else
                Take(index, player);
        }

        foreach (var taken in m_takenSectors)
        {
            var sector = m_Sectors[taken];
            if (sector.holders.Count < 2)
                continue;
            foreach (var holder in sector.holders)
                if (holder.m_aiMgr is { m_enable: true } system)
                    system.OnSectorCollided(sector);
        }
    }

    void TakeAround(int index, Player player)
    {
        foreach (var offset in player.m_takenSectorRanges)
        {
            var column = index % m_angleNum + (int)offset.x;
            var row = index / m_angleNum + (int)offset.y;
            if (column >= 0 && column < m_angleNum && row >= 0 && row < m_DistanceList.Count)
                Take(column + row * m_angleNum, player);
        }
    }

    void Take(int index, Player player)
    {
        var holders = m_Sectors[index].holders;
        if (holders.Count == 0)
            m_takenSectors.Add(index);
        holders.Add(player);
    }

    public bool InSectors(SectorArea area, Player player)
    {
        Number column = player.roadPathSectorIdx % m_angleNum;
        Number row = player.roadPathSectorIdx / m_angleNum;
        return column >= area.start.x && column < area.start.x + area.range.x
            && row >= area.start.y && row < area.start.y + area.range.y;
    }

    /// <summary>Where a player goes who met another one: some columns aside, in any row of the area.</summary>
    public Sector Bounce(Player player, Sector collideSector, SectorArea area, Vector3 shootTarget, Random random)
    {
        var toTarget = MatchUtils.HorizonalNormalized(shootTarget, collideSector.center.x0z);
        var side = (Quaternion.AngleAxis(Math.QTR_CIRCLE, Vector3.up) * toTarget).xz;
        var toSector = (collideSector.center - player.position.xz).normalized;

        var step = random.Range(3, 6);
        if (Vector2.Dot(toSector, side) <= Number.zero)
            step = -step;
        int firstColumn = (int)area.start.x, columns = (int)area.range.x;
        int firstRow = (int)area.start.y, rows = (int)area.range.y;
        var column = Math.Clamp(player.roadPathSectorIdx % m_angleNum + step, firstColumn, firstColumn + columns - 1);
        var row = Math.Clamp(firstRow + random.Range(0, rows), firstRow, firstRow + rows - 1);
        return m_Sectors[column + m_angleNum * row];
    }

    public void AddDrawSector(string name, Sector sector) => m_drawSectors[name] = sector;
}
