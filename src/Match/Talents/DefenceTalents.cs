/*
 * Implements talents about blocking, marking, screens and beaten defenders as buffs that react to
 * match events, switch their own state and alter skill values or stamina. Several work in pairs:
 * one buff sits on the holder, and a feedback buff on a rival looks for it, or is called by it,
 * and changes that rival's own numbers. Control arrives through overrides such as OnEvent,
 * OnEnterState and GameUpdate, or through direct calls such as TryActiveBuff; SetState then
 * records whether the buff works, and ApplyTalent or ApplyFeedBackTalent answers queries for a
 * value. Static SharedParameter fields belong to a talent rather than to one holder, so the
 * feedback side can read them directly.
 */
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>Every block makes the holder better, up to five times.</summary>
[Kind(BName.ChafingFeast, starts: BState.Active)]
public sealed class TalentBuff_ChafingFeast(Player player, uint talentId, Number factor) : CountingTalent(player, talentId, factor)
{
    const int MAX_COUNT = 5;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent != AnimEvent.eBlock)
            return;
        // A fifth block brings the count from 4 to 5; a sixth gives min(6, 5) = 5 and still sets
        // the state again.
        SuccessCount = Math.Min(SuccessCount + 1, MAX_COUNT);
        SetState(BState.Active);
    }
}

/// <summary>Every pass that a rival makes near the defending holder makes him better, until his team attacks again.</summary>
[Kind(BName.ChaosSubsides, starts: BState.None)]
public sealed class TalentBuff_ChaosSubsides(Player player, uint talentId, Number factor) : CountingTalent(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer);
    public static readonly SharedParameter maxTimes = new(TalentConditionParamID.MultCondition);

    /// <summary>One count for all holders, on whatever side.</summary>
    static readonly PerMatch<int> curPassTimes = new(0);

    /// <summary>
    /// Answers with the shared count instead of one kept by the holder, so a pass noted through one
    /// holder changes what the others report too.
    /// </summary>
    protected override int Count => curPassTimes;

    /// <summary>
    /// A pass from exactly workDistance still counts. Passes made while the holder's side is not
    /// defending are ignored, whatever the distance.
    /// </summary>
    public void TryActiveBuff(Player passer)
    {
        var distance = m_player.GetDistToOther(passer);
        if (distance > workDistance || !Defends)
            return;
        // At the limit only the counting stops, not the activation: with a limit of 3, the fourth
        // near pass leaves the count at 3 and still sets the state below.
        if (curPassTimes.Value < maxTimes.Value)
            curPassTimes.Value++;
        Debug.LogFormat("防守回合 2205 球员距离:{0} ,{1} 进行传球，当前传球次数 {2} 激活 最大次数为{3}", passer.m_name, distance, curPassTimes.Value,
            maxTimes.Value);
        SetState(BState.Active);
    }

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        // The test for zero makes this a single reset for each attack: once the count is cleared,
        // later updates return here and neither set the state nor log again.
        if (!Attacks || curPassTimes.Value == 0)
            return;
        curPassTimes.Value = 0;
        SetState(BState.InActive);
        Debug.Log("进攻回合 2205 失效");
    }

    /// <summary>
    /// Traces multiplying parameters only. Value and result arrive ready-made, and nothing is
    /// changed here.
    /// </summary>
    protected override void Record(SkillSpecParam param, SkillSpec spec, PrecNumber value, PrecNumber result)
    {
        if (spec.paramOp != SkillSpecParamOp.eMulti)
            return;
        Debug.LogFormat("---------ApplyFeedBackTalent-eMulti -2205-：{0} 前的值：{1} ---- {2} ", param, value, spec.value);
        Debug.LogFormat("---------ApplyFeedBackTalent--2205-：{0} 后的值{1} ----", param, result);
    }
}

