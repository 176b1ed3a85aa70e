using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>Each ball that the holder gets deals him a card: it helps him in one way, in all ways or not at all until he loses the ball.</summary>
[Kind(BName.CardSage, starts: BState.None)]
public sealed class TalentBuff_CardSage(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    const int AntiDisturbCard = 0;
    const int AntiBlockCard = 1;
    const int ShootRateCard = 2;
    const int JokerCard = 4;

    /// <summary>Up to which draw a card counts, and the effect that is shown for it.</summary>
    readonly List<(Number Threshold, int EffectId)> cards =
        [.. new TalentRow(talentId).Pairs(TalentConditionParamID.MultCondition, TalentRow.ErrorCN).Select(card => (Number.Parse(card.Key), (int)card.Value))];

    int currtBuffIndex;

    public override void OnGrabBall(UBasketball ball, bool caught)
    {
        if (cards.Count == 0 || ball.m_ballState != BallState.eUseBall || ball.m_owner != m_player)
            return;
        currtBuffIndex = GetValueByRandom(match.m_random.value);
        OnSetEffectId(currtBuffIndex < cards.Count ? cards[currtBuffIndex].EffectId : 0);
        Debug.LogFormat("-2206-当前持球者{0}, 对应特效:{1}", ball.m_owner, curEffectId);
        SetState(BState.Active);
    }

    /// <summary>Beyond the last threshold lies the joker.</summary>
    int GetValueByRandom(Number random)
    {
        Debug.LogFormat("2066 当前随机值 {0}", random);
        for (var i = 0; i < cards.Count; i++)
            if (random < cards[i].Threshold)
                return i;
        return JokerCard;
    }

    public override void OnDropBall(UBasketball ball)
    {
        Debug.LogFormat("-2206-OnDropBall 当前持球者{0}", ball.m_owner);
        SetState(BState.InActive);
    }

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        var card = param switch
        {
            SkillSpecParam.eAnti_disturb => AntiDisturbCard,
            SkillSpecParam.eShoot_antiBlock => AntiBlockCard,
            SkillSpecParam.eShoot_rate => ShootRateCard,
            _ => -1,
        };
        if (!IsActive || card < 0 || currtBuffIndex != card && currtBuffIndex != JokerCard)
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
        if (state is PlayerState_CrossOver crossOver)
            SetState(crossOver.crossSucess ? BState.Active : BState.None);
    }

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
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

    uint SuccessCount;

    /// <summary>The bonus is earned and waits for the next shot.</summary>
    bool isActive;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent != AnimEvent.eShoot || Attempt.Scores(animEvent, context) is not { } scores)
            return;
        if (IsActive)
        {
            SetState(BState.InActive);
            SuccessCount = 0;
            isActive = false;
        }
        else if (scores && sender.area == Area.eMiddle && match.m_random.value <= skill.Total)
        {
            SuccessCount++;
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
        if (isActive)
            ActiveTalent(m_player, null, m_buffID);
        Debug.LogFormat("-----天赋2143-当前状态：{0}，激活 ： {1} ", state, m_state);
    }
}

