/*
 * Settles a crossover by buffs and a random draw. Both steal checks first reject missing players,
 * then test their own buffs and, for the early one, distance and angle, before they share
 * DrawSteal. CheckDefendDown is separate and needs only the crossing player, whose buff supplies
 * the rate.
 */
using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>Whether a defender steals the ball from a crossover, or falls over it.</summary>
public static class DefenseCrossHelper
{
    static readonly PerMatch<HedgingHelper> shootHitFallDownHedging = new(() => new("DefenseCrossSteal", ""));

    /// <summary>
    /// A crossing player with FinalAnswer active can't be robbed here; the early check doesn't look
    /// at that buff.
    /// </summary>
    public static bool CheckSteal(Player? cross, Player? defense) =>
        BothGiven(cross, defense)
        && !cross!.IsActive(BName.FinalAnswer) && defense!.HasBuff(BName.DefenseCrossSteal)
        && DrawSteal(cross!, defense!, "******************* DefenseCrossStealHelper Hedging Rate : {0}, Random Rate : {1} => {2}");

    /// <summary>A defender who is close and facing may steal before the crossover begins.</summary>
    public static bool CheckStealEarly(Player? cross, Player? defense) =>
        BothGiven(cross, defense)
        && defense!.HasBuff(BName.DefenseCrossStealEarly)
        && cross!.GetDistToOther(defense!) <= TalentBuff_DefenseCrossStealEarly.Dist
        && Vector3.Angle(defense!.forward, defense.GetDirToOther(cross)) <= TalentBuff_DefenseCrossStealEarly.Angle
        && DrawSteal(cross, defense, "*******************Early DefenseCrossStealHelper Hedging Rate : {0}, Random Rate : {1} => {2}");

    /// <summary>Whether the defender who misses falls.</summary>
    public static bool CheckDefendDown(Player? cross)
    {
        if (cross == null)
        {
            Debug.LogError("crosser is null");
            return false;
        }
        if (!cross.HasBuff(BName.KingStrength))
            return false;
        // The buff works on a base of zero, so the whole chance of a fall comes from it.
        var rate = cross.ApplyBuff(BName.KingStrength, SkillSpecParam.CrossFailHitDownRate, Number.zero);
        return cross.match.m_random.value < rate;
    }

    static bool BothGiven(Player? cross, Player? defense)
    {
        if (cross != null && defense != null)
            return true;
        Debug.LogErrorFormat("cross : {0}, defense : {1}", cross == null, defense == null);
        return false;
    }

    /// <summary>
    /// Steal is contested by the control that AttrHelper returns. Equal values give the contest's
    /// default result, and more steal than control moves the rate towards its maximum. The draw
    /// comes from the match's own random source, and one equal to the rate fails.
    /// </summary>
    static bool DrawSteal(Player cross, Player defense, string message)
    {
        var control = AttrHelper.GetControlNumber(cross, (Number)cross.Attribute("control"));
        var rate = shootHitFallDownHedging.Value.Calc(defense.Attribute("steal"), control, null);
        var draw = cross.match.m_random.value;
        Debug.LogFormat(message, rate, draw, rate > draw);
        return draw < rate;
    }
}