/// <summary>
/// The rivals' FeedBackBuff_CloseMarking looks for this buff on the player it is given, so its
/// presence is what matters there; Give adds a log line before the base class does the work.
/// </summary>
[Kind(BName.CloseMarking, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_CloseMarking(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    protected override void Give(Player receiver)
    {
        Debug.LogFormat("--2213-----{0}", currFeedBackBuffID);
        base.Give(receiver);
    }
}

/// <summary>Each heavily disturbed shot against a holder of the talent lowers the shooter's greatest stamina, again and again.</summary>
[Kind(BName.FeedBackBuff_CloseMarking, starts: BState.None)]
public sealed class FeedBackBuff_CloseMarking(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    /// <summary>
    /// The parameter is the defender and hides the constructor's player of the same name. The
    /// stamina that changes belongs to m_player, who carries this feedback.
    /// </summary>
    public void TryActiveBuff(Player player)
    {
        if (player.Buff<TalentBuff_CloseMarking>() == null)
            return;
        // The buff is active just around SetMaxStaminaByTalent, so the new maximum is worked out
        // with it switched on. It is switched off right afterwards, and the next call can go
        // through the same steps.
        SetState(BState.Active);
        Debug.LogFormat("--2213---生效前--{0} 最大体力值 {1}", m_player.m_name, m_player.m_stamina.m_maxStamina);
        m_player.m_stamina.SetMaxStaminaByTalent();
        Debug.LogFormat("--2213---生效后--{0} 最大体力值 {1}", m_player.m_name, m_player.m_stamina.m_maxStamina);
        SetState(BState.InActive);
    }
}

/// <summary>
/// Only supplies its presence and two shared numbers; the drain itself happens in
/// FeedBackBuff_CostStaminaInAOD on the side of the rivals.
/// </summary>
[Kind(BName.CostStaminaInAOD, starts: BState.Active, resets: false), Gives(To.Rivals, credited: true)]
public sealed class TalentBuff_CostStaminaInAOD(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter costStaminaPreSec = new(TalentConditionParamID.StaminaCostPreSec);

    /// <summary>The least <see cref="AOD.Zone"/> in which a marker counts.</summary>
    public static readonly SharedParameter ValidZone = new(TalentConditionParamID.Zone);
}

/// <summary>With the ball, the holder loses stamina as long as somebody with the talent marks him.</summary>
[Kind(BName.FeedBack_CostStaminaInAOD, starts: BState.None)]
public sealed class FeedBackBuff_CostStaminaInAOD(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    /// <summary>
    /// Worked out from ball and markers at each read. The ball is tested first, which spares the
    /// search through the rivals while he does not have it.
    /// </summary>
    protected override bool? ActiveWhile => m_player.m_bWithBall && IsMarked;

    bool IsMarked
    {
        get
        {
            foreach (var rival in m_player.rivalTeam)
                if (Marks(rival))
                    return true;
            return false;
        }
    }

    /// <summary>
    /// Zones are compared as integers, so the order of the members of AOD.Zone matters: a rival
    /// marks from ValidZone upwards, that zone included.
    /// </summary>
    bool Marks(Player rival) => rival.Buff<TalentBuff_CostStaminaInAOD>() != null
        && (int)m_player.m_AOD.GetStateByPlayer(rival) >= (int)TalentBuff_CostStaminaInAOD.ValidZone.Value;

    /// <summary>
    /// The rate is per second, so a rate of 6 with a dt of 0.5 costs 3. Two markers cost no more
    /// than one: the stamina is taken once, and the loop afterwards only enters each marker in his
    /// own statistics.
    /// </summary>
    public override void ApplyFeedBackTalent(Number dt)
    {
        if (!IsActive)
            return;
        var stamina = m_player.m_stamina;
        var before = stamina.m_curStamina;
        var cost = TalentBuff_CostStaminaInAOD.costStaminaPreSec * dt;
        stamina.ConsumeStamina(cost);
        foreach (var rival in m_player.rivalTeam)
            if (Marks(rival))
                rival.mStatistics.SetTalentMatchSkillCuccessInfo((uint)m_name, 0);
        // Comparing with the stamina from before the call keeps the log quiet when nothing was
        // taken.
        if (stamina.m_curStamina != before)
            Debug.LogFormat("{0} ConsumeStamina pre Stamina {1} minus {2} to {3}, perseconds minus = {4}", m_name, before, cost,
                stamina.m_curStamina, TalentBuff_CostStaminaInAOD.costStaminaPreSec.Value);
    }
}

[Kind(BName.DefendPose, starts: BState.None), Gives(To.Rivals)]
public sealed class TalentBuff_DefendPose(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>Grows stronger with each crossover; reads the row whose id is its kind.</summary>
[Kind(BName.FeedBack_DefendPose, starts: BState.Active)]
public sealed class FeedBackBuff_DefendPose(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    SpecialParameters specials;
    /// <summary>
    /// Rises with each crossover event and has no upper limit here.
    /// </summary>
    int SuccessCount;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent != AnimEvent.eCrossOver)
            return;
        SuccessCount++;
        SetState(BState.Active);
    }

    /// <summary>A factor is first multiplied by the count, and then applied that many times.</summary>
    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount)
    {
        // Without a row for this parameter the value goes back untouched, and m_fixed is not
        // applied either.
        if (!IsActive || specials.Find(param, (uint)m_name, 0) is not { } spec)
            return value;
        // The count enters here and, for a factor, again through the loop. With a value of 10 and
        // two crossovers, adding 3 gives 10 + 6 = 16, while a factor of 1.5 gives a bonus of 3 and
        // 10 * 3 * 3 = 90. Before the first crossover the bonus is zero and the loop does not run,
        // so only m_fixed acts.
        var bonus = spec.value * SuccessCount;
        if (spec.paramOp == SkillSpecParamOp.eAdd)
            value += bonus;
        else if (spec.paramOp == SkillSpecParamOp.eMulti)
            for (var i = 0; i < SuccessCount; i++)
                value *= bonus;
        return value * m_fixed;
    }
}

