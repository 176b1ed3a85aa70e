using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>Near the three-point line the holder runs faster and hits more threes.</summary>
[Kind(BName.PowerShooter, starts: BState.InActive)]
public sealed class TalentBuff_PowerShooter(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter Dis2ThreePoint = new(TalentConditionParamID.DisTo3Point);

    protected override bool? ActiveWhile => DistanceToThreePointLine <= Dis2ThreePoint;
}

[Kind(BName.StrengthenFarShoot, starts: BState.Active, resets: false)]
public sealed class TalentBuff_StrengthenFarShoot(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Better shots diagonally to the basket, 30 to 60 degrees off the baseline.</summary>
[Kind(BName.TruthOfShoot, starts: BState.InActive)]
public sealed class TalentBuff_TruthOfShoot(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    protected override bool? ActiveWhile => IsDiagonal(Vector3.Angle(m_player.dirToBasket, Vector3.right));

    public static bool IsDiagonal(Number angle) => angle >= 30 && angle <= 60 || angle >= 120 && angle <= 150;
}

/// <summary>Better shots with at most one rival near by.</summary>
[Kind(BName.TraditionalCoreOfSolo, starts: BState.InActive), Gives(To.Rivals, optional: true)]
public sealed class TalentBuff_TraditionalCoreOfSolo(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    protected override bool? ActiveWhile
    {
        get
        {
            var near = 0;
            foreach (var rival in m_player.rivalTeam)
                if (m_player.GetDistToOther(rival) <= workDistance)
                    near++;
            return near < 2;
        }
    }
}

/// <summary>Better shots with certain skills.</summary>
[Kind(BName.TraditionalCoreOfBack, starts: BState.InActive), Gives(To.Rivals, optional: true)]
public sealed class TalentBuff_TraditionalCoreOfBack(Player player, uint talentId, Number factor) : ShotSkillTalent(player, talentId, factor);

/// <summary>
/// Changes the range of layups and dunks near a rival with <see cref="TalentBuff_TraditionalCoreOfSolo"/> or
/// <see cref="TalentBuff_TraditionalCoreOfBack"/>; if several have one, the last of them decides.
/// </summary>
[Kind(BName.FeedBack_TraditionalCore, starts: BState.InActive)]
public sealed class FeedBack_TraditionalCore(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    protected override bool? ActiveWhile
    {
        get
        {
            bool? near = null;
            foreach (var rival in m_player.rivalTeam)
                if (rival.Buff<TalentBuff_TraditionalCoreOfSolo>() != null || rival.Buff<TalentBuff_TraditionalCoreOfBack>() != null)
                    near = m_player.GetDistToOther(rival) <= workDistance;
            return near;
        }
    }
}

/// <summary>Changes the rate of shots that are let go at the best or at a bad moment.</summary>
[Kind(BName.ShootStrength, starts: BState.Active, resets: false)]
public sealed class TalentBuff_ShootStrength(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>Widens the good bands of the shot meter.</summary>
[Kind(BName.ShootStrengthChange, starts: BState.Active)]
public sealed class TalentBuff_ShootStrengthChange(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.NoDisturbOnShoot, starts: BState.Active, resets: false)]
public sealed class TalentBuff_NoDisturbOnShoot(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.UseSkillToAddAntiDiturb, starts: BState.None)]
public sealed class TalentBuff_UseSkillToAddAntiDiturb(Player player, uint talentId, Number factor)
    : ShotSkillTalent(player, talentId, factor, TalentRow.ERROR);

