using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>From the first crossover on; each one marks the defender for a while.</summary>
[Kind(BName.Tamsk, starts: BState.InActive), Gives(To.Rivals)]
public sealed class TalentBuff_Tamsk(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);

    public void ActiveTalent()
    {
        SetState(BState.Active);
        if (m_player.m_defenseTarget is { } defender && m_player.m_AOD.GetStateByPlayer(defender) != AOD.Zone.eInvalid)
            defender.Buff<FeedBackBuff_Tamsk>()?.SetState(BState.Active, ValidTime);
    }
}

[Kind(BName.FeedBack_Tamsk, starts: BState.None, timed: true)]
public sealed class FeedBackBuff_Tamsk(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

/// <summary>After a crossover the holder finishes better and his defender defends worse, for the same time.</summary>
[Kind(BName.StrongAfterCrossOver, starts: BState.None, timed: true), Gives(To.Rivals)]
public sealed class TalentBuff_StrongAfterCrossOver(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);

    public void ActiveTalent()
    {
        SetState(BState.Active, ValidTime);
        m_player.m_defenseTarget?.Buff<FeedBackBuff_StrongAfterCrossOver>()?.SetState(BState.Active, ValidTime);
    }
}

[Kind(BName.FeedBack_StrongAfterCrossOver, starts: BState.None, timed: true)]
public sealed class FeedBackBuff_StrongAfterCrossOver(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

/// <summary>Opens a window after a crossover in which certain skills are allowed and blocks and distance matter less.</summary>
[Kind(BName.VollerballPlayer, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_VollerballPlayer(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);

    /// <summary>What is left of the window. There is one for all holders, and each of them counts it down.</summary>
    static readonly PerMatch<Number> ValidTime_Temp = new(Number.zero);

    public void ActiveTalent() => ValidTime_Temp.Value = ValidTime;

    public bool CheckSkill() => ValidTime_Temp > Number.zero;

    public Player? CheckDefender() => FindNearest(m_player.rivalTeam);

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (CheckSkill())
            ValidTime_Temp.Value -= dt;
    }

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index) =>
        CheckSkill() || param is not (SkillSpecParam.eShoot_antiBlock or SkillSpecParam.eLayup_antiBlock or SkillSpecParam.eDunk_antiBlock
            or SkillSpecParam.eShoot_dist_rate_far)
            ? base.ApplyTalent(param, talentId, value, index)
            : value;
}

[Kind(BName.FeedBack_VollerballPlayer, starts: BState.Active)]
public sealed class FeedBack_VollerballPlayer(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

[Kind(BName.RushHit, starts: BState.Active, resets: false)]
public sealed class TalentBuff_RushHit(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.StealMaster, starts: BState.Active)]
public sealed class TalentBuff_StealMaster(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Whoever marks the holder steals worse while he backs his defender down.</summary>
[Kind(BName.StrongerBack, starts: BState.InActive), Gives(To.Rivals)]
public sealed class TalentBuff_StrongerBack(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (m_player.m_defenseTarget is not { } target)
            return;
        var state = m_player.CurState() is State.eBackToBack or State.eBackToBackForward or State.eBackToStand or State.eBackCompete
            ? BState.Active
            : BState.InActive;
        foreach (var rival in target.m_team)
            if (m_player.m_AOD.GetStateByPlayer(rival) != AOD.Zone.eInvalid)
                rival.Buff<FeedBack_StrongerBack>()?.SetState(state);
    }
}

