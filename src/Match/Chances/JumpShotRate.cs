using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>The chance of a jump shot, decided when the ball leaves the hand.</summary>
sealed class JumpShotRate(PlayerState_Shoot state) : ShotRate(state)
{
    const uint CRITICAL_STRIKE_GROUP = 3001;

    /// <summary>Metres from which far shots become hopeless, and what each point of the attribute adds.</summary>
    static readonly Number FAR_LIMIT = new(8, 500);
    static readonly Number LIMIT_PER_POINT = new(0, 5);
    static readonly Number HOPELESS = new(0, 100);
    static readonly Number OPEN_FACTOR = new(1, 300);

    static readonly BName[] ignoringKinds =
    [
        BName.FlyingAttacker, BName.RetreatCrossBuff, BName.TraditionalCoreOfSolo, BName.TraditionalCoreOfBack,
        BName.SuicideTime, BName.QuennorShowTime,
    ];

    /// <summary>No defender near enough to hinder the shot.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>The shot meter has raised the rate.</summary>
    public bool IsGreen { get; private set; }

    Area Area => State.m_skillArea;
    bool InTwoPointArea => Area is Area.eMiddle or Area.eNear or Area.eSpecial;

    protected override ShotBand? Band => Area switch
    {
        Area.eNear => ShotBand.ShootNear.Value,
        Area.eMiddle => ShotBand.ShootMiddle.Value,
        Area.eFar => ShotBand.ShootFar.Value,
        _ => null,
    };

    protected override ReadOnlySpan<BName> Ignoring => ignoringKinds;

    protected override bool Disturbs(Player opponent, AOD.Zone zone) =>
        zone == AOD.Zone.eBest || Shooter.area != Area.eFar || !Shooter.m_buffSystem.ApplyTalentBuff(BName.NoDisturbOnShoot);

    public PrecNumber Calc(SkillInstance skill, Vector3 leaveGroundPosition, bool inBaseLine3PointArea)
    {
        var fromMeter = ReadMeter();
        FindDisturber();
        var side = SideEffect(skill, true);
        var disturbance = CalcDisturbance(skill);
        if (Disturber is { } disturber && Shooter.m_AOD.GetStateByPlayer(disturber) == AOD.Zone.eBest)
            CreditDisturber(disturber);

        var distanceFactor = Area == Area.eFar ? FarFactor(leaveGroundPosition) : PrecNumber.one;
        var talented = ApplyTalents(Shooter.ApplyTalent(SkillSpecParam.eShoot_rate, BaseRate(inBaseLine3PointArea)), skill, distanceFactor);
        var rate = (talented + fromMeter) * (Number.one - disturbance);
        if (Shooter.shootStrength is { } meter)
            rate = ApplyOpportunity(rate, meter, fromMeter);
        var atDistance = rate * distanceFactor;
        rate = Player.GetSkillSpecialAttribute(SkillSpecParam.eShoot_rate, skill).Adjust(Math.Max(atDistance + side, PrecNumber.zero));
        Match.tracer.Log(TraceType.ShootRate1, Shooter.index, (int)Area, talented, atDistance, rate);

        if (IsOpen)
            rate = Math.Min(OpenRate(rate), PrecNumber.one);
        else
            Shooter.Buff<TalentBuff_UltimateRule>()?.OnActiveTalent();

        rate = Match.AdjustShootRate(Shooter, (Number)rate);
        if (Match.m_gameTime.m_bTimeUp)
            rate = PrecNumber.zero;
        if (Shooter.m_fakeShoot)
            rate = AttrHelper.GetFakeShootRate(Shooter, rate);
        Debug.LogWarningFormat("+++++++++++++++++最终投篮命中:{0} ", rate);
        return rate - GrowlBlock.CalcRateLoss(Shooter, Area switch
        {
            Area.eMiddle => "BlockShootMiddle",
            Area.eFar => "BlockShootFar",
            Area.eNear => "BlockShootNear",
            _ => null,
        });
    }

    Number ReadMeter()
    {
        IsOpen = State._CheckOpenShoot();
        IsGreen = false;
        if (Shooter.shootStrength is not { } meter)
            return Number.zero;
        meter.Stop();
        Debug.LogFormat("Shoot rate adjustment: {0}", meter.rate_adjustment);
        return meter.rate_adjustment;
    }

