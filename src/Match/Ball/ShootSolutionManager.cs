using System.Xml;

namespace Courtlark.Match;

/// <summary>How high a miss flies.</summary>
public enum ReboundType
{
    high = 0,
    middle = 1,
    low = 2,
}

/// <summary>A range of heights or shares among the recorded flights. Both bounds belong to it.</summary>
public struct RangeValue
{
    public Number min;
    public Number max;

    public readonly bool Contains(Number value) => min <= value && value <= max;
}

/// <summary>Everything read from the solution files.</summary>
public class ShootSolutionData
{
    /// <summary>Upper bounds of the rings around the basket, metres, ascending.</summary>
    public List<Number> distanceList = [];

    /// <summary>Upper bounds of the directions, degrees, ascending.</summary>
    public List<Number> angleList = [];
    public Dictionary<ReboundType, RangeValue> reBoundHByType = [];

    /// <summary>How often a miss from each ring flies high, middle or low.</summary>
    public List<Dictionary<ReboundType, Number>> reBoundHRateBySector = [];
    public Dictionary<int, ShootSolutionManager.ShootSolutionSector> shootSolutionSectors = [];
}

/// <summary>The recorded flights of the ball, by the sector of the court they start in.</summary>
public class ShootSolutionManager : ConfigBase
{
    public const int SECTOR_FILE_COUNT = 36;

    public class ShootSolutionSector(int index)
    {
        public List<ShootSolution> success = [];
        public List<ShootSolution> fail = [];
        public int index { get; } = index;
    }

    /// <summary>Those that fit the shot that is being drawn.</summary>
    [ThreadStatic] static List<ShootSolution>? flights;

    /// <summary>Bounds of the share of made shots that touch nothing.</summary>
    public RangeValue cleanRange;
    public string name = "";
    public ShootSolutionData shootSolutionData = new();
    public List<Number> m_DistanceList = [];
    public List<Number> m_AngleList = [];
    public List<ShootSolutionSector> m_ShootSolutionSectors = [];

    public ShootSolutionManager()
    {
        RegisterFile(name + "shootsolutionset", ReadShootSolution);
        for (var i = 0; i < SECTOR_FILE_COUNT; i++)
        {
            var index = i;
            var file = "shoot_" + i;
            RegisterFile(name + file, (string text) => ReadShootSolutionSector(index, file, text));
        }
    }

    public void ReadShootSolution(string text)
    {
        var document = Utils.LoadXmlConfig("shootsolutionset", text);
        if (!document.HasChildNodes)
            return;
        var data = shootSolutionData;
        cleanRange = ReadRange("root/cleanRate");
        ReadBounds("root/distance_range/distance", data.distanceList);
        ReadBounds("root/angle_range/angle", data.angleList);
        data.reBoundHByType.Clear();
        foreach (var type in Enum.GetValues<ReboundType>())
            data.reBoundHByType.Add(type, ReadRange("root/reBoundH/" + type));
        data.reBoundHRateBySector.Clear();
        foreach (XmlNode rate in document.SelectNodes("root/reboundHRate/rate")!)
            data.reBoundHRateBySector.Add(Enum.GetValues<ReboundType>().ToDictionary(type => type, type => ReadNumber(rate, type.ToString())));

        RangeValue ReadRange(string path) => new() { min = ReadNumber(document, path + "/min"), max = ReadNumber(document, path + "/max") };

        void ReadBounds(string path, List<Number> bounds)
        {
            bounds.Clear();
            foreach (XmlNode bound in document.SelectNodes(path)!)
                bounds.Add(Number.Parse(bound.InnerText));
        }
    }

    public void ReadShootSolutionSector(int index, string filePath, string text)
    {
        var sector = new ShootSolutionSector(index);
        var document = Utils.LoadXmlConfig(filePath, text);
        var accepted = 0;
        Read("root/success", true, sector.success);
        Read("root/fail", false, sector.fail);
        shootSolutionData.shootSolutionSectors[index] = sector;

        void Read(string path, bool success, List<ShootSolution> solutions)
        {
            foreach (XmlNode node in document.SelectNodes(path)!)
            {
                var solution = new ShootSolution(index * 1000 + accepted);
                if (!solution.Create((XmlElement)node, success, false))
                    continue;
                solutions.Add(solution);
                accepted++;
            }
        }
    }