/// <summary>For a while after a rebound the holder may dunk over a lone defender and throw him down.</summary>
[Kind(BName.DomineeringBuckle, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_DomineeringBuckle(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer);
    static readonly PerMatch<HedgingHelper> _domineeringBuckleHedging = new(() => new("DomineeringBuckleRate", ""));
    static readonly Number COS_45 = Math.Cos(Math.PI / 4);

    readonly SkillRates skill = new(player, talentId, GameConst.DOMINEERING_BUCKLE);
    readonly List<Number> _skillActiveTimes = new TalentRow(talentId).Numbers(TalentConditionParamID.MultCondition);
    readonly Number _domineeringBucklePara = ConfigManager.Instance.GetConfig<HedgingConfig>().GetAttribute("para", "DomineeringBucklePara");

    Player? _falldownPlayer;
    bool onCollideTime;
    bool onTalentActive;
    bool ignoreBlock;

    bool IsFalldownPlayerNear => _falldownPlayer != null && m_player.m_AOD.GetStateByPlayer(_falldownPlayer) != AOD.Zone.eInvalid;

    public void SetTalentActive()
    {
        if (GetSkillActiveTime() is var duration && duration > Number.zero)
            SetState(BState.Active, duration);
    }

    public Number GetSkillActiveTime() => _skillActiveTimes.AtLevel(skill.Level);

    public bool GetIgnoreBlock(Player dunker, Player blocker) => ignoreBlock;

    /// <summary>Whether the holder may try it now: draws only when there is somebody to dunk over.</summary>
    public bool GetActiveRate()
    {
        if (!IsActive)
            return false;
        RefreshFalldownPlayer();
        if (_falldownPlayer == null)
            return false;

        var advantage = (Number)(m_player.Attribute("strength", "addn_strength") - _falldownPlayer.Attribute("strength", "addn_strength"));
        return match.m_random.value < Bounded(advantage * _domineeringBucklePara, _domineeringBuckleHedging) + skill.Total;
    }

    /// <summary>The one rival in the holder's area of defence; none when there are more.</summary>
    void RefreshFalldownPlayer()
    {
        _falldownPlayer = null;
        var count = 0;
        foreach (var rival in m_player.rivalTeam)
        {
            var zone = m_player.m_AOD.GetStateByPlayer(rival);
            Debug.LogFormat("----霸道隔扣 , player {0}  Zone {1} ", rival, zone);
            if (zone == AOD.Zone.eInvalid)
                continue;
            count++;
            _falldownPlayer = count == 1 ? rival : null;
        }
        Debug.LogFormat("----霸道隔扣 , zoneDefensePlayerCount {0}  _falldownPlayer {1} ", count, _falldownPlayer);
    }

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState != State.eDunk || !IsActive || !IsFalldownPlayerNear)
            return;
        onTalentActive = true;
        ignoreBlock = true;
        ActiveTalent(m_player, null, m_buffID);
    }

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (!onTalentActive)
            return;
        if (animEvent == AnimEvent.eLeaveGround && IsActive)
            onCollideTime = true;
        else if (animEvent == AnimEvent.eDunk)
            onCollideTime = false;
    }

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (!onCollideTime || !IsFalldownPlayerNear || m_player.GetDistToOther(_falldownPlayer!) >= workDistance
            || _falldownPlayer!.m_StateMachine.GetState(State.eDunkHitFall) is not PlayerState_DunkHitFall fall)
            return;

        var ahead = Vector3.Dot(m_player.forward, m_player.GetDirToOther(_falldownPlayer));
        Debug.LogFormat("Dunk over a defender: ahead {0}, beside {1}, distance {2} of {3}", ahead, ahead <= COS_45,
                m_player.GetDistToOther(_falldownPlayer), workDistance.Value);
        if (ahead <= COS_45)
            return;
        fall.Attacker = m_player;
        _falldownPlayer.m_StateMachine.SetState(fall);
        _falldownPlayer = null;
    }

    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState != State.eDunk)
            return;
        m_player.m_IgnoreBlock = false;
        onTalentActive = false;
        ignoreBlock = false;
        _falldownPlayer = null;
    }
}

[Kind(BName.EnlargeDunkArea, starts: BState.Active, resets: false)]
public sealed class TalentBuff_EnlargeDunkArea(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>
/// Jump shots that score and assists switch it on, play under the basket switches it off. The shot's own bonus needs a shot
/// straight from a catch.
/// </summary>
[Kind(BName.FightingBloodline_One, starts: BState.None)]
public sealed class TalentBuff_FightingBloodline_One(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    static readonly PerMatch<bool> curState = new(false);
    static readonly PerMatch<bool> curGetBallBuffState = new(false);

    MatchState.State matchState;

    public void TryActiveBuff()
    {
        curState.Value = true;
        SetState(BState.Active);
    }

    public void TryInActiveBuff()
    {
        curState.Value = false;
        Debug.Log("--2215-失效");
        SetState(BState.InActive);
    }

    public override void OnGoal(UBasket basket, UBasketball ball)
    {
        if (ball.m_actor != m_player)
            return;
        if (ball.m_isDunk || ball.m_isLayup)
        {
            TryInActiveBuff();
            return;
        }
        Debug.Log("--2215-投篮激活buff-");
        TryActiveBuff();
    }

    public override void OnPlayerEvent(Player.EventType eventType)
    {
        if (eventType != Player.EventType.Assist)
            return;
        Debug.Log("--2215-助攻激活buff-");
        TryActiveBuff();
    }

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        switch (animEvent)
        {
            case AnimEvent.eRebound when matchState != MatchState.State.eTipOff:
            case AnimEvent.eBlock:
                TryInActiveBuff();
                break;
            case AnimEvent.eCatchPassBall when curState:
                curGetBallBuffState.Value = true;
                Debug.Log("--2215--接球buff激活-");
                break;
            case AnimEvent.eFakePrepareShoot:
                LoseCatch();
                break;
        }
    }

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        matchState = MatchPhase;
        if (IsMoveWithBall(state))
            LoseCatch();
    }

    void LoseCatch()
    {
        if (!curGetBallBuffState)
            return;
        curGetBallBuffState.Value = false;
        Debug.Log("--2215--接球buff失效-");
    }

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (!IsActive)
            return value;
        Debug.LogFormat("--2215-生效前- {0}  值-{1}", param, value);
        if (param is SkillSpecParam.eAnti_disturb or SkillSpecParam.eShoot_rate && !curGetBallBuffState)
            return value;
        var result = base.ApplyTalent(param, talentId, value, 0);
        Debug.LogFormat("--2215-生效后--{0}", result);
        return result;
    }
}

