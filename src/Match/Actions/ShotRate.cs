using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>
/// The chance of a shot: who disturbs the shooter and how much, and the steps that jump shots, layups and put-back layups
/// share. What differs between them stands in <see cref="JumpShotRate"/> and <see cref="LayupRate"/>. The order of the steps
/// and the precision of each value are part of the match.
/// </summary>
abstract class ShotRate(PlayerState_Skill state)
{
    /// <summary>With so little time left a shot may be the last one, seconds.</summary>
    static readonly Number LastMoment = 2;

    readonly List<Player> _best = [];
    readonly List<Player> _valid = [];

    protected PlayerState_Skill State => state;
    protected Player Shooter => state.m_player;
    protected GameMatch Match => Shooter.match;
    protected SkillBuffSystem Buffs => Shooter.m_buffSystem;

    /// <summary>The opponent who disturbs the shot.</summary>
    public Player? Disturber { get; private set; }

    /// <summary>Whether one of those close enough was jumping to block.</summary>
    public bool UnderBlock { get; private set; }

    /// <summary>Whether any opponent stood close.</summary>
    public bool Defended { get; private set; }

    /// <summary>Talents that may let the shooter ignore the disturbance.</summary>
    protected abstract ReadOnlySpan<BName> Ignoring { get; }

    protected virtual bool Disturbs(Player opponent, AOD.Zone zone) => true;

    /// <summary>The shooter's resistance, through the talents that raise it.</summary>
    protected abstract uint Steady(uint antiDisturb, SkillInstance skill);

    protected virtual void OnHeavilyDisturbed(Player disturber) { }

    /// <summary>Those very close come before those close; among equals the last of the team disturbs.</summary>
    protected void FindDisturber()
    {
        _best.Clear();
        _valid.Clear();
        Disturber = null;
        UnderBlock = false;
        Defended = false;
        if (Shooter.m_defenseTarget is not { } target)
            return;
        foreach (var opponent in target.m_team.m_members)
        {
            var zone = Shooter.m_AOD.GetStateByPlayer(opponent);
            if (zone == AOD.Zone.eInvalid)
                continue;
            Defended = true;
            if (Disturbs(opponent, zone))
                (zone == AOD.Zone.eBest ? _best : _valid).Add(opponent);
        }
        foreach (var opponent in _best.Count > 0 ? _best : _valid)
        {
            Disturber = opponent;
            UnderBlock |= IsBlocking(opponent);
        }
    }

    /// <summary>The share of the rate that the disturber takes away.</summary>
    protected Number CalcDisturbance(SkillInstance skill, ShotBand? band)
    {
        if (Disturber is not { } disturber)
            return Number.zero;
        var zone = Shooter.m_AOD.GetStateByPlayer(disturber);
        RollIgnoreInterfere(zone);
        var disturb = Shooter.m_IgnoreInterfere ? 0 : Disturb(disturber);
        var antiDisturb = AntiDisturb(disturber, skill);
        var share = band?.Contest.Calc(disturb, antiDisturb, null) ?? Number.zero;
        Match.tracer.Log(TraceType.HedgingCalc, Shooter.index, (int)state.m_eState, (Number)disturb, (Number)antiDisturb, share);

        var facing = disturber.m_buffSystem.GetSkillBuff(BName.BestDisturb) != null && PlayerState.CalcIsFace(Shooter, disturber);
        var factor = zone == AOD.Zone.eBest || facing ? ShotBand.disturbFactorG.Value : ShotBand.disturbFactorY.Value;
        if (Debug.logEnabled)
            Debug.LogFormat("原始值：{0},干扰系数：{1}", share, zone == AOD.Zone.eBest ? ShotBand.disturbFactorG.Value : ShotBand.disturbFactorY.Value);
        share *= factor;
        if (Debug.logEnabled)
            Debug.LogFormat("乘了系数的干扰值:{0}", share);
        if (zone == AOD.Zone.eBest)
            OnHeavilyDisturbed(disturber);
        return disturber.ThroughCut(share, SkillSpecParam.eDisturb, BName.StrongDisturb);
    }

