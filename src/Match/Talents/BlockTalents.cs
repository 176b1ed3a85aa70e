using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>A wider angle for blocks.</summary>
[Kind(BName.AddBlockArea, starts: BState.Active, resets: false)]
public sealed class TalentBuff_AddBlockArea(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>One better chance for each block under the basket.</summary>
[Kind(BName.AddBlockRateInNear, starts: BState.None)]
public sealed class TalentBuff_AddBlockRateInNear(Player player, uint talentId, Number factor) : OneUseTalent(player, talentId, factor)
{
    public override void OnPreEnterState(PlayerState? last, PlayerState state) =>
        SetActive(state.m_eState == State.eBlock && m_player.area == Area.eNear);

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (m_state == BState.InActive)
            Debug.LogFormat("TalentBuff_AddBlockRateInNear InActive : {0}", value);
        return base.ApplyTalent(param, talentId, value, index);
    }
}

/// <summary>A wider angle for blocks near the basket.</summary>
[Kind(BName.InsidePlayMaker, starts: BState.InActive)]
public sealed class TalentBuff_InsidePlayeMaker(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter MaxDist = new(TalentConditionParamID.Dist2Basket, Number.max);

    protected override bool? ActiveWhile => DistanceToBasket <= MaxDist;

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (IsActive)
            Debug.LogFormat("---------2202 当前距离篮筐距离：{0},{1}", DistanceToBasket, MaxDist.Value);
    }

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (!IsActive)
            return value;
        Debug.LogFormat("---------2202生效的前的盖帽范围：{0}", value);
        var result = base.ApplyTalent(param, talentId, value, index);
        Debug.LogFormat("---------2202生效的后的盖帽范围：{0}", result);
        return result;
    }
}

/// <summary>Every block makes the holder faster and his next blocks better, up to five times.</summary>
[Kind(BName.ChafingFeast, starts: BState.Active)]
public sealed class TalentBuff_ChafingFeast(Player player, uint talentId, Number factor) : CountingTalent(player, talentId, factor)
{
    const int MAX_COUNT = 5;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent != AnimEvent.eBlock)
            return;
        SuccessCount = Math.Min(SuccessCount + 1, MAX_COUNT);
        SetState(BState.Active);
    }
}

/// <summary>Every block that fails makes the next ones better, up to the row's limit.</summary>
[Kind(BName.BackboardFool, starts: BState.Active)]
public sealed class TalentBuff_BackboardFool(Player player, uint talentId, Number factor) : CountingTalent(player, talentId, factor)
{
    readonly int overlyCount = new TalentRow(talentId).OverlyingCount;

    public void ActiveTalent(bool success)
    {
        if (success)
            return;
        SuccessCount = Math.Min(SuccessCount + 1, overlyCount);
        SetState(BState.Active);
    }
}

/// <summary>Attempts near the holder are worse while he recovers from a block that failed.</summary>
[Kind(BName.BlockFail, starts: BState.None), Gives(To.Rivals)]
public sealed class TalentBuff_FailBlock(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState == State.eBlockFail)
            SetState(BState.Active);
    }

    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState == State.eBlockFail)
            SetState(BState.InActive);
    }
}

/// <summary>Changes one attempt that is made near a rival whose block has failed.</summary>
[Kind(BName.FeedBack_BlockFail, starts: BState.None)]
public sealed class FeedBackBuff_FailBlock(Player player, uint talentId, Number factor) : OneUseFeedback(player, talentId, factor)
{
    public override void PreEvent(AnimEvent animEvent, Player sender, object? context) =>
        SetActive(animEvent is AnimEvent.eShoot or AnimEvent.eDunk or AnimEvent.eLayup && IsNearFailedBlock);

    bool IsNearFailedBlock
    {
        get
        {
            foreach (var rival in m_player.rivalTeam)
                if (rival.IsActive(BName.BlockFail) && m_player.GetDistToOther(rival) < TalentBuff_FailBlock.workDistance)
                    return true;
            return false;
        }
    }
}

/// <summary>A shooter who makes blockers near him worse.</summary>
[Kind(BName.BallMaster, starts: BState.InActive), Gives(To.Rivals, optional: true)]
public sealed class TalentBuff_BallMaster(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    protected override bool? ActiveWhile => HasRivalWithin(workDistance);

    public bool CheckBuffState() => IsActive;
}

/// <summary>Changes the blocks that a player tries near a shooter with the talent.</summary>
[Kind(BName.FeedBack_BallMaster, starts: BState.Active)]
public sealed class FeedBack_BallMaster(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    /// <param name="distance">Between the blocker, who has the feedback, and the shooter.</param>
    public bool CheckBuffActive(Number distance)
    {
        SetActive(distance <= workDistance);
        return IsActive;
    }
}

