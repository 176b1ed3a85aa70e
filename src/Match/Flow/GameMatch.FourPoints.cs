namespace Courtlark.Match;

/// <summary>The match: towards its end, goals from some spots count one point more.</summary>
public partial class GameMatch
{
    /// <summary>The four-point spots that are open.</summary>
    public readonly List<Vector3> _point4Pos = [];

    /// <summary>Which of them the scorer stood on.</summary>
    public int onGoal4pointIndex;
    public bool hasShow4PointPos;
    public MatchPointsConfig.Point4PosData Point4PosConfig { get; }

    public List<Vector3> point4Pos => _point4Pos;

    /// <summary>Announces the open four-point spots again.</summary>
    public void Update4PointPos()
    {
        if (Is4PointTime(out _))
            NotifyOnOpen4Point(_point4Pos);
    }

    void Open4PointPos()
    {
        if (hasShow4PointPos || !Is4PointTime(out var count))
            return;
        _point4Pos.Clear();
        foreach (var spot in Draw4PointSpots((int)count))
            _point4Pos.Add(spot.pos.position);
        NotifyOnOpen4Point(_point4Pos);
        hasShow4PointPos = true;
    }

    bool Is4PointTime(out uint count) =>
        Point4PosConfig.matchType.TryGetValue((uint)leagueType, out count) && m_gameTime.remainingTime <= Point4PosConfig.showTime;

    /// <summary>No two of them in the same part of the court.</summary>
    List<MatchPointsConfig.transformInfo> Draw4PointSpots(int count)
    {
        List<MatchPointsConfig.transformInfo> chosen = [];
        var spots = Point4PosConfig.point4_transform;
        while (chosen.Count < count)
        {
            if (!spots.Exists(IsFree))
            {
                Debug.LogErrorFormat("Only {0} of {1} four-point spots lie in different parts of the court. File: 4PointPos", chosen.Count, count);
                break;
            }
            var spot = spots[m_random.Range(0, spots.Count)];
            if (IsFree(spot))
                chosen.Add(spot);
        }
        return chosen;

        bool IsFree(MatchPointsConfig.transformInfo spot) => !chosen.Exists(other => other.posType == spot.posType);
    }
}