    void RollIgnoreInterfere(AOD.Zone zone)
    {
        const SkillSpecParam param = SkillSpecParam.eIgnore_Disturb;
        var chance = Shooter.ThroughCut(PrecNumber.zero, param, Ignoring);
        if (zone == AOD.Zone.eValid)
            chance = Shooter.ThroughCut(chance, param, BName.DetonationTime);
        chance = Shooter.ThroughCut(chance, param, BName.AccumulatePowerHit, BName.FeedBackBuff_AccumulatePowerHit);
        Shooter.m_IgnoreInterfere = Match.m_random.value < chance;
    }

    uint Disturb(Player disturber)
    {
        var value = (uint)disturber.Attribute("disturb", "addn_disturb");
        disturber.EnableTalent(TalentType.GenderRaltedDefense);
        value = disturber.ApplyTalent(Shooter.m_gender == GenderType.GT_MALE ? SkillSpecParam.eDisturb_male : SkillSpecParam.eDisturb_female, value);
        value = Shooter.ThroughWhole(value, SkillSpecParam.eAnti_disturb, BName.IndomitableFighter);
        return disturber.ThroughWhole(value, SkillSpecParam.eDisturb,
            BName.FeedBack_StrongAfterCrossOver, BName.AddMalPosition, BName.ColdBloodTime, BName.MultipleInterfere,
            BName.FeedBackBuff_IronCurtain, BName.ScoreControlMaster, BName.FightingBloodline_Two);
    }

    uint AntiDisturb(Player disturber, SkillInstance skill)
    {
        const SkillSpecParam param = SkillSpecParam.eAnti_disturb;
        var value = (uint)Shooter.Attribute("anti_disturb", "addn_anti_disturb");
        Shooter.EnableTalent(TalentType.GenderRaltedDefense);
        value = Shooter.ApplyTalent(disturber.m_gender == GenderType.GT_MALE ? SkillSpecParam.eAnti_disturb_male : SkillSpecParam.eAnti_disturb_female, value);
        value = Shooter.ThroughWhole(value, param, BName.PellorTime);
        value = (uint)Shooter.ApplyBuff(BName.IndomitableFighter, param, (PrecNumber)value, 1);
        return Steady(value, skill);
    }

    /// <summary>Whether this shot would put the shooter's side ahead at the very end, or the attack clock is about to run out.</summary>
    protected bool IsLastMoment()
    {
        var clock = Match.m_gameTime;
        if (clock.leftGameTimeSec > LastMoment)
            return clock.count24TimeSec <= LastMoment;
        var points = Shooter.area switch
        {
            Area.eMiddle or Area.eNear => CoreConst.PT_2,
            Area.eFar => CoreConst.PT_3,
            _ => 0,
        };
        var lead = Match.m_homeScore - Match.m_awayScore;
        return Shooter.m_team.m_side == Team.Side.eHome ? lead + points > 0 : lead - points < 0;
    }

    /// <summary>What a defender with a roaring block takes off the rate. Only the first one counts.</summary>
    protected PrecNumber RoaringBlock(ShotBand? band, string? contest) =>
        band == null || contest == null ? PrecNumber.zero : GrowlBlock.CalcRateLoss(Shooter, contest);

    protected static bool IsBlocking(Player player) => player.m_StateMachine.m_curState?.m_eState == PlayerState.State.eBlock;

    /// <summary>What the skill's costs or gifts add to the rate.</summary>
    protected static Number SideEffect(SkillInstance skill, bool log)
    {
        if (skill.skill.side_effects.TryGetValue(1, out var effect))
            return effect.value;
        if (log)
            Debug.Log("No side effect data.");
        return Number.zero;
    }
}
