/*
 * Passes events of the player, his state machine, his animations, the match and the basket on to
 * the buffs in m_skillBuffs, in the order in which they were added. Most handlers only loop over
 * that list and call the matching SkillBuff hook with the arguments unfiltered, so each buff
 * decides for itself whether an event concerns it. The interfaces are implemented explicitly
 * because some share method names, and callers must go through the interface.
 */
using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>
/// A player's talents at work, and the events that they hear. Every buff hears every event, whatever its state. A buff that
/// is added while an event goes round still hears it, so the length is read anew each time.
/// </summary>
public partial class SkillBuffSystem :
    Player.IListener,
    PlayerStateMachine.IListener,
    PlayerActionEventHandler.IListener,
    GameMatch.IListener,
    MatchStateMachine.IListener,
    UBasket.IListener
{
    void PlayerStateMachine.IListener.PreEnterState(PlayerState? lastState, PlayerState state)
    {
        // The index loop allows a hook to add buffs, where foreach would throw once the list had
        // changed. With 5 buffs, one added by the buff at index 2 lands at index 5 and is reached
        // in the same pass.
        for (var i = 0; i < m_skillBuffs.Count; i++)
            m_skillBuffs[i].OnPreEnterState(lastState, state);
    }

    void PlayerStateMachine.IListener.OnEnterState(PlayerState? lastState, PlayerState state)
    {
        for (var i = 0; i < m_skillBuffs.Count; i++)
            m_skillBuffs[i].OnEnterState(lastState, state);
    }

    void PlayerStateMachine.IListener.OnExitState(PlayerState state)
    {
        for (var i = 0; i < m_skillBuffs.Count; i++)
            m_skillBuffs[i].OnExitState(state);
    }

    void PlayerStateMachine.IListener.OnCollided(Player collidedPlayer)
    {
        for (var i = 0; i < m_skillBuffs.Count; i++)
            m_skillBuffs[i].OnCollided(collidedPlayer);
    }

    void PlayerStateMachine.IListener.OnActionDone()
    {
    }

    void PlayerActionEventHandler.IListener.OnEvent(PlayerActionEventHandler.AnimEvent animEvent, Player sender, object? context)
    {
        for (var i = 0; i < m_skillBuffs.Count; i++)
            m_skillBuffs[i].OnEvent(animEvent, sender, context);
    }

    void PlayerActionEventHandler.IListener.PreEvent(PlayerActionEventHandler.AnimEvent animEvent, Player sender, object? context)
    {
        for (var i = 0; i < m_skillBuffs.Count; i++)
            m_skillBuffs[i].PreEvent(animEvent, sender, context);
    }

    /// <summary>
    /// The player argument is dropped; a buff knows only its own holder, m_player.
    /// </summary>
    void Player.IListener.OnEvent(Player.EventType type, Player player)
    {
        for (var i = 0; i < m_skillBuffs.Count; i++)
            m_skillBuffs[i].OnPlayerEvent(type);
    }

    void Player.IListener.OnGrabBall(UBasketball ball, bool bCatch)
    {
        for (var i = 0; i < m_skillBuffs.Count; i++)
            m_skillBuffs[i].OnGrabBall(ball, bCatch);
    }

    void Player.IListener.OnDropBall(UBasketball ball)
    {
        for (var i = 0; i < m_skillBuffs.Count; i++)
            m_skillBuffs[i].OnDropBall(ball);
    }

    /// <summary>
    /// No check of who shot or which team scored; a buff that cares must find out from the basket
    /// and the ball.
    /// </summary>
    void UBasket.IListener.OnGoal(UBasket basket, UBasketball ball)
    {
        for (var i = 0; i < m_skillBuffs.Count; i++)
            m_skillBuffs[i].OnGoal(basket, ball);
    }

    void UBasket.IListener.OnNoGoal(UBasket basket, UBasketball ball)
    {
        for (var i = 0; i < m_skillBuffs.Count; i++)
            m_skillBuffs[i].OnNoGoal(basket, ball);
    }

    void UBasket.IListener.OnRimCollision(UBasket basket, UBasketball ball)
    {
        for (var i = 0; i < m_skillBuffs.Count; i++)
            m_skillBuffs[i].OnRimCollision(basket, ball);
    }

    void GameMatch.IListener.OnAssumeDefendTarget()
    {
        for (var i = 0; i < m_skillBuffs.Count; i++)
            m_skillBuffs[i].OnAssumeDefendTarget();
    }

    void GameMatch.IListener.OnScoreChanged(bool isHome, int delta)
    {
        for (var i = 0; i < m_skillBuffs.Count; i++)
            m_skillBuffs[i].OnScoreChanged(isHome, delta);
    }

    /// <summary>
    /// SkillBuff has no hook for a change of roles, so the two kinds that need it are called by
    /// name. Where the player lacks the kind, the lookup gives null and the call is skipped.
    /// </summary>
    void GameMatch.IListener.OnSwitchRole()
    {
        (GetSkillBuff(BName.QuennorShowTime) as TalentBuff_QuennorShowTime)?.SetBuffActive();
        (GetSkillBuff(BName.ScoreControlMaster) as TalentBuff_ScoreControlMaster)?.SetBuffActive();
    }

    /// <summary>
    /// Goes to OnEnterMatchState, apart from OnEnterState, which hears the player's own states.
    /// </summary>
    void MatchStateMachine.IListener.OnEnterState(MatchState? lastState, MatchState state)
    {
        for (var i = 0; i < m_skillBuffs.Count; i++)
            m_skillBuffs[i].OnEnterMatchState(lastState, state);
    }
}