[Kind(BName.DefenseCrossSteal, starts: BState.Active)]
public sealed class TalentBuff_DefenseCrossSteal(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>Says from where a crossover can be stolen early.</summary>
[Kind(BName.DefenseCrossStealEarly, starts: BState.Active)]
public sealed class TalentBuff_DefenseCrossStealEarly(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter Dist = new(TalentConditionParamID.DistToPlayer);
    public static readonly SharedParameter Angle = new(TalentConditionParamID.MaxAngle);
}

/// <summary>
/// Needs no code because its presence is the signal: FeedBackBuff_Demoralize asks whether the
/// scorer has it.
/// </summary>
[Kind(BName.Demoralize, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_Demoralize(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>Each goal of a rival with the talent weighs on the player, up to the row's count.</summary>
[Kind(BName.FeedBackBuff_Demoralize, starts: BState.Active)]
public sealed class FeedBackBuff_Demoralize(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    readonly Number Count = new TalentRow(talentId).Value(TalentConditionParamID.MultCondition);
    /// <summary>
    /// Goals counted so far; ApplyFeedBackTalent uses this number as its stack count.
    /// </summary>
    int _enterTimes;

    public override void OnGoal(UBasket basket, UBasketball ball)
    {
        // A goal counts only with a known scorer from the other team who has the talent. The limit
        // is tested before the increment: with a Count of 3, the third goal passes because 2 is
        // below 3, and the fourth is ignored.
        if (ball.m_actor is not { } scorer || scorer.m_team == m_player.m_team || scorer.Buff<TalentBuff_Demoralize>() == null
            || _enterTimes >= Count)
            return;
        _enterTimes++;
        Debug.LogFormat("-------天赋2211，{0} 当前进球者：{1},叠加次数{2} {3}", m_player.m_name, scorer, _enterTimes, Count);
    }

    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount)
    {
        // The buff starts active, so the count has to keep values unchanged until the first goal.
        // Parameters other than these three are never affected.
        if (_enterTimes == 0 || param is not (SkillSpecParam.eShoot_rate or SkillSpecParam.eRebound_height or SkillSpecParam.eBlock_rate))
            return value;
        Debug.LogFormat("---2211 当前触发球员:{0}，触发buff：{1} 触发前value{2} ---{3}", m_player.m_name, param, value, _enterTimes);
        // The caller's stackCount is replaced by the goals counted here, which is how the effect
        // grows from goal to goal.
        var result = base.ApplyFeedBackTalent(param, value, 0, _enterTimes);
        Debug.LogFormat("---2211 当前触发球员:{0}，触发buff：{1} 触发后value{2}", m_player.m_name, param, result);
        return result;
    }
}

[Kind(BName.EnterHoldLuck, starts: BState.Active)]
public sealed class TalentBuff_EnterHoldLuck(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>Works while the holder recovers from a block that failed.</summary>
[Kind(BName.BlockFail, starts: BState.None), Gives(To.Rivals)]
public sealed class TalentBuff_FailBlock(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    /// <summary>
    /// Entry and exit must name the same state, because FeedBackBuff_FailBlock asks a rival's buff
    /// whether it is active; without the exit it would go on counting after he has recovered.
    /// </summary>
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
    /// <summary>
    /// The three events are grouped before the &amp;&amp; applies, so a shot, a dunk and a layup
    /// all need a failed blocker nearby. Any other event passes false and switches the buff off.
    /// </summary>
    public override void PreEvent(AnimEvent animEvent, Player sender, object? context) =>
        SetActive(animEvent is AnimEvent.eShoot or AnimEvent.eDunk or AnimEvent.eLayup && IsNearFailedBlock);

    bool IsNearFailedBlock
    {
        get
        {
            // One rival is enough. His distance has to be below workDistance; exactly at it he
            // does not count.
            foreach (var rival in m_player.rivalTeam)
                if (rival.IsActive(BName.BlockFail) && m_player.GetDistToOther(rival) < TalentBuff_FailBlock.workDistance)
                    return true;
            return false;
        }
    }
}

/// <summary>A defender who was beaten by a crossover pays with stamina.</summary>
[Kind(BName.HurricaneBreakthrough, starts: BState.Active)]
public sealed class TalentBuff_HurricaneBreakthrough(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    static readonly SharedParameter _stamina = new(SkillSpecParam.eHurricaneBreakthroughRate, Number.one);

    /// <summary>
    /// Charges the defender the holder is up against. He must already be in eCrossed when this is
    /// called, so the call has to follow the state change that the crossover causes.
    /// </summary>
    public void ActiveTalent()
    {
        if (m_player.m_defenseTarget is not { } target)
            return;
        var stamina = target.m_stamina;
        var state = target.CurState();
        Debug.LogFormat("---2209突破成功前，防守者:{0},当前体力 {1},当前防守者状态{2}，是否为僵直{3}", target.m_name, stamina.m_curStamina, state,
            state == State.eCrossed);
        if (state != State.eCrossed)
            return;
        // Never asks for more than he has: with 5 left and a charge of 20, only 5 are consumed.
        var amount = Math.Min(stamina.m_curStamina, _stamina);
        stamina.ConsumeStamina(amount);
        Debug.LogFormat("---2209突破成功后,防守者:{0},消耗体力 {1},当前体力{2}", target.m_name, amount, stamina.m_curStamina);
    }
}

/// <summary>A wider angle for blocks near the basket.</summary>
[Kind(BName.InsidePlayMaker, starts: BState.InActive)]
public sealed class TalentBuff_InsidePlayeMaker(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter MaxDist = new(TalentConditionParamID.Dist2Basket, Number.max);

    /// <summary>
    /// Depends on the holder's position alone and needs no event; at exactly MaxDist the talent
    /// still works.
    /// </summary>
    protected override bool? ActiveWhile => DistanceToBasket <= MaxDist;

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (IsActive)
            Debug.LogFormat("---------2202 当前距离篮筐距离：{0},{1}", DistanceToBasket, MaxDist.Value);
    }

    /// <summary>
    /// The base class works out the new value. This override only keeps it from being applied while
    /// the buff is inactive, and logs both sides.
    /// </summary>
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

/// <summary>During his screen the holder unsettles the rivals who face him from in front or behind.</summary>
[Kind(BName.IronCurtain, starts: BState.InActive), Gives(To.Rivals)]
public sealed class TalentBuff_IronCurtain(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    readonly SkillRates skill = new(player, talentId, GameConst.IRON_CURTAIN);

    /// <summary>
    /// The row must list front angle, front distance, rear angle and rear distance in this order;
    /// further numbers are ignored. With fewer than four, all limits are zero, and a rival at any
    /// distance above zero is outside both sectors.
    /// </summary>
    readonly (Number FrontAngle, Number FrontDistance, Number RearAngle, Number RearDistance) sectors =
        new TalentRow(talentId).Numbers(TalentConditionParamID.MultCondition) is [var frontAngle, var frontDistance, var rearAngle, var rearDistance, ..]
            ? (frontAngle, frontDistance, rearAngle, rearDistance)
            : default;

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState == State.ePickAndRoll)
            SetState(BState.Active);
    }

    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState == State.ePickAndRoll)
            SetState(BState.InActive);
    }

    /// <summary>
    /// The search is repeated at each update of the screen, so a rival who walks into a sector late
    /// is caught too, and one who stays there has his state set anew.
    /// </summary>
    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (IsActive)
            FindEnemiesInSector();
    }

    void FindEnemiesInSector()
    {
        foreach (var rival in m_player.rivalTeam)
        {
            var distance = m_player.GetDistToOther(rival);
            var direction = m_player.GetDirToOther(rival);
            // Angles are measured from the middle line to either side, so a FrontAngle of 30
            // covers 60 degrees in all. Angle and distance limits are inclusive.
            var front = distance <= sectors.FrontDistance && Vector3.Angle(m_player.forward, direction) <= sectors.FrontAngle;
            var rear = distance <= sectors.RearDistance && Vector3.Angle(-m_player.forward, direction) <= sectors.RearAngle;
            // The rival must also look towards the holder, within QTR_CIRCLE of the way back to
            // him. If both sectors fit, he is treated as being in front, since only that flag is
            // passed on. Rivals without the feedback buff are skipped.
            if ((front || rear) && Vector3.Angle(rival.forward, -direction) <= Math.QTR_CIRCLE)
                rival.Buff<FeedBackBuff_IronCurtain>()?.SetTalentState(front, skill.Total, this);
        }
    }

    /// <summary>One of the rivals has felt it.</summary>
    internal void ActiveCallback(Player target) => ActiveTalent(m_player, target, m_buffID);
}

