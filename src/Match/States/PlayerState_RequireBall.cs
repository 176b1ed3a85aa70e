/*
 * Starts a call for the ball or for an alley-oop: OnEnterSkill raises the event that fits the
 * skill's command, wakes the ball-call rush talent if the player has it, and lays the clip named
 * in mixingAnimations over the current one.
 */
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match;

/// <summary>Calls for the ball, or for an alley-oop, without breaking off a run.</summary>
public class PlayerState_RequireBall : PlayerState_Skill
{
    static readonly string[] mixingAnimations = ["requireBallStand"];

    public PlayerState_RequireBall(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
        m_eState = State.eRequireBall;
        // The map entry and GetMixingAnimationList share one array, so the clip that is played is
        // also the one listed for mixing.
        m_mapAnimType[AnimType.N_TYPE_0] = mixingAnimations[0];
        m_animType = AnimType.N_TYPE_0;
    }

    public override string[] GetMixingAnimationList() => mixingAnimations;

    /// <summary>An alley-oop is not called out.</summary>
    public override bool EnableSendShortMsg() => m_curExecSkill?.skill.action_type == (uint)Command.RequireBall;

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        m_animType = AnimType.N_TYPE_0;
        m_curAction = m_mapAnimType[m_animType];
        switch ((Command)skill.skill.action_type)
        {
            case Command.RequireBall:
                // Only a plain call resets the alley-oop buff; a call for an alley-oop leaves it
                // as it is.
                m_player.m_buffSystem.ResetBuff(SkillBuff.BName.AlleyoopRequire);
                m_player.Raise(AnimEvent.eRequireBall);
                break;
            case Command.RequireAlleyoop:
                m_player.Raise(AnimEvent.eRequireAlleyoop);
                break;
        }
        m_player.Buff<TalentBuff_RequireBallRush>()?.ActiveTalent(m_player.m_position);
        m_player.animMgr.CrossFadeOverlay(m_curAction, false);
    }
}
