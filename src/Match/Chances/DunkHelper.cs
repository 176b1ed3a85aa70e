/*
 * Builds the dunk rate from the attribute and the area's band, lets talents change it, takes off
 * the defender's share and adds the skill's side effect. CalcDisturbance runs before
 * CalcAttributeRate and ApplyTalents. The match adjusts the result last, and the trace keeps the
 * parts.
 */
using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>How likely a dunk scores. The first opponent near enough disturbs it, and no draw lets the dunker ignore him.</summary>
public static class DunkHelper
{
    public static void CalcDunkRate(Player player, out PrecNumber m_dunkRate)
    {
        // The rate stays zero when the final attributes are missing.
        m_dunkRate = PrecNumber.zero;
        var skill = player.m_toSkillInstance;
        var sideEffect = skill != null && skill.skill.side_effects.TryGetValue(1, out var effect) ? effect.value : Number.zero;
        if (player.m_finalAttrs == null)
        {
            Debug.LogErrorFormat("Can not build player: {0} ,can not find state by id: {1} ", player.m_name, player.m_id);
            return;
        }

        // In other areas there is no band: the attribute rate and the contest's result are both
        // zero, yet talents, side effect and skill still apply.
        var band = player.area switch
        {
            Area.eNear or Area.eSpecial => ShotBand.DunkNear.Value,
            Area.eMiddle => ShotBand.DunkMiddle.Value,
            _ => null,
        };
        var disturbance = player.GetDefender() is { } disturber ? CalcDisturbance(player, disturber, band) : Number.zero;
        var talentRate = ApplyTalents(player, CalcAttributeRate(player, band));

        // The side effect is added after the defender's share is taken off, so he can't reduce it.
        // A talent rate of 0.6, a disturbance of 0.25 and a side effect of 0.05 give 0.45 + 0.05 =
        // 0.5.
        var rate = talentRate * (1 - disturbance) + sideEffect;
        if (skill != null)
            rate = player.GetSkillSpecialAttribute(SkillSpecParam.eDunk_rate).Adjust(rate);
        // Only negative rates are cut here; there is no upper limit before the match's adjustment.
        var clamped = Math.Max(rate, PrecNumber.zero);
        m_dunkRate = player.match.AdjustShootRate(player, clamped);
        player.match.tracer.Log(TraceType.DunkRate1, player.index, (int)player.area,
            talentRate, PrecNumber.one, (PrecNumber)disturbance, (PrecNumber)sideEffect, clamped, m_dunkRate);
    }

    /// <summary>
    /// Even without a band the zero goes through Weigh, where the defender's StrongDisturb may
    /// still act on it.
    /// </summary>
    static Number CalcDisturbance(Player player, Player disturber, ShotBand? band)
    {
        var disturb = Disturbance.Disturb(player, disturber);
        var antiDisturb = Disturbance.AntiDisturbAtRim(player, disturber);
        var result = band?.Contest(disturb, antiDisturb) ?? Number.zero;

        // The last value stands in the trace as a whole number.
        player.match.tracer.Log(TraceType.HedgingCalc, player.index, (int)(player.CurState() ?? 0), (Number)disturb, (Number)antiDisturb, (Number)result.raw);
        return Disturbance.Weigh(player, disturber, result);
    }

    static PrecNumber CalcAttributeRate(Player player, ShotBand? band)
    {
        if (band == null)
            return PrecNumber.zero;
        var rate = player.ApplyTalent(band.RateParam, band.Rate(player.Attribute(band.Attribute, band.Attribute)));
        return player.ApplyBuff(BName.AtAnyTime, band.RateParam, rate);
    }

    /// <summary>
    /// Each step works on the rate left by the one before, so the order can matter. AtAnyTime is
    /// applied under eDunk_rate and again under eShoot_rate, besides its use in CalcAttributeRate;
    /// these aren't duplicates to merge.
    /// </summary>
    static PrecNumber ApplyTalents(Player player, PrecNumber rate)
    {
        const SkillSpecParam param = SkillSpecParam.eShoot_rate;
        rate = player.ApplyTalent(param, rate);
        rate = player.ApplyBuffs(param, rate, BName.SuperStar, BName.CrossOver, BName.PellorTime, BName.FeedBack_AddShootRateByPass);
        rate = player.ApplyBuffs(SkillSpecParam.eDunk_rate, rate, BName.FeedBack_ReduceShootRate, BName.AtAnyTime);
        rate = player.ApplyBuffs(param, rate, BName.FeedBack_Teamgeist, BName.FeedBack_OppositesAttract);
        if (player.IsLastMoment())
            rate = player.ApplyBuff(BName.TruthOfLastSkill, param, rate);
        return player.ApplyBuffs(param, rate,
            BName.FeedBack_BigAndTall, BName.AtAnyTime, BName.FeedBack_CaptainTalentPickAndRoll, BName.CaptainTalentOnGoal,
            BName.InstantCrossOver, BName.FeedBackBuff_Demoralize, BName.FeedBackBuff_MisalignmentExpert, BName.CardSage,
            BName.AccumulatePowerHit, BName.FeedBackBuff_AccumulatePowerHit, BName.FightingBloodline_One);
    }
}
