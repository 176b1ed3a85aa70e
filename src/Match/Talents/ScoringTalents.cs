/*
 * Changes how a player's shots, layups and dunks turn out, with one class for each talent. The
 * Kind attribute sets the state in which a talent starts; hooks for the ball, events and player
 * states, or an ActiveWhile rule, then switch it on and off. Value queries arrive in ApplyTalent,
 * where an override returns the value untouched if its conditions fail, and otherwise uses the
 * base class or its own formula. TalentBuff_GhostLayup works through a partner buff that it
 * switches on the rival team. Classes without a body leave everything to their attribute and base
 * class.
 */
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>Each ball that the holder gets deals him a card: it helps him in one way, in all ways or not at all until he loses the ball.</summary>
[Kind(BName.CardSage, starts: BState.None)]
public sealed class TalentBuff_CardSage(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    /// <summary>
    /// These numbers are positions in the cards list, so the entries of the talent's row must keep
    /// the same order.
    /// </summary>
    const int ANTI_DISTURB_CARD = 0;
    const int ANTI_BLOCK_CARD = 1;
    const int SHOOT_RATE_CARD = 2;
    /// <summary>
    /// Position 3 has no constant: a fourth entry in the row is the card that matches no parameter
    /// and so helps nothing. With four entries the joker lies just past the end of the list.
    /// </summary>
    const int JOKER_CARD = 4;

    /// <summary>The upper limit of the draw for each card, and the effect that is shown for it.</summary>
    readonly List<(Number Threshold, int EffectId)> cards =
        [.. new TalentRow(talentId).Pairs(TalentConditionParamID.MultCondition, TalentRow.ERROR_CN).Select(card => (Number.Parse(card.Key), (int)card.Value))];

    /// <summary>
    /// Keeps the last draw even after the ball is lost, and starts at 0, which is also a real card.
    /// It therefore means something only while IsActive holds.
    /// </summary>
    int currtBuffIndex;

    public override void OnGrabBall(UBasketball ball, bool caught)
    {
        // Tested before the draw, so a grab that doesn't count uses up no random number and leaves
        // the old card in place.
        if (cards.Count == 0 || ball.m_ballState != BallState.eUseBall || ball.m_owner != m_player)
            return;
        currtBuffIndex = GetValueByRandom(match.m_random.value);
        // The joker can lie outside the list, so the bounds check gives it effect 0 where indexing
        // would throw.
        OnSetEffectId(currtBuffIndex < cards.Count ? cards[currtBuffIndex].EffectId : 0);
        Debug.LogFormat("-2206-当前持球者{0}, 对应特效:{1}", ball.m_owner, curEffectId);
        SetState(BState.Active);
    }

    /// <summary>Beyond the last threshold lies the joker.</summary>
    int GetValueByRandom(Number random)
    {
        Debug.LogFormat("2066 当前随机值 {0}", random);
        // The first threshold above the draw wins, so the row must list them in ascending order,
        // and a card's chance is the gap to the one before. With 0.3, 0.6 and 0.8, a draw of 0.6
        // is not below the second and yields index 2.
        for (var i = 0; i < cards.Count; i++)
            if (random < cards[i].Threshold)
                return i;
        return JOKER_CARD;
    }

    public override void OnDropBall(UBasketball ball)
    {
        Debug.LogFormat("-2206-OnDropBall 当前持球者{0}", ball.m_owner);
        SetState(BState.InActive);
    }

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        // Parameters outside these three get -1, which the test below rejects before it looks at
        // the joker. Even the joker changes just these three.
        var card = param switch
        {
            SkillSpecParam.eAnti_disturb => ANTI_DISTURB_CARD,
            SkillSpecParam.eShoot_antiBlock => ANTI_BLOCK_CARD,
            SkillSpecParam.eShoot_rate => SHOOT_RATE_CARD,
            _ => -1,
        };
        // && binds tighter than ||, so the last two comparisons belong together: the card must
        // differ from both the match and the joker to be refused. For eShoot_rate, index 2 or 4
        // passes, while 0, 1 and 3 return the value unchanged.
        if (!IsActive || card < 0 || currtBuffIndex != card && currtBuffIndex != JOKER_CARD)
            return value;
        Debug.LogFormat("-2206- param ：{0} 影响前：{1}，currtBuffIndex {2}", param, value, currtBuffIndex);
        var result = base.ApplyTalent(param, talentId, value, index);
        Debug.LogFormat("-2206- param ：{0} 影响后：{1}", param, result);
        return result;
    }
}

[Kind(BName.ColdBloodTime, starts: BState.Active, greeting: ">>>>>, ColdBloodTime.ctor")]
public sealed class TalentBuff_ColdBloodTime(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.CriticalStrike, starts: BState.Active, resets: false)]
public sealed class TalentBuff_CriticalStrike(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Better attempts after a crossover that beat the defender, as long as the ball stays in use.</summary>
[Kind(BName.CrossOver, starts: BState.None)]
public sealed class TalentBuff_CrossOver(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public override void OnExitState(PlayerState state)
    {
        // A crossover that failed also ends the bonus of an earlier one that succeeded. Leaving
        // any other state changes nothing here.
        if (state is PlayerState_CrossOver crossOver)
            SetState(crossOver.crossSucess ? BState.Active : BState.None);
    }

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        // The negated pattern also matches a null ball, so the bonus ends when the scene has none.
        if (IsActive && match.mCurScene.mBall is not { m_ballState: BallState.eUseBall })
            SetState(BState.None);
    }
}