[Kind(BName.FeedBack_StrongerBack, starts: BState.InActive)]
public sealed class FeedBack_StrongerBack(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

/// <summary>Protects from being pushed down.</summary>
[Kind(BName.StrongBodyToBoxout, starts: BState.Active, resets: false)]
public sealed class TalentBuff_StrongBodyToBoxout(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>This role pushes everybody.</summary>
    const uint UnstoppableRole = 1012;

    public static bool CheckSkillBuffActive(Player? player, Player? opponent) => player != null && opponent != null
        && player.m_roleInfo.id != UnstoppableRole && opponent.IsActive(BName.StrongBodyToBoxout);
}

/// <summary>Tears a lost rebound from the hands of the winner.</summary>
[Kind(BName.StrongerSanctions, starts: BState.InActive)]
public sealed class TalentBuff_StrongerSanctions(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    static readonly PerMatch<HedgingHelper> _strongerSanctionsHedging = new(() => new("StrongerSanctionsRate"));

    readonly SkillRates skill = new(player, talentId, GameConst.STRONGER_SANCTIONS);
    readonly Number _distToPlayer = new TalentRow(talentId).Value(TalentConditionParamID.DistToPlayer);
    readonly Number _strongerSanctionsPara = ConfigManager.Instance.GetConfig<HedgingConfig>().GetAttribute("para", "StrongerSanctionsPara");

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState == State.eRebound && MatchPhase != MatchState.State.eTipOff)
            SetState(BState.Active);
    }

    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState == State.eRebound)
            SetState(BState.InActive);
    }

    public bool GetActiveRate(Player winner, UBasketball ball)
    {
        if (!IsActive || winner.m_team == m_player.m_team
            || winner.CurState() is State.eReboundingBall or State.eFollowingLayup or State.eFollowingDunk
            || MatchUtils.HorizonalDistance(m_player.position, ball.position) > _distToPlayer)
            return false;

        Number advantage = m_player.Attribute("rebound", "addn_rebound") - winner.Attribute("rebound", "addn_rebound");
        if (match.m_random.value >= Bounded(advantage * _strongerSanctionsPara, _strongerSanctionsHedging) + skill.Total || !skill.IsLearned)
            return false;
        ActiveTalent(m_player, null, m_buffID);
        return true;
    }

    /// <summary>Whether the holder keeps the ball that he has torn away. It takes the skill's last strengthening.</summary>
    public bool IsGrabBall()
    {
        if (skill.Skill is not { } sanctions || sanctions.strengthLevel < sanctions.skill.maxLevel)
            return false;
        var rate = ApplyTalent(SkillSpecParam.eStrongerSanctionsGrabBallRate, m_buffID, PrecNumber.zero, 0);
        var random = match.m_random.value;
        Debug.LogFormat("---- IsGrabBall rate{0}  curRate {1}", rate, random);
        return rate >= random;
    }
}

