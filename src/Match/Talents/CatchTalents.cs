using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match;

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

/// <summary>After a catch the holder shoots better and is harder to disturb for a while, as long as he keeps the ball.</summary>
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

[Kind(BName.AddSpeedAfterCatchBall, starts: BState.None, timed: true)]
public sealed class TalentBuff_AddSpeedAfterCatchBall(Player player, uint talentId, Number factor)
    : TimedTalent<TalentBuff_AddSpeedAfterCatchBall>(player, talentId, factor);

/// <summary>Each ball that the holder gets deals him a card: it helps him in one way, in all ways or not at all until he loses the ball.</summary>
[Kind(BName.CardSage, starts: BState.None)]
public sealed class TalentBuff_CardSage(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    const int ANTI_DISTURB_CARD = 0;
    const int ANTI_BLOCK_CARD = 1;
    const int SHOOT_RATE_CARD = 2;
    const int JOKER_CARD = 4;

    /// <summary>The upper limit of the draw for each card, and the effect that is shown for it.</summary>
    readonly List<(Number Threshold, int EffectId)> cards =
        [.. new TalentRow(talentId).Pairs(TalentConditionParamID.MultCondition, TalentRow.ERROR_CN).Select(card => (Number.Parse(card.Key), (int)card.Value))];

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
        return JOKER_CARD;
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
            SkillSpecParam.eAnti_disturb => ANTI_DISTURB_CARD,
            SkillSpecParam.eShoot_antiBlock => ANTI_BLOCK_CARD,
            SkillSpecParam.eShoot_rate => SHOOT_RATE_CARD,
            _ => -1,
        };
        if (!IsActive || card < 0 || currtBuffIndex != card && currtBuffIndex != JOKER_CARD)
            return value;
        Debug.LogFormat("-2206- param ：{0} 影响前：{1}，currtBuffIndex {2}", param, value, currtBuffIndex);
        var result = base.ApplyTalent(param, talentId, value, index);
        Debug.LogFormat("-2206- param ：{0} 影响后：{1}", param, result);
        return result;
    }
}

/// <summary>Dives further for loose balls.</summary>
[Kind(BName.AddBodyThrowCatchDist, starts: BState.Active, resets: false)]
public sealed class TalentBuff_AddBodyThrowCatchDist(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Dives for loose balls cost no stamina.</summary>
[Kind(BName.BodyThrowCatchNoCost, starts: BState.Active, resets: false)]
public sealed class TalentBuff_BodyThrowCatchNoCost(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);
