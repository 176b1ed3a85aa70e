using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>How likely a dunk scores.</summary>
public static class DunkHelper
{
    /// <summary>What a dunk from one distance is judged by.</summary>
    sealed class Band
    {
        public readonly HedgingHelper Contest;
        public readonly PrecNumber Multiply;
        public readonly PrecNumber Add;
        public readonly string Attribute;
        public readonly SkillSpecParam Rate;

        public Band(string name, string attribute, SkillSpecParam rate)
        {
            var hedging = ConfigManager.Instance.GetConfig<HedgingConfig>();
            Contest = new(name, "");
            Multiply = hedging.GetRatio("multiply", name);
            Add = hedging.GetRatio("add", name);
            Attribute = attribute;
            Rate = rate;
        }
    }

    static readonly PerMatch<Band> near = new(() => new("DunkNear", "dunk_near", SkillSpecParam.eDunk_rate_near));
    static readonly PerMatch<Band> middle = new(() => new("DunkMiddle", "dunk_middle", SkillSpecParam.eDunk_rate_middle));

    /// <summary>How much a defender disturbs from the outer and from the inner zone.</summary>
    static readonly PerMatch<Number> disturbFactorY = new(() => ReadFactor("YellowDisturbFactor"));
    static readonly PerMatch<Number> disturbFactorG = new(() => ReadFactor("GreenDisturbFactor"));

    static readonly Number LastSeconds = 2;

    public static void CalcDunkRate(Player player, out PrecNumber m_dunkRate)
    {
        m_dunkRate = PrecNumber.zero;
        var skill = player.m_toSkillInstance;
        var sideEffect = skill != null && skill.skill.side_effects.TryGetValue(1, out var effect) ? effect.value : Number.zero;
        if (player.m_finalAttrs == null)
        {
            Debug.LogErrorFormat("Can not build player: {0} ,can not find state by id: {1} ", player.m_name, player.m_id);
            return;
        }

        var band = player.area switch
        {
            Area.eNear or Area.eSpecial => near.Value,
            Area.eMiddle => middle.Value,
            _ => null,
        };
        var disturbance = player.GetDefender() is { } disturber ? CalcDisturbance(player, disturber, band) : Number.zero;
        var talentRate = ApplyTalents(player, CalcAttributeRate(player, band));

        var rate = talentRate * (1 - disturbance) + sideEffect;
        if (skill != null && player.GetSkillSpecialAttribute(SkillSpecParam.eDunk_rate) is { } spec)
        {
            rate = spec.paramOp switch
            {
                SkillSpecParamOp.eMulti => rate * spec.value,
                SkillSpecParamOp.eAdd => rate + spec.value,
                _ => rate,
            };
        }
        var clamped = Math.Max(rate, PrecNumber.zero);
        m_dunkRate = player.match.AdjustShootRate(player, clamped);
        player.match.tracer.Log(TraceType.DunkRate1, player.index, (int)player.area,
            talentRate, PrecNumber.one, disturbance, sideEffect, clamped, m_dunkRate);
    }

    static Number ReadFactor(string name) => ConfigManager.Instance.GetConfig<HedgingConfig>().GetAttribute("factor", name);

    /// <summary>What the defender takes from the rate, as a share of it.</summary>
    static Number CalcDisturbance(Player player, Player disturber, Band? band)
    {
        var disturb = CalcDisturb(player, disturber);
        var antiDisturb = CalcAntiDisturb(player, disturber);
        var disturbance = band?.Contest.Calc(disturb, antiDisturb, null) ?? Number.zero;
        player.match.tracer.Log(TraceType.HedgingCalc, player.index, (int)(player.m_StateMachine.m_curState?.m_eState ?? 0),
            disturb, antiDisturb, disturbance.raw);

        var facesBest = disturber.HasBuff(BName.BestDisturb)
            && PlayerState.CalcIsFace(player, disturber);
        var zone = player.m_AOD.GetStateByPlayer(disturber);
        Number logged = zone == AOD.Zone.eBest ? disturbFactorG : disturbFactorY;
        if (Debug.logEnabled)
            Debug.LogFormat("原始值：{0},干扰系数：{1}", disturbance, logged);
        disturbance *= facesBest ? disturbFactorG : logged;
        if (Debug.logEnabled)
            Debug.LogFormat("乘了系数的干扰值:{0}", disturbance);
        return disturber.ApplyBuff(BName.StrongDisturb, SkillSpecParam.eDisturb, disturbance);
    }