/// <summary>In front of the screen a rival disturbs shots worse, behind it he blocks worse. While it is active, every query makes a draw.</summary>
[Kind(BName.FeedBackBuff_IronCurtain, starts: BState.None, timed: true)]
public sealed class FeedBackBuff_IronCurtain(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    readonly Number _validTime = new TalentRow(talentId).Value(TalentConditionParamID.ValidTime);
    Number _extraRates;
    bool _isFrontOrRear;
    /// <summary>
    /// The last holder to reach this player; a later one replaces him together with his sector and
    /// his chance.
    /// </summary>
    TalentBuff_IronCurtain? screener;

    /// <summary>
    /// The fields are filled before SetState, so side, chance and screener already belong together
    /// when the buff becomes active.
    /// </summary>
    public void SetTalentState(bool isFrontOrRear, Number extraRates, TalentBuff_IronCurtain by)
    {
        _isFrontOrRear = isFrontOrRear;
        _extraRates = extraRates;
        screener = by;
        SetState(BState.Active, _validTime);
    }

    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount)
    {
        // The draw comes before the test of the parameter. Swapping them would change how many
        // random numbers are used and shift later draws. A draw equal to the chance succeeds: with
        // 0.3, a draw of 0.3 passes and 0.31 fails.
        if (!IsActive || match.m_random.value > _extraRates
            || param != (_isFrontOrRear ? SkillSpecParam.eDisturb : SkillSpecParam.eBlock_rate))
            return value;
        // Reported only after draw and parameter have both fitted, so a query that changes nothing
        // is not credited to the screener.
        screener?.ActiveCallback(m_player);
        return base.ApplyFeedBackTalent(param, value, 0, 1);
    }
}
