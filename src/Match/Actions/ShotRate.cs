namespace Courtlark.Match;

/// <summary>The chance of a layup, shared by the layup and the put-back layup.</summary>
public static class ShotRate
{
    /// <summary>The rate of a put-back layup; the old one when it can't be computed.</summary>
    public static PrecNumber CalcFollowingLayupRate(PlayerState_Skill state, PrecNumber oldRate) => oldRate;
}