/// <summary>Better open shots; with the skills of one group, all shots are better and harder to disturb.</summary>
[Kind(BName.CriticalStrike, starts: BState.Active, resets: false)]
public sealed class TalentBuff_CriticalStrike(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Some attempts can't be blocked, some shots can't be disturbed, and threes are better.</summary>
[Kind(BName.SuicideTime, starts: BState.Active, greeting: ">>>>>, SuicideTime.ctor")]
public sealed class TalentBuff_SuicideTime(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Once the holder has faked a shot, a defender who jumps for a block near him gives him a bonus, as long as he keeps the ball.</summary>
[Kind(BName.NewSkarrow, starts: BState.InActive, timed: true), Gives(To.Rivals)]
public sealed class TalentBuff_NewSkarrow(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    /// <summary>One countdown for all holders; it starts as soon as one of them has faked a shot.</summary>
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    bool isFakePrepareShoot;
    bool isvalidateTime;

    protected override bool? ActiveWhile => Attacks && m_player.m_bWithBall ? null : false;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.eFakePrepareShoot)
            isFakePrepareShoot = true;
    }

    public override void GameUpdate(Number dt)
    {
        if (isFakePrepareShoot)
            ValidTime.Value -= dt;
        isvalidateTime |= ValidTime > Number.zero;
        base.GameUpdate(dt);
    }

    public void ActiveTalent(Number validTime)
    {
        if (isFakePrepareShoot && isvalidateTime && !m_player.m_bMovedWithBall && m_player.CurState() == State.eHold)
            SetState(BState.Active, validTime);
    }
}

/// <summary>A defender's side of <see cref="TalentBuff_NewSkarrow"/>: tells the shooter when he jumps for a block.</summary>
[Kind(BName.FeedBack_NewSkarrow, starts: BState.Active)]
public sealed class FeedBack_NewSkarrow(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);

    /// <summary>The holder jumps to block the attacker.</summary>
    public void ActiveTalent(Player attacker)
    {
        if (attacker.Buff<TalentBuff_NewSkarrow>() is { } talent && m_player.GetDistToOther(attacker) < TalentBuff_NewSkarrow.workDistance)
            talent.ActiveTalent(ValidTime);
    }
}

/// <summary>A far shot of a rested holder may be immune to blocks from behind, and narrows the rivals' angle for blocks.</summary>
[Kind(BName.UltimateRule, starts: BState.InActive), Gives(To.Rivals)]
public sealed class TalentBuff_UltimateRule(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    static readonly PerMatch<HedgingHelper> _ultimateRuleHedging = new(() => new("UltimateRuleRate"));

    readonly SkillRates skill = new(player, talentId, GameConst.ULTIMATE_RULE);
    readonly Number _ultimateRulePara = ConfigManager.Instance.GetConfig<HedgingConfig>().GetAttribute("para", "UltimateRulePara");

    /// <summary>The share of the greatest stamina that each level of the skill takes.</summary>
    readonly List<Number> staminaList = new TalentRow(talentId).Numbers(TalentConditionParamID.MultCondition);
    Number curLevelStamina = Number.one;
    bool isActive;

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState != State.eShoot || m_player.area != Area.eFar)
        {
            isActive = false;
            m_player.m_IgnoreBlockBack = false;
            SetState(BState.InActive);
            return;
        }
        isActive = GetActiveRate() && IsSatisfyStamina();
        if (!isActive)
            return;
        SetState(BState.Active);
        Switch<FeedBackBuff_UltimateRule>(m_player.rivalTeam, BState.Active);
        m_player.m_IgnoreBlockBack = true;
    }

    bool GetActiveRate()
    {
        var rate = Bounded(DistanceToThreePointLine * _ultimateRulePara, _ultimateRuleHedging) + skill.Total;
        Debug.LogFormat("-----天赋2145-GetActiveRate 激活等级: {0} 限制范围之后的概率： {1} 当前体力值限制：{2}", skill.Level, rate, curLevelStamina);
        return match.m_random.value < rate && skill.IsLearned;
    }

    public bool IsSatisfyStamina()
    {
        if (skill.Level >= 1 && skill.Level <= staminaList.Count)
            curLevelStamina = staminaList.AtLevel(skill.Level);
        return m_player.m_stamina.m_curStamina / m_player.m_stamina.m_maxStamina >= curLevelStamina;
    }

    /// <summary>The shot leaves the hand.</summary>
    public void OnActiveTalent()
    {
        if (isActive)
            ActiveTalent(m_player, null, m_buffID);
    }

    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState != State.eShoot)
            return;
        SetState(BState.InActive);
        Switch<FeedBackBuff_UltimateRule>(m_player.rivalTeam, BState.InActive);
    }
}

/// <summary>Narrows a defender's angle for blocks as long as the shot of a rival with the talent lasts.</summary>
[Kind(BName.FeedBackBuff_UltimateRule, starts: BState.InActive)]
public sealed class FeedBackBuff_UltimateRule(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);