/// <summary>Says from where a shooter may be run down.</summary>
[Kind(BName.ShootHitFallDown, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_ShootHitFallDown : AffectTalentBuff
{
    /// <summary>All condition parameters of the talent that was built last.</summary>
    public static readonly PerMatch<OrderedDictionary<uint, TalentCondtionParam>?> condition = new(() => null);
    public static readonly SharedParameter workDistanceReduceRebound = new(TalentConditionParamID.DistToPlayer_2, Number.two);

    public TalentBuff_ShootHitFallDown(Player player, uint talentId, Number factor) : base(player, talentId, factor) =>
        condition.Value = ConfigManager.Instance.GetConfig<TalentConfig>().GetTalentConditionParams(talentId);
}

[Kind(BName.FeedBack_ShootHitFallDown, starts: BState.None)]
public sealed class FeedBackBuff_ShootHitFallDown(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    protected override bool? ActiveWhile =>
        FindRival<TalentBuff_ShootHitFallDown>(TalentBuff_ShootHitFallDown.workDistanceReduceRebound) != null;
}

[Kind(BName.SpiritOppression, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_SpiritOppression(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer);

    /// <summary>1 while the marked player's team attacks, 2 while it defends, 3 always.</summary>
    public static readonly SharedParameter checkOffense = new(TalentConditionParamID.CheckOffense);
}

/// <summary>Costs stamina near the opponent when he has the talent, once in each step.</summary>
[Kind(BName.FeedBack_SpiritOppression, starts: BState.None)]
public sealed class FeedBackBuff_SpiritOppression(Player player, uint talentId, Number factor) : OneUseFeedback(player, talentId, factor)
{
    protected override bool? ActiveWhile => IsOppressed && (int)TalentBuff_SpiritOppression.checkOffense.Value switch
    {
        1 => Attacks,
        2 => Defends,
        3 => Attacks || Defends,
        _ => false,
    };

    bool IsOppressed => m_player.m_defenseTarget is { } target && target.m_team == m_player.rivalTeam
        && target.Buff<TalentBuff_SpiritOppression>() != null
        && m_player.GetDistToOther(target) < TalentBuff_SpiritOppression.workDistance;
}

/// <summary>When the holder is about to lose the ball, he may still pass it to a team-mate near by. The more control, the later the row's chance.</summary>
[Kind(BName.limitPass, starts: BState.None)]
public sealed class TalentBuff_limitPass : AffectTalentBuff
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    /// <summary>Thresholds of control, sorted. The chances keep the order of the row.</summary>
    readonly List<Number> opposingParm = [];
    readonly List<Number> propbroParm = [];

    public TalentBuff_limitPass(Player player, uint talentId, Number factor) : base(player, talentId, factor)
    {
        foreach (var (threshold, chance) in new TalentRow(talentId).Pairs(TalentConditionParamID.MultCondition, TalentRow.ErrorCN))
        {
            opposingParm.Add(Number.Parse(threshold));
            propbroParm.Add(chance);
        }
        ListSort.Sort(opposingParm, (a, b) => a.CompareTo(b));
    }

    public Player? CurPassTartget { get; private set; }

    public Player? GetCurPassTartget() => CurPassTartget;

    public bool TryActiveBuff()
    {
        if (!m_player.m_bWithBall)
            return false;
        if (opposingParm.Count == 0)
        {
            Debug.LogError("opposingParm和propbroParm参数数量不匹配或无配置");
            return false;
        }

        var control = AttrHelper.GetControlNumber(m_player, (uint)m_player.Attribute("control"));
        var level = opposingParm.FindIndex(threshold => (Number)control < threshold);
        if (level < 0)
            level = opposingParm.Count - 1;

        CurPassTartget = FindReceiver();
        var random = match.m_random.value;
        if (CurPassTartget == null || propbroParm[level] < random)
        {
            SetState(BState.InActive);
            return false;
        }
        Debug.LogFormat("2207 当前控球值：{0}，匹配阈值：{1}，对应系数：{2} 当前随机值{3} 当前是否有队友在距离内 {4} 传球对象 {5}", control, opposingParm[level],
            propbroParm[level], random, true, CurPassTartget);
        SetState(BState.Active);
        return true;
    }

    Player? FindReceiver()
    {
        foreach (var mate in m_player.m_team)
            if (mate != m_player && mate.CurState() is not (State.eFallGround or State.eRebound or State.eBlock)
                && m_player.GetDistToOther(mate) < workDistance)
                return mate;
        return null;
    }
}

/// <summary>Adds what the skill's own level says, when the role has the skill in a slot.</summary>
[Kind(BName.SwampPickAndRoll, starts: BState.Active)]
public sealed class TalentBuff_SwampPickAndRoll(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (!IsActive)
            return value;
        var skill = m_player.m_skillSystem.GetRoleInfoSkillInstanceById(GameConst.SWAMP_PICK_AND_ROLL, m_player.m_roleInfo);
        return skill != null && Player.GetSkillSpecialAttribute(param, skill) is { } spec
            ? value + spec.value
            : base.ApplyTalent(param, talentId, value, index);
    }
}

[Kind(BName.Teamgeist, starts: BState.Active), Gives(To.Mates, credited: true)]
public sealed class TalentBuff_Teamgeist(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.two);
}

/// <summary>One better attempt after the screen of a team-mate near by.</summary>
[Kind(BName.FeedBack_Teamgeist, starts: BState.None)]
public sealed class FeedBackBuff_Teamgeist(Player player, uint talentId, Number factor) : OneUseFeedback(player, talentId, factor)
{
    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.ePickAndRoll && sender != m_player && sender.m_team == m_player.m_team
            && sender.IsActive(BName.Teamgeist))
            SetActive(m_player.GetDistToOther(sender) < TalentBuff_Teamgeist.workDistance);
    }

    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount)
    {
        var result = base.ApplyFeedBackTalent(param, value, index, stackCount);
        m_player.hasTeamgeistValue = result != value;
        return result;
    }
}
