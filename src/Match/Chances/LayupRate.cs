using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>The chance of a layup, and of a put-back layup, which never meets a roaring block.</summary>
sealed class LayupRate(PlayerState_Skill state, bool isPutBack) : ShotRate(state)
{
    static readonly BName[] ignoringKinds = [BName.FlyingAttacker, BName.TruthOfAttack];

    Area Area => State.m_skillArea;

    protected override ShotBand? Band => Area switch
    {
        Area.eNear or Area.eSpecial => ShotBand.LayupNear.Value,
        Area.eMiddle => ShotBand.LayupMiddle.Value,
        _ => null,
    };

    protected override ReadOnlySpan<BName> Ignoring => ignoringKinds;

    /// <summary>False when the player can't be judged; the old rate stays then.</summary>
    public bool TryCalc(SkillInstance skill, out PrecNumber rate)
    {
        rate = PrecNumber.zero;
        if (Shooter.m_finalAttrs == null)
        {
            if (!isPutBack)
                Debug.LogErrorFormat("Can not build player: {0} ,can not fight state by id: {1}", Shooter.m_name, Shooter.m_id);
            return false;
        }

        var side = SideEffect(skill, false);
        FindDisturber();
        var disturbance = CalcDisturbance(skill);
        var talented = ApplyTalents(Shooter.ApplyTalent(SkillSpecParam.eShoot_rate, BaseRate(skill)), skill);
        var adjusted = Player.GetSkillSpecialAttribute(SkillSpecParam.eLayup_rate, skill).Adjust(talented * (Number.one - disturbance) + side);
        rate = Match.AdjustShootRate(Shooter, adjusted);
        if (!isPutBack)
        {
            rate -= GrowlBlock.CalcRateLoss(Shooter, Area switch
            {
                Area.eMiddle => "BlockLayupMiddle",
                Area.eSpecial => "BlockLayupSpec",
                Area.eNear => "BlockLayupNear",
                _ => null,
            });
            Debug.LogFormat("上篮:{0}", rate);
        }
        Match.tracer.Log(TraceType.LayupRate1, Shooter.index, (int)Area, talented, PrecNumber.one, (PrecNumber)disturbance, (PrecNumber)side, adjusted, rate);
        return true;
    }

    protected override uint AntiDisturb(Player disturber, SkillInstance skill) => Disturbance.AntiDisturbAtRim(Shooter, disturber);

    PrecNumber BaseRate(SkillInstance skill)
    {
        if (Band is not { } band)
            return PrecNumber.zero;
        var fromSkill = Shooter.GetSkillAttribute(skill)?.GetValueOrDefault(band.Attribute) ?? 0;
        var rate = band.Rate((int)fromSkill + Shooter.Attribute(band.Attribute, band.Attribute));
        return Shooter.ApplyBuff(BName.AtAnyTime, band.RateParam, Shooter.ApplyTalent(band.RateParam, rate));
    }

    PrecNumber ApplyTalents(PrecNumber rate, SkillInstance skill)
    {
        const SkillSpecParam param = SkillSpecParam.eShoot_rate;
        rate = Shooter.ApplyBuffs(param, rate, BName.SuperStar, BName.CrossOver, BName.PellorTime, BName.FeedBack_AddShootRateByPass);
        rate = Shooter.ApplyBuffs(SkillSpecParam.eLayup_rate, rate, BName.FeedBack_ReduceShootRate, BName.FinalAnswer, BName.AtAnyTime);
        rate = Shooter.ApplyBuffs(param, rate, BName.PowerOfStrength, BName.FeedBack_Teamgeist, BName.FeedBack_OppositesAttract);
        if (skill.skill.groupInfo.groupId == GameConst.THROW_SHOOT_GROUP_ID)
            rate = Shooter.ApplyBuff(BName.StrongAfterCrossOver, param, rate);
        rate = Shooter.ApplyBuff(BName.FeedBack_Corvalt, param, rate);
        if (Shooter.IsLastMoment())
            rate = Shooter.ApplyBuff(BName.TruthOfLastSkill, param, rate);
        return Shooter.ApplyBuffs(param, rate,
            BName.TopBattle, BName.FeedBack_BigAndTall, BName.AtAnyTime, BName.FeedBack_CaptainTalentPickAndRoll, BName.CaptainTalentOnGoal,
            BName.InstantCrossOver, BName.FeedBackBuff_Demoralize, BName.FeedBackBuff_MisalignmentExpert, BName.CardSage,
            BName.AccumulatePowerHit, BName.FeedBackBuff_AccumulatePowerHit, BName.FightingBloodline_One);
    }
}