    protected override uint AntiDisturb(Player disturber, SkillInstance skill)
    {
        const SkillSpecParam param = SkillSpecParam.eAnti_disturb;
        var value = Shooter.ApplyBuffs(param, Disturbance.AntiDisturb(Shooter, disturber),
            BName.FeedBack_OppositesAttract, BName.GetBallAndShoot, BName.UseSkillToAddAntiDiturb, BName.AddMalPosition);
        if (skill.skill.groupInfo.groupId == CRITICAL_STRIKE_GROUP)
            value = Shooter.ApplyBuff(BName.CriticalStrike, param, value);
        value = Shooter.ApplyBuffs(param, value,
            BName.FeedBack_Corvalt, BName.InfiniteRelay, BName.RetreatCrossBuff, BName.FeedBack_BestAssist, BName.NewSkarrow,
            BName.TopBattle, BName.AccurateShoot, BName.AtAnyTime, BName.CaptainTalentShootSkill, BName.InstantCrossOver,
            BName.DetonationTime, BName.UltimateRule, BName.CardSage, BName.FightingBloodline_One);
        return Area == Area.eFar ? Shooter.ApplyBuff(BName.CaptainTalentOverMatchTime, param, value) : value;
    }

    static void CreditDisturber(Player disturber)
    {
        disturber.mStatistics.data.high_disturb++;
        disturber.UpdatePlayerMVPScore(disturber);
    }

    /// <summary>Far out a shot loses most of its chance beyond the shooter's limit; the better of take-off and release counts.</summary>
    PrecNumber FarFactor(Vector3 leaveGroundPosition)
    {
        const SkillSpecParam param = SkillSpecParam.eShoot_dist_rate_far;
        var limit = Shooter.ApplyBuffsCut(param, FAR_LIMIT,
            BName.StrengthenFarShoot, BName.SuicideTime, BName.TopBattle, BName.QuennorShowTime, BName.AtAnyTime, BName.VollerballPlayer);
        Debug.LogFormat("-2208 生效前-{0}--", limit);
        limit = Shooter.ApplyBuffsCut(param, limit, BName.TitForTat);
        Debug.LogFormat("-2208 生效后-{0}--", limit);
        limit = Shooter.Attribute("shoot_far_dist") * LIMIT_PER_POINT + limit;

        var target = Match.mCurScene.mBasket.m_vShootTarget;
        var distance = Math.Min(MatchUtils.HorizonalDistance(leaveGroundPosition, target), MatchUtils.HorizonalDistance(Shooter.position, target));
        Shooter.mStatistics.maxdistance = distance > limit;
        return distance > limit ? HOPELESS : PrecNumber.one;
    }

    PrecNumber BaseRate(bool inBaseLine3PointArea)
    {
        if (Band is not { } band)
            return PrecNumber.zero;
        var rate = band.Rate(Shooter.Attribute(band.Attribute, band.Attribute));
        if (Area == Area.eFar && inBaseLine3PointArea)
            Shooter.EnableTalent(TalentType.BaseLine3PT);
        rate = Shooter.ApplyTalent(band.RateParam, rate);
        return Area == Area.eFar
            ? Shooter.ApplyBuffs(band.RateParam, rate,
                BName.MiddleShootUngoal, BName.AddSelfFarShootRate, BName.PowerShooter, BName.SuicideTime, BName.AtAnyTime, BName.CaptainTalentOverMatchTime)
            : Shooter.ApplyBuffs(band.RateParam, rate, BName.MiddleShootUngoal, BName.AtAnyTime);
    }

    PrecNumber ApplyTalents(PrecNumber rate, SkillInstance skill, PrecNumber distanceFactor)
    {
        const SkillSpecParam param = SkillSpecParam.eShoot_rate;
        if (distanceFactor == PrecNumber.one)
            rate = Shooter.ApplyBuff(BName.SuperStar, param, rate);
        if (InTwoPointArea)
            rate = Shooter.ApplyBuff(BName.AddSelfShootRate, param, rate);
        rate = Shooter.ApplyBuffs(param, rate,
            BName.CrossOver, BName.PellorTime,
            BName.FeedBack_AddShootRateByPass, BName.FeedBack_Teamgeist, BName.FeedBack_OppositesAttract, BName.FeedBack_ReduceShootRate, BName.FeedBack_BlockFail,
            BName.GetBallAndShoot, BName.UseSkillToAddAntiDiturb, BName.FeedBack_EnlargeReboundArea);
        if (skill.skill.groupInfo.groupId == CRITICAL_STRIKE_GROUP)
            rate = Shooter.ApplyBuff(BName.CriticalStrike, SkillSpecParam.eShoot_Rate_Add, rate);
        rate = Shooter.ApplyBuffs(param, rate, BName.PowerOfStrength, BName.FeedBack_Corvalt, BName.Tolbrand);
        rate += Revenge();
        rate = Shooter.ApplyBuffs(param, rate, BName.InfiniteRelay, BName.RetreatCrossBuff, BName.NewFennit, BName.NewHolvin, BName.NewSkarrow);
        if (Shooter.m_AOD.m_zone == AOD.Zone.eInvalid)
            rate = Shooter.ApplyBuff(BName.AccuarteControl, param, rate);
        rate = Shooter.ApplyBuff(BName.TruthOfShoot, param, rate);
        if (Shooter.IsLastMoment())
            rate = Shooter.ApplyBuff(BName.TruthOfLastSkill, param, rate);
        rate = Shooter.ApplyBuffs(param, rate,
            BName.TraditionalCoreOfBack, BName.TraditionalCoreOfSolo, BName.FeedBack_LeaderTimeSelf, BName.FeedBack_LeaderTimeCatcher);
        rate = Shooter.ApplyBuffsCut(param, rate,
            BName.TopBattle, BName.AccurateShoot, BName.QuennorShowTime, BName.FeedBack_BigAndTall, BName.Ostrel, BName.AtAnyTime,
            BName.CaptainTalentShootSkill, BName.FeedBack_CaptainTalentPickAndRoll, BName.CaptainTalentOnGoal, BName.ReboundingPassAndBoxout);
        rate = Shooter.ApplyBuff(BName.InstantCrossOver, param, rate);
        return Shooter.ApplyBuffsCut(param, rate,
            BName.FeedBackBuff_Demoralize, BName.FeedBackBuff_MisalignmentExpert, BName.CardSage,
            BName.AccumulatePowerHit, BName.FeedBackBuff_AccumulatePowerHit, BName.FightingBloodline_One);
    }

