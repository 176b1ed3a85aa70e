namespace Courtlark.Match;

/// <summary>One band of the shot meter.</summary>
public sealed class ShootStrengthData
{
    /// <summary>Width as a fraction of the meter.</summary>
    public Number range;
    public Number rate;

    /// <summary>Name of the tip icon.</summary>
    public string? tips;

    /// <summary>1 red, 2 yellow, 3 green.</summary>
    public int clolor;

    /// <summary>Meter value at which the band ends.</summary>
    public Number endtime;
}

/// <summary>The timing meter of a jump shot: it fills until the release, and where it stops adjusts the shot.</summary>
public sealed class ShootStrength
{
    public enum Mode
    {
        Normal = 0,

        /// <summary>Every shot is certain: red misses, the rest scores. For drills.</summary>
        Absolute = 1,
    }

    public enum Opportunity
    {
        Perfect = 0,
        Bad = 1,
        Normal = 2,
    }

    public Mode mode;
    public Number rate_adjustment;

    /// <summary>Seconds for the meter to fill.</summary>
    public Number total_seconds;

    public ShootStrength(Player player, int shapeId) { }

    public bool running { get; set; }

    /// <summary>A shot's meter was begun and not yet ended.</summary>
    public bool unfinished { get; private set; }
    public Number ratio { get; private set; }
    public List<ShootStrengthData> curdataList { get; private set; } = [];
    public ArticleStrength? config { get; private set; }
    public GameMatch? match { private get; set; }

    public void Begin() { }
    public void Update(Number deltaTime) { }
    public void Stop() { }
    public void End() { }
    public Opportunity GetShootOpportunity(Player player) => default;
    public string? GetShootTipsIcon() => null;
    public List<ShootStrengthData> GetPlayerShootStrengthInfo(Player player) => [];
    public void UpdateShootStrengthByTalent(Player player) { }
}