/// <summary>After enough mid-range shots that scored, the next shot has a bonus.</summary>
[Kind(BName.DetonationTime, starts: BState.InActive)]
public sealed class TalentBuff_DetonationTime(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    readonly SkillRates skill = new(player, talentId, GameConst.DETONATION_TIME);
    readonly List<int> _skillActiveOverlyingCount = new TalentRow(talentId).Counts(TalentConditionParamID.SkillActiveOverlyingCount);

    /// <summary>
    /// Grows while the bonus is still being earned and goes back to zero with the shot that uses
    /// the bonus up.
    /// </summary>
    uint SuccessCount;

    /// <summary>The bonus is earned and waits for the next shot.</summary>
    bool isActive;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent != AnimEvent.eShoot || Attempt.Scores(animEvent, context) is not { } scores)
            return;
        // The first shot with a verdict while the bonus is active uses it up, hit or miss and from
        // any distance, and does not count towards the next one.
        if (IsActive)
        {
            SetState(BState.InActive);
            SuccessCount = 0;
            isActive = false;
        }
        else if (scores && sender.area == Area.eMiddle && match.m_random.value <= skill.Total && skill.IsLearned)
        {
            // A hit from the middle distance counts only if it also wins the draw against
            // skill.Total. The condition draws before it asks IsLearned, so swapping the two would
            // change how many random numbers the match uses.
            SuccessCount++;
            // The number needed depends on the skill's level. If it is 3, the first two counted
            // hits stop here and the third switches the bonus on.
            if (SuccessCount < _skillActiveOverlyingCount.AtLevel(skill.Level))
                return;
            isActive = true;
            SetState(BState.Active);
        }
    }

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState != State.eShoot)
            return;
        // Reports the use of the bonus while the flag is still set. OnEvent clears the flag on the
        // shot event, so the shooting state has to be entered before that event arrives.
        if (isActive)
            ActiveTalent(m_player, null, m_buffID);
        Debug.LogFormat("-----天赋2143-当前状态：{0}，激活 ： {1} ", state, m_state);
    }
}

[Kind(BName.EnlargeDunkArea, starts: BState.Active, resets: false)]
public sealed class TalentBuff_EnlargeDunkArea(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Helps plain layups from the middle distance.</summary>
[Kind(BName.FinalAnswer, starts: BState.Active, resets: false)]
public sealed class TalentBuff_FinalAnswer(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>
    /// The talent stays active and the limits are checked at each query. The area comes from the
    /// layup state, not from the player's area property, and a missing skill instance fails the
    /// pattern and leaves the value alone.
    /// </summary>
    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index) =>
        m_player.m_StateMachine.m_curState is PlayerState_Skill { m_eState: State.eLayup, m_skillArea: Area.eMiddle }
        && m_player.m_toSkillInstance is { skill.subtype: SkillSubType.BASIC }
            ? base.ApplyTalent(param, talentId, value, index)
            : value;
}

[Kind(BName.Fiskel, starts: BState.Active, resets: false)]
public sealed class TalentBuff_Fiskel(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Every goal makes the holder harder to disturb, every dunk harder to block, up to five times.</summary>
[Kind(BName.FlyingAttacker, starts: BState.Active)]
public sealed class TalentBuff_FlyAttacker(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>
    /// Limits each of the two counters on its own, so both can reach five.
    /// </summary>
    const int MAXOVERNUM = 5;

    readonly Number mIgnoreDisturb = new TalentRow(talentId).Value(TalentConditionParamID.IgnoreDisturbAdd);
    readonly Number mIgnoreBlock = new TalentRow(talentId).Value(TalentConditionParamID.IgnoreBlockAdd);

    public int mOverDunkTimes;
    public int mOverShootTimes;

    /// <summary>Dunks that cannot be blocked throw down who stands near.</summary>
    public bool HitDown { get; set; } = new TalentRow(talentId).Value(TalentConditionParamID.HitDown) == Number.one;

    public override void OnGoal(UBasket basket, UBasketball ball)
    {
        if (ball.m_actor != m_player)
            return;
        // A goal raises one counter only: a dunk counts against blocks, any other goal against
        // disturbance.
        if (ball.m_isDunk)
            mOverDunkTimes = Math.Min(mOverDunkTimes + 1, MAXOVERNUM);
        else
            mOverShootTimes = Math.Min(mOverShootTimes + 1, MAXOVERNUM);
    }

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        Debug.Assert(param is SkillSpecParam.eIgnore_Disturb or SkillSpecParam.eIgnore_Block);
        // Whatever is not eIgnore_Disturb is handled as a block query, which is why the assertion
        // above admits just two parameters.
        var (times, add) = param == SkillSpecParam.eIgnore_Disturb ? (mOverShootTimes, mIgnoreDisturb) : (mOverDunkTimes, mIgnoreBlock);
        // The bonus grows in a straight line on top of the base result. With an add of 0.1, three
        // goals give a factor of 1.3 and five or more give 1.5; with no goals the factor is 1.
        var result = base.ApplyTalent(param, talentId, value, index) * (Number.one + add * times);
        Debug.LogFormat("apply param:{0} over times:{1} value {2}, player:{3}", param, times, result, m_player);
        return result;
    }
}