    public bool LoadShootSolutionSet(bool bForEditor)
    {
        m_DistanceList = shootSolutionData.distanceList;
        m_AngleList = shootSolutionData.angleList;
        // Matches may run side by side: the list that another one uses stays as it is.
        var sectors = new List<ShootSolutionSector>();
        for (var i = 0; i < (m_DistanceList.Count + 1) * (m_AngleList.Count + 1); i++)
        {
            // A sector whose file did not load keeps its place, so that the others fly their own solutions.
            if (!shootSolutionData.shootSolutionSectors.TryGetValue(i, out var sector))
            {
                sector = new ShootSolutionSector(i);
                Debug.LogErrorFormat("No shoot solutions for sector {0}: shoot_{0} is missing or broken.", i);
            }
            sectors.Add(sector);
        }
        m_ShootSolutionSectors = sectors;
        return true;
    }

    public int CalcSectorIdx(Vector3 rimCenter, Vector3 pos)
    {
        var direction = rimCenter - pos;
        direction.y = Number.zero;
        var distance = direction.magnitude;
        var angle = Vector3.FromToAngle(direction / distance, Vector3.right);
        if (angle > Math.HALF_CIRCLE)
            angle = Math.CIRCLE - angle;
        var ring = MatchUtils.SectorSearchIndex(m_DistanceList, distance);
        var range = MatchUtils.SectorSearchIndex(m_AngleList, angle);
        return range + ring * (m_AngleList.Count + 1);
    }

    /// <summary>
    /// Draws a flight for a shot from a place, with two draws, also for a made shot, which needs one only. All balls share the
    /// recorded flights: nobody may change one.
    /// </summary>
    public ShootSolution? GetShootSolution(Random random, Vector3 shootTarget, Vector3 pos, bool bSuccess, ShootSolution.Type type, bool bCleanShot)
    {
        var index = CalcSectorIdx(shootTarget, pos);
        if (index < 0 || index >= m_ShootSolutionSectors.Count)
        {
            Debug.LogErrorFormat("Illegal sector index:{0}", index);
            return null;
        }
        var sector = m_ShootSolutionSectors[index];
        var solutions = bSuccess ? sector.success : sector.fail;
        if (solutions.Count == 0)
        {
            Debug.LogError("no solution found.");
            return null;
        }

        var draw = random.value;
        var height = bSuccess ? default : HeightBand(index, draw);
        var candidates = flights ??= [];
        candidates.Clear();
        foreach (var solution in solutions)
            if (solution.m_type == type && (bSuccess || height.Contains(solution.m_fMaxHeight)))
                candidates.Add(solution);
        if (candidates.Count == 0)
        {
            Debug.LogFormat("No corresponding solution of type: {0} sector:{1}", type, index);
            candidates.AddRange(solutions);
        }
        if (bSuccess && type is ShootSolution.Type.Shoot or ShootSolution.Type.Layup)
        {
            var fitting = 0;
            for (var i = 0; i < candidates.Count; i++)
                if (candidates[i].m_bCleanShot == bCleanShot)
                    candidates[fitting++] = candidates[i];
            if (fitting > 0)
                candidates.RemoveRange(fitting, candidates.Count - fitting);
            else
                Debug.LogFormat("No clean shot solution, sector: {0}", index);
        }

        var chosen = candidates[random.Range(0, candidates.Count)];
        Debug.LogWarningFormat("result solution maxHight:{0}", chosen.m_fMaxHeight);
        return chosen;
    }

    /// <summary>One certain flight, for drills that force it. Null when there is none.</summary>
    public ShootSolution? GetShootSolution(int iSector, bool bSuccess, int iIndex)
    {
        if (m_ShootSolutionSectors[iSector] is not { } sector)
            return null;
        return (bSuccess ? sector.success : sector.fail)[iIndex];
    }

    RangeValue HeightBand(int sector, Number draw)
    {
        var rates = shootSolutionData.reBoundHRateBySector;
        if (rates.Count == 0)
            return default;
        var row = rates[System.Math.Min(sector / 6, rates.Count - 1)];
        var high = row[ReboundType.high];
        var middle = row[ReboundType.middle];
        var type = draw < high ? ReboundType.high
            : draw >= middle && draw < middle + high ? ReboundType.middle
            : ReboundType.low;
        return shootSolutionData.reBoundHByType[type];
    }

    static Number ReadNumber(XmlNode node, string path) =>
        Number.Parse((node.SelectSingleNode(path) ?? throw new FormatException($"shootsolutionset: no element {path}")).InnerText);
}
