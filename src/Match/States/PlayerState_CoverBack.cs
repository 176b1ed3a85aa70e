/*
 * Plays the clip "defencserun" on entry, turned to the input direction if there is one, and hands
 * over to eStand when the action is done.
 */
namespace Courtlark.Match;

/// <summary>A defender runs back toward the basket.</summary>
public class PlayerState_CoverBack : PlayerState_Skill
{
    public PlayerState_CoverBack(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
        m_eState = State.eCoverBack;
        m_mapAnimType[AnimType.N_TYPE_0] = "defencserun";
        m_animType = AnimType.N_TYPE_0;
        m_validStateTransactions.UnionWith(
        [
            Command.Steal, Command.Block, Command.Rebound, Command.BodyThrowCatch, Command.BodyThrowCatchPass, Command.Defense,
            Command.ReboundingBall,
        ]);
    }

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        m_curAction = m_mapAnimType[m_animType];
        // An input of -1 means that no direction is held and is no index into moveDirections, so
        // it must be ruled out first; the player then keeps his facing.
        if (m_player.m_curInputDir != -1)
            m_player.forward = Player.moveDirections[m_player.m_curInputDir];
        CrossFadeAction(true);
    }

    protected override void _OnActionDone() => m_stateMachine.SetState(State.eStand);
}