    /// <summary>By how much the defender's revenge talent exceeds the shooter's own, at least 0.</summary>
    PrecNumber Revenge()
    {
        var own = Shooter.ApplyBuff(BName.Vengeance, SkillSpecParam.eShoot_rate, PrecNumber.zero);
        var foe = Shooter.m_defenseTarget?.ApplyBuff(BName.FeedBack_Vengeance, SkillSpecParam.eShoot_rate, PrecNumber.zero) ?? PrecNumber.zero;
        return foe >= own ? foe - own : PrecNumber.zero;
    }

    /// <summary>Talents that answer to a well or badly timed release.</summary>
    PrecNumber ApplyOpportunity(PrecNumber rate, ShootStrength meter, Number fromMeter)
    {
        var condition = TalentFadeConditionID.Shoot_Normal;
        switch (meter.GetShootOpportunity(Shooter))
        {
            case ShootStrength.Opportunity.Perfect:
                rate = Shooter.ApplyBuff(BName.ShootStrength, SkillSpecParam.eShoot_Rate_Add, rate);
                condition = TalentFadeConditionID.Shoot_Perfect;
                break;
            case ShootStrength.Opportunity.Bad:
                rate = Shooter.ApplyBuff(BName.ShootStrength, SkillSpecParam.eShoot_Rate_Min, rate);
                condition = TalentFadeConditionID.Shoot_Bad;
                break;
        }
        Shooter.Buff<TalentBuff_AccurateShoot>()?.ActiveTalent((int)condition);
        meter.UpdateShootStrengthByTalent(Shooter);
        IsGreen = fromMeter > Number.zero;
        return rate;
    }

    PrecNumber OpenRate(PrecNumber rate)
    {
        var factors = ConfigManager.Instance.GetConfig<BaseDataConfig>().GetConfigData(Shooter.m_id)?.open_shoot_rate;
        var factor = factors != null && (int)Area < factors.Length && factors[(int)Area] != Number.zero ? factors[(int)Area] : OPEN_FACTOR;
        rate *= factor;
        Shooter.EnableTalent(TalentType.OpenShootRate);
        var data = Shooter.mStatistics.data;
        switch (Area)
        {
            case Area.eNear:
                rate = ApplyOpen(SkillSpecParam.eShoot_rate_near_open, BName.AtAnyTime, BName.PlayerAddBuff_One);
                data.near_open_shoot++;
                break;
            case Area.eMiddle:
                rate = ApplyOpen(SkillSpecParam.eShoot_rate_middle_open, BName.AtAnyTime, BName.PlayerAddBuff_One);
                data.mid_open_shoot++;
                break;
            case Area.eFar:
                rate = ApplyOpen(SkillSpecParam.eShoot_rate_far_open, BName.AtAnyTime, BName.CaptainTalentOverMatchTime, BName.PlayerAddBuff_One);
                data.far_open_shoot++;
                break;
        }
        return Shooter.ApplyBuff(BName.CriticalStrike, SkillSpecParam.eShoot_rate, rate);

        PrecNumber ApplyOpen(SkillSpecParam param, params ReadOnlySpan<BName> kinds) => Shooter.ApplyBuffs(param, Shooter.ApplyTalent(param, rate), kinds);
    }
}