/// <summary>The other way round: play under the basket switches it on, jump shots and assists switch it off.</summary>
[Kind(BName.FightingBloodline_Two, starts: BState.None)]
public sealed class TalentBuff_FightingBloodline_Two(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    MatchState.State matchState;

    public void TryActiveBuff() => SetState(BState.Active);

    public void TryInActiveBuff()
    {
        Debug.Log("--2216-----失效");
        SetState(BState.InActive);
    }

    public override void OnGoal(UBasket basket, UBasketball ball)
    {
        if (ball.m_actor != m_player)
            return;
        if (!ball.m_isDunk && !ball.m_isLayup)
        {
            TryInActiveBuff();
            return;
        }
        Debug.Log("--2216-上篮、扣篮激活buff-");
        TryActiveBuff();
    }

    public override void OnPlayerEvent(Player.EventType eventType)
    {
        if (eventType == Player.EventType.Assist)
            TryInActiveBuff();
    }

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.eRebound && matchState != MatchState.State.eTipOff)
        {
            Debug.Log("--2216-篮板激活buff-");
            TryActiveBuff();
        }
        else if (animEvent == AnimEvent.eBlock)
        {
            Debug.Log("--2216-成功盖帽激活buff-");
            TryActiveBuff();
        }
    }

    public override void OnEnterState(PlayerState? last, PlayerState state) => matchState = MatchPhase;

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (!IsActive)
            return value;
        Debug.LogFormat("--2216-生效前- {0}  值-{1}", param, value);
        var result = base.ApplyTalent(param, talentId, value, 0);
        Debug.LogFormat("--2216-生效后--{0}", result);
        return result;
    }
}

/// <summary>Helps plain layups from the middle distance.</summary>
[Kind(BName.FinalAnswer, starts: BState.Active, resets: false)]
public sealed class TalentBuff_FinalAnswer(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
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
        if (ball.m_isDunk)
            mOverDunkTimes = Math.Min(mOverDunkTimes + 1, MAXOVERNUM);
        else
            mOverShootTimes = Math.Min(mOverShootTimes + 1, MAXOVERNUM);
    }

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        Debug.Assert(param is SkillSpecParam.eIgnore_Disturb or SkillSpecParam.eIgnore_Block);
        var (times, add) = param == SkillSpecParam.eIgnore_Disturb ? (mOverShootTimes, mIgnoreDisturb) : (mOverDunkTimes, mIgnoreBlock);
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
        if (state.m_eState != State.eLayup || m_player.m_skillSystem.GetCurSkill() is not { } layup)
            return;
        Debug.LogFormat("--2200-----当前上篮技能id {0}", layup.skill.id);
        if (_skillIds.Contains(layup.skill.id))
            Switch<FeedBackBuff_GhostLayup>(m_player.rivalTeam, BState.Active);
    }

    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState == State.eLayup)
            Switch<FeedBackBuff_GhostLayup>(m_player.rivalTeam, BState.InActive);
    }
}

[Kind(BName.FeedBackBuff_GhostLayup, starts: BState.None)]
public sealed class FeedBackBuff_GhostLayup(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

/// <summary>The score difference scales the value, up to eight points: index 0 counts for a lead, 1 for a deficit.</summary>
[Kind(BName.IndomitableFighter, starts: BState.Active, resets: false)]
public sealed class TalentBuff_IndomitableFighter(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    const int MaxMargin = 8;

    readonly (Number Square, Number Linear, Number Constant) pow =
        new TalentRow(talentId).Numbers(TalentConditionParamID.MultCondition, TalentRow.Error) is [var square, var linear, var constant]
            ? (square, linear, constant)
            : default;

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        var lead = match.GetSideScore(m_player.m_team.m_side) - match.GetSideScore(m_player.rivalTeam.m_side);
        if (lead == 0 || index != (lead > 0 ? 0 : 1))
            return value;
        Number margin = Math.Min(Math.Abs(lead), MaxMargin);
        return value * (pow.Square * margin * margin + pow.Linear * margin + pow.Constant + Number.one);
    }
}

/// <summary>For a while after a catch, as long as the holder keeps the ball.</summary>
[Kind(BName.InfiniteRelay, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_InfiniteRelay(Player player, uint talentId, Number factor)
    : TimedTalent<TalentBuff_InfiniteRelay>(player, talentId, factor)
{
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
    public static readonly SharedParameter MaxDist = new(TalentConditionParamID.Dist2Basket);

    protected override bool? ActiveWhile => DistanceToBasket <= MaxDist;
}
