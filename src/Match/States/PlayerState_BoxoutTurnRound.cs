/*
 * Runs the turn as one clip: _OnIntepretAction picks the left-hand or right-hand action from where
 * the nearest rival stands, and OnEnterSkill resets the root motion of m_curAction before it plays
 * that clip.
 */
namespace Courtlark.Match;

/// <summary>Turns round a rival in a box-out; a rebound follows from it.</summary>
public class PlayerState_BoxoutTurnRound : PlayerState_Skill
{
    public PlayerState_BoxoutTurnRound(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
        m_eState = State.eBoxoutTrunRound;
        m_validStateTransactions.Add(Command.Rebound);
        m_validStateTransactions.Add(Command.ReboundingBall);
    }

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        Debug.LogFormat("BoxoutTurnRound Action：{0}", m_curAction);
        m_player.animMgr.GetRootMotion(m_curAction).Reset();
        m_player.animMgr.Play(m_curAction, true);
    }

    /// <summary>The side that the nearest rival leaves free.</summary>
    protected override string _OnIntepretAction(string lHandActionId, string rHandActionId)
    {
        if (m_player.rivalTeam.GetSortedPlayersByDistance(m_player, true) is not [var rival, ..])
            return lHandActionId;
        // With the basket along +z and the rival along -x, y is 1 * -1 = -1, so the right-hand
        // action is taken. A y of zero goes to the left-hand one.
        return Vector3.Cross(m_player.dirToBasket, m_player.GetDirToOther(rival)).y < Number.zero ? rHandActionId : lHandActionId;
    }
}
