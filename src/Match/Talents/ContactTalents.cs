using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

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

    /// <summary>1 in attack, 2 in defence, 3 in both, as the marked player sees it.</summary>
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

/// <summary>When the holder is about to lose the ball, he may still pass it to a team-mate near by. The more control he has, the later in the row is the chance that applies.</summary>
[Kind(BName.limitPass, starts: BState.None)]
public sealed class TalentBuff_limitPass : AffectTalentBuff
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    /// <summary>Thresholds of control, sorted. The chances keep the order of the row.</summary>
    readonly List<Number> opposingParm = [];
    readonly List<Number> propbroParm = [];

    public TalentBuff_limitPass(Player player, uint talentId, Number factor) : base(player, talentId, factor)
    {
        foreach (var (threshold, chance) in new TalentRow(talentId).Pairs(TalentConditionParamID.MultCondition, TalentRow.ERROR_CN))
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
