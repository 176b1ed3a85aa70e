using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>
/// How much a defender spoils a shot of any kind. His disturbance is contested by the attacker's steadiness, and the result
/// weighs more the nearer he is. The order of the talents and the precision of each value are part of the match.
/// </summary>
static class Disturbance
{
    /// <summary>The weight of a defender who is close, and of one who is very close.</summary>
    static readonly PerMatch<Number> disturbFactorY = new(() => ReadFactor("YellowDisturbFactor"));
    static readonly PerMatch<Number> disturbFactorG = new(() => ReadFactor("GreenDisturbFactor"));

    /// <summary>The defender's side of the contest.</summary>
    public static uint Disturb(Player attacker, Player defender)
    {
        var value = (uint)defender.Attribute("disturb", "addn_disturb");
        defender.EnableTalent(TalentType.GenderRaltedDefense);
        value = defender.ApplyTalent(attacker.m_gender == GenderType.GT_MALE ? SkillSpecParam.eDisturb_male : SkillSpecParam.eDisturb_female, value);
        value = attacker.ApplyBuff(BName.IndomitableFighter, SkillSpecParam.eAnti_disturb, value);
        return defender.ApplyBuffs(SkillSpecParam.eDisturb, value,
            BName.FeedBack_StrongAfterCrossOver, BName.AddMalPosition, BName.ColdBloodTime, BName.MultipleInterfere,
            BName.FeedBackBuff_IronCurtain, BName.ScoreControlMaster, BName.FightingBloodline_Two);
    }

    /// <summary>The attacker's side, as far as it is the same for all attacks.</summary>
    public static uint AntiDisturb(Player attacker, Player defender)
    {
        const SkillSpecParam param = SkillSpecParam.eAnti_disturb;
        var value = (uint)attacker.Attribute("anti_disturb", "addn_anti_disturb");
        attacker.EnableTalent(TalentType.GenderRaltedDefense);
        value = attacker.ApplyTalent(defender.m_gender == GenderType.GT_MALE ? SkillSpecParam.eAnti_disturb_male : SkillSpecParam.eAnti_disturb_female, value);
        value = attacker.ApplyBuff(BName.PellorTime, param, value);
        return attacker.ApplyBuff(BName.IndomitableFighter, param, value, 1);
    }

    /// <summary>The attacker's side in layups and dunks, which more talents steady.</summary>
    public static uint AntiDisturbAtRim(Player attacker, Player defender) =>
        attacker.ApplyBuffs(SkillSpecParam.eAnti_disturb, AntiDisturb(attacker, defender),
            BName.FeedBack_OppositesAttract, BName.AddMalPosition, BName.FeedBack_Corvalt, BName.FeedBack_BestAssist, BName.TopBattle,
            BName.AccurateShoot, BName.AtAnyTime, BName.InstantCrossOver, BName.DetonationTime, BName.CardSage, BName.FightingBloodline_One);

    /// <summary>The share of the attacker's rate that the result of the contest takes away.</summary>
    public static Number Weigh(Player attacker, Player defender, Number result)
    {
        var nearest = attacker.m_AOD.GetStateByPlayer(defender) == AOD.Zone.eBest;
        var facing = defender.HasBuff(BName.BestDisturb) && PlayerState.CalcIsFace(attacker, defender);
        Debug.LogFormat("原始值：{0},干扰系数：{1}", result, nearest ? disturbFactorG.Value : disturbFactorY.Value);
        result *= nearest || facing ? disturbFactorG.Value : disturbFactorY.Value;
        Debug.LogFormat("乘了系数的干扰值:{0}", result);
        return defender.ApplyBuff(BName.StrongDisturb, SkillSpecParam.eDisturb, result);
    }

    static Number ReadFactor(string name) => ConfigManager.Instance.GetConfig<HedgingConfig>().GetAttribute("factor", name);
}
