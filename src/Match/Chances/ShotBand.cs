namespace Courtlark.Match;

/// <summary>How shots, layups or dunks from one part of the court are judged: their contest, their attribute, and what it counts.</summary>
sealed class ShotBand(string contest, string attribute, SkillSpecParam rateParam)
{
    public static readonly PerMatch<ShotBand> ShootNear = new(() => new("ShootNear", "shoot_near", SkillSpecParam.eShoot_rate_near));
    public static readonly PerMatch<ShotBand> ShootMiddle = new(() => new("ShootMiddle", "shoot_middle", SkillSpecParam.eShoot_rate_middle));
    public static readonly PerMatch<ShotBand> ShootFar = new(() => new("ShootFar", "shoot_far", SkillSpecParam.eShoot_rate_far));
    public static readonly PerMatch<ShotBand> LayupNear = new(() => new("LayupNear", "layup_near", SkillSpecParam.eLayup_rate_near));
    public static readonly PerMatch<ShotBand> LayupMiddle = new(() => new("LayupMiddle", "layup_middle", SkillSpecParam.eLayup_rate_middle));
    public static readonly PerMatch<ShotBand> DunkNear = new(() => new("DunkNear", "dunk_near", SkillSpecParam.eDunk_rate_near));
    public static readonly PerMatch<ShotBand> DunkMiddle = new(() => new("DunkMiddle", "dunk_middle", SkillSpecParam.eDunk_rate_middle));

    readonly HedgingHelper hedging = new(contest);
    readonly PrecNumber multiply = ConfigManager.Instance.GetConfig<HedgingConfig>().GetRatio("multiply", contest);
    readonly PrecNumber add = ConfigManager.Instance.GetConfig<HedgingConfig>().GetRatio("add", contest);

    /// <summary>The attribute, and under the same name what skills add to it.</summary>
    public string Attribute => attribute;

    /// <summary>The parameter of talents for this kind of attack.</summary>
    public SkillSpecParam RateParam => rateParam;

    public Number Contest(uint disturb, uint antiDisturb) => hedging.Calc(disturb, antiDisturb, null);

    public PrecNumber Rate(int value) => (PrecNumber)value * multiply + add;
}
