/*
 * Implements two opposed talents whose buff state follows the holder's play. Goals, assists,
 * rebounds and blocks arrive through the On... callbacks, which switch the buff on or off, and
 * ApplyTalent then changes a value only while the buff is active. Both classes store the match
 * phase on entering a state, because a rebound at the tip-off must not count. The first talent
 * also tracks whether the ball has just been caught, and holds back part of its bonus without
 * that.
 */
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match;

/// <summary>
/// Jump shots that score and assists switch it on, play under the basket switches it off. The shot's own bonus needs a shot
/// straight from a catch.
/// </summary>
[Kind(BName.FightingBloodline_One, starts: BState.None)]
public sealed class TalentBuff_FightingBloodline_One(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    /// <summary>
    /// Kept in step with the buff state by TryActiveBuff and TryInActiveBuff; OnEvent reads it to
    /// decide whether a catch counts. Being static, it is shared by the instances of this talent.
    /// </summary>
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
            // The phase condition belongs to the rebound label alone; a block switches the talent
            // off in every phase.
            case AnimEvent.eRebound when matchState != MatchState.State.eTipOff:
            case AnimEvent.eBlock:
                TryInActiveBuff();
                break;
            // A catch made before the talent is on sets nothing, so the bonus then needs a new
            // catch.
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
        // Moving with the ball, like a fake, means that the next shot no longer comes straight
        // from the catch.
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
        // The pattern groups before the &&, so both values depend on the catch: without one,
        // eShoot_rate comes back unchanged, while a parameter other than these two still goes on
        // to the base class.
        if (param is SkillSpecParam.eAnti_disturb or SkillSpecParam.eShoot_rate && !curGetBallBuffState)
            return value;
        // Passes 0 rather than the caller's index, so the choice of index has no influence here.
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
        // Both flags must be false for a jump shot; a dunk or a layup by the holder falls through
        // to the activation below.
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
        // The phase is the one stored at the last state entry, not the phase at the moment of the
        // rebound.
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