/// <summary>
/// After a team-mate has scored near him, the holder blocks better and at a wider angle, until the next goal or the end
/// of the attack clock.
/// </summary>
[Kind(BName.ReverseBlockade_Two, starts: BState.InActive)]
public sealed class TalentBuff_ReverseBlockade_Two(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    protected override bool? ActiveWhile => match.m_gameTime._count24TimeSec <= Number.zero ? false : null;

    /// <summary>Each goal that counts starts the effect anew.</summary>
    public override void OnGoal(UBasket basket, UBasketball ball)
    {
        SetState(BState.InActive);
        if (ball.m_actor is { } scorer && scorer != m_player && scorer.m_team == m_player.m_team && m_player.GetDistToOther(scorer) <= workDistance)
            SetState(BState.Active);
    }
}

/// <summary>A block may throw the attacker back.</summary>
[Kind(BName.RuthlessBlockade, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_RuthlessBlockade(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    readonly SkillRates skill = new(player, talentId, GameConst.RUTHLESS_BLOCKADE);

    public void TryActiveFeedBackBuff(Player attacker)
    {
        Debug.LogFormat("-----TryActiveFeedBackBuff 激活等级: {0} 概率： {1} 强化等级 ：{2}  强化概率: {3}", skill.Level, skill.Rate, skill.StrengthLevel,
            skill.ExtraRate);
        if (skill.Total < match.m_random.value || !skill.IsLearned)
            return;
        ActiveTalent(m_player, attacker, m_buffID);
        ActiveFeedBackBuff(attacker);
    }

    void ActiveFeedBackBuff(Player attacker)
    {
        attacker.Buff<FeedBack_RuthlessBlockade>()?.SetTalentState();
        attacker.m_StateMachine.SetState(State.eBackDown);
        m_player.eventHandler.NotifyOnEvent(PlayerActionEventHandler.AnimEvent.eRuthlessBlockade, m_player);
    }
}

/// <summary>Slows an attacker for a while after a block has thrown him back.</summary>
[Kind(BName.FeedBack_RuthlessBlockade, starts: BState.None, timed: true)]
public sealed class FeedBack_RuthlessBlockade(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    readonly Number _validTime = new TalentRow(talentId).Value(TalentConditionParamID.ValidTime);

    public void SetTalentState()
    {
        SetState(BState.Active, _validTime);
        ActiveTalent(m_player, m_player, buffID);
    }
}

/// <summary>After blocking a player of certain positions the holder can shoot from further out, until he scores.</summary>
[Kind(BName.TitForTat, starts: BState.None)]
public sealed class TalentBuff_TitForTat : AffectTalentBuff
{
    static readonly PerMatch<List<uint>> careerParams = new(() => []);
    bool isActive;

    public TalentBuff_TitForTat(Player player, uint talentId, Number factor) : base(player, talentId, factor)
    {
        var positions = new TalentRow(talentId).Ids(TalentConditionParamID.MultCondition);
        if (positions.Count > 0)
            careerParams.Value = [.. positions.Take(2)];
    }

    protected override bool? ActiveWhile => isActive;

    public void TryActiveTalent(Player player)
    {
        if (!careerParams.Value.Contains((uint)player.m_position))
            return;
        Debug.Log("2208 Talent active");
        isActive = true;
    }

    public override void OnGoal(UBasket basket, UBasketball ball)
    {
        if (ball.m_actor != m_player || !isActive)
            return;
        isActive = false;
        SetState(BState.InActive);
    }
}

/// <summary>Blocked in a shot, the holder may shoot again.</summary>
[Kind(BName.ShootAfterBlock, starts: BState.Active, resets: false)]
public sealed class TalentBuff_ShootAfterBlock(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public readonly Number skillActiveReate = new TalentRow(talentId).Value(TalentConditionParamID.SkillActiveRate);
}

/// <summary>Blocked in a layup or dunk, the holder may still shoot.</summary>
[Kind(BName.UnbendingLayUpShot, starts: BState.Active)]
public sealed class TalentBuff_UnbendingLayUpShot(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public readonly Number skillActiveReate = new TalentRow(talentId).Value(TalentConditionParamID.SkillActiveRate);
}

/// <summary>Blocked in a layup that can turn into a pass, the holder may still pass.</summary>
[Kind(BName.PassAfterBlock, starts: BState.Active)]
public sealed class TalentBuff_PassAfterBlock(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>How likely the catcher fumbles that pass.</summary>
    public readonly Number skillActiveReate = new TalentRow(talentId).Value(TalentConditionParamID.SkillActiveRate);
}
