namespace Courtlark.Match;

/// <summary>What the table of contests says about one kind of shot from one part of the court.</summary>
sealed class ShotBand(string contest, string attribute, SkillSpecParam rateParam)
{
    public static readonly PerMatch<ShotBand> ShootNear = new(() => new("ShootNear", "shoot_near", SkillSpecParam.eShoot_rate_near));
    public static readonly PerMatch<ShotBand> ShootMiddle = new(() => new("ShootMiddle", "shoot_middle", SkillSpecParam.eShoot_rate_middle));
    public static readonly PerMatch<ShotBand> ShootFar = new(() => new("ShootFar", "shoot_far", SkillSpecParam.eShoot_rate_far));
    public static readonly PerMatch<ShotBand> LayupNear = new(() => new("LayupNear", "layup_near", SkillSpecParam.eLayup_rate_near));
    public static readonly PerMatch<ShotBand> LayupMiddle = new(() => new("LayupMiddle", "layup_middle", SkillSpecParam.eLayup_rate_middle));

    /// <summary>How strongly disturbance counts from a defender who is close, and from one who is very close.</summary>
    public static readonly PerMatch<Number> disturbFactorY = new(() => Table.GetAttribute("factor", "YellowDisturbFactor"));
    public static readonly PerMatch<Number> disturbFactorG = new(() => Table.GetAttribute("factor", "GreenDisturbFactor"));

    readonly PrecNumber multiply = Table.GetRatio("multiply", contest);
    readonly PrecNumber add = Table.GetRatio("add", contest);

    static HedgingConfig Table => ConfigManager.Instance.GetConfig<HedgingConfig>();

    /// <summary>Disturbance against the shooter's resistance to it.</summary>
    public HedgingHelper Contest { get; } = new(contest);
    public string Attribute => attribute;

    /// <summary>The parameter of talents for this kind of shot.</summary>
    public SkillSpecParam RateParam => rateParam;

    public PrecNumber Rate(int value) => (PrecNumber)value * multiply + add;
}