/// <summary>A better shot straight from a catch.</summary>
[Kind(BName.GetBallAndShoot, starts: BState.None)]
public sealed class TalentBuff_GetBallAndShoot(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.eCatchPassBall)
            SetState(BState.Active);
        else if (animEvent == AnimEvent.eFakePrepareShoot && IsActive)
            SetState(BState.InActive);
    }

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        // Moving with the ball ends the bonus, so it lasts only while the holder stays where he
        // caught it.
        if (IsActive && IsMoveWithBall(state))
            SetState(BState.InActive);
    }
}

/// <summary>Layups with certain skills shorten the rivals' reach for a block.</summary>
[Kind(BName.GhostLayup, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_GhostLayup(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    readonly List<uint> _skillIds = new TalentRow(talentId).Ids(TalentConditionParamID.MultCondition);

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        // Without a current skill there is no id to compare, so the rivals' buff is left as it is.
        if (state.m_eState != State.eLayup || m_player.m_skillSystem.GetCurSkill() is not { } layup)
            return;
        Debug.LogFormat("--2200-----当前上篮技能id {0}", layup.skill.id);
        if (_skillIds.Contains(layup.skill.id))
            Switch<FeedBackBuff_GhostLayup>(m_player.rivalTeam, BState.Active);
    }

    public override void OnExitState(PlayerState state)
    {
        // Switches off after every layup without asking which skill it was, so nothing has to be
        // remembered from the entry.
        if (state.m_eState == State.eLayup)
            Switch<FeedBackBuff_GhostLayup>(m_player.rivalTeam, BState.InActive);
    }
}

/// <summary>
/// Sits on the rivals and has no triggers of its own: TalentBuff_GhostLayup switches it on and off
/// from the other team.
/// </summary>
[Kind(BName.FeedBackBuff_GhostLayup, starts: BState.None)]
public sealed class FeedBackBuff_GhostLayup(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

/// <summary>The score difference scales the value, up to eight points: index 0 counts for a lead, 1 for a deficit.</summary>
[Kind(BName.IndomitableFighter, starts: BState.Active, resets: false)]
public sealed class TalentBuff_IndomitableFighter(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    const int MAX_MARGIN = 8;

    /// <summary>
    /// The row must hold exactly three numbers. Otherwise all three are zero, the factor in
    /// ApplyTalent becomes 1 and the score has no effect.
    /// </summary>
    readonly (Number Square, Number Linear, Number Constant) pow =
        new TalentRow(talentId).Numbers(TalentConditionParamID.MultCondition, TalentRow.ERROR) is [var square, var linear, var constant]
            ? (square, linear, constant)
            : default;

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        var lead = match.GetSideScore(m_player.m_team.m_side) - match.GetSideScore(m_player.rivalTeam.m_side);
        // In a tie neither index applies, so the value stays as it is.
        if (lead == 0 || index != (lead > 0 ? 0 : 1))
            return value;
        // The cap comes before the square. Ten points behind counts as 8: with 0.01, 0.02 and 0.05
        // the factor is 0.64 + 0.16 + 0.05 + 1 = 1.85. The base class is not asked.
        Number margin = Math.Min(Math.Abs(lead), MAX_MARGIN);
        return value * (pow.Square * margin * margin + pow.Linear * margin + pow.Constant + Number.one);
    }
}

/// <summary>For a while after a catch, as long as the holder keeps the ball.</summary>
[Kind(BName.InfiniteRelay, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_InfiniteRelay(Player player, uint talentId, Number factor)
    : TimedTalent<TalentBuff_InfiniteRelay>(player, talentId, factor)
{
    /// <summary>
    /// Gives null, not true, while he has the ball: possession alone is no reason to start, which
    /// is left to the catch in OnEvent.
    /// </summary>
    protected override bool? ActiveWhile => m_player.m_bWithBall ? null : false;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.eCatchPassBall)
            ActiveTalent();
    }
}

[Kind(BName.InsideStrong, starts: BState.InActive)]
public sealed class TalentBuff_InsideStrong(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>
    /// One limit for all holders in the match, not one per player. It is zero until a talent whose
    /// row has the distance is built.
    /// </summary>
    public static readonly SharedParameter MaxDist = new(TalentConditionParamID.Dist2Basket);

    /// <summary>
    /// Always true or false, never null, so the distance alone decides both ways, and the limit
    /// itself still counts as inside.
    /// </summary>
    protected override bool? ActiveWhile => DistanceToBasket <= MaxDist;
}