    static uint CalcDisturb(Player player, Player disturber)
    {
        var value = (uint)disturber.Attribute("disturb", "addn_disturb");
        disturber.EnableTalent(TalentType.GenderRaltedDefense);
        value = disturber.ApplyTalent(
            player.m_gender == GenderType.GT_MALE ? SkillSpecParam.eDisturb_male : SkillSpecParam.eDisturb_female, value);
        value = player.ApplyBuffs(SkillSpecParam.eAnti_disturb, value, BName.IndomitableFighter);
        return disturber.ApplyBuffs(SkillSpecParam.eDisturb, value,
            BName.FeedBack_StrongAfterCrossOver, BName.AddMalPosition, BName.ColdBloodTime, BName.MultipleInterfere,
            BName.FeedBackBuff_IronCurtain, BName.ScoreControlMaster, BName.FightingBloodline_Two);
    }

    static uint CalcAntiDisturb(Player player, Player disturber)
    {
        var value = (uint)player.Attribute("anti_disturb", "addn_anti_disturb");
        player.EnableTalent(TalentType.GenderRaltedDefense);
        value = player.ApplyTalent(
            disturber.m_gender == GenderType.GT_MALE ? SkillSpecParam.eAnti_disturb_male : SkillSpecParam.eAnti_disturb_female, value);
        value = player.ApplyBuffs(SkillSpecParam.eAnti_disturb, value, BName.PellorTime);
        value = player.ApplyWholeBuff(BName.IndomitableFighter, SkillSpecParam.eAnti_disturb, value, 1);
        return player.ApplyBuffs(SkillSpecParam.eAnti_disturb, value,
            BName.FeedBack_OppositesAttract, BName.AddMalPosition, BName.FeedBack_Corvalt, BName.FeedBack_BestAssist,
            BName.TopBattle, BName.AccurateShoot, BName.AtAnyTime, BName.InstantCrossOver, BName.DetonationTime,
            BName.CardSage, BName.FightingBloodline_One);
    }

    static PrecNumber CalcAttributeRate(Player player, Band? band)
    {
        if (band == null)
            return PrecNumber.zero;
        var value = (uint)player.Attribute(band.Attribute, band.Attribute);
        var rate = BuffChain.ToPrec(value) * band.Multiply + band.Add;
        rate = player.ApplyTalent(band.Rate, rate);
        return player.ApplyBuff(BName.AtAnyTime, band.Rate, rate);
    }

    static PrecNumber ApplyTalents(Player player, PrecNumber rate)
    {
        rate = player.ApplyTalent(SkillSpecParam.eShoot_rate, rate);
        rate = player.ApplyBuffs(SkillSpecParam.eShoot_rate, rate,
            BName.SuperStar, BName.CrossOver, BName.PellorTime, BName.FeedBack_AddShootRateByPass);
        rate = player.ApplyBuffs(SkillSpecParam.eDunk_rate, rate, BName.FeedBack_ReduceShootRate, BName.AtAnyTime);
        rate = player.ApplyBuffs(SkillSpecParam.eShoot_rate, rate, BName.FeedBack_Teamgeist, BName.FeedBack_OppositesAttract);
        if (IsLastChance(player))
            rate = player.ApplyBuff(BName.TruthOfLastSkill, SkillSpecParam.eShoot_rate, rate);
        return player.ApplyBuffs(SkillSpecParam.eShoot_rate, rate,
            BName.FeedBack_BigAndTall, BName.AtAnyTime, BName.FeedBack_CaptainTalentPickAndRoll, BName.CaptainTalentOnGoal,
            BName.InstantCrossOver, BName.FeedBackBuff_Demoralize, BName.FeedBackBuff_MisalignmentExpert, BName.CardSage,
            BName.AccumulatePowerHit, BName.FeedBackBuff_AccumulatePowerHit, BName.FightingBloodline_One);
    }

    /// <summary>In the match's last seconds the dunk must put the team ahead; before them the attack clock decides.</summary>
    static bool IsLastChance(Player player)
    {
        var match = player.match;
        if (match.m_gameTime.leftGameTimeSec > LastSeconds)
            return match.m_gameTime.count24TimeSec <= LastSeconds;

        var points = player.area switch
        {
            Area.eMiddle or Area.eNear => CoreConst.PT_2,
            Area.eFar => CoreConst.PT_3,
            _ => 0,
        };
        var lead = match.m_homeScore - match.m_awayScore;
        return player.m_team.m_side switch
        {
            Team.Side.eAway => lead - points < 0,
            Team.Side.eHome => lead + points > 0,
            _ => false,
        };
    }
}
