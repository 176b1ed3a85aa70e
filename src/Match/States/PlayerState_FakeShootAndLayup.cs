/*
 * Plays a feigned shot toward the basket and passes control to a layup skill partway through the
 * clip. OnEnterSkill converts the "ReadyForLayup" mark into m_readyForLayupTime, Update waits for
 * m_time to reach it, and LayUp looks up the first collaborate skill, matches an action for it and
 * requests the transition. If that skill isn't configured or the player doesn't have it, LayUp
 * logs this and the feint goes on.
 */
namespace Courtlark.Match;

/// <summary>Shows a shot, then goes on into the layup that the skill works together with.</summary>
public class PlayerState_FakeShootAndLayup : PlayerState_Skill
{
    const string READY_KEY = "ReadyForLayup";

    /// <summary>When the layup takes over; without a mark in the clip it never does.</summary>
    public Number m_readyForLayupTime;

    public PlayerState_FakeShootAndLayup(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eFakeShootAndLayup;
        AddValidStateTrasition(Command.Layup);
    }

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        Debug.LogFormat("FakeShootAndLayup.OnEnter,skillID:{0},curAction:{1}", skill.skill.id, m_curAction);
        var attributes = m_player.m_animAttributes.GetAnimAttrById(m_eState, m_curAction);
        if (attributes == null)
            Debug.LogErrorFormat("Current action: {0} in FakeShootAndLayup id: {1} has no animInfo config,Check config Plz!", m_curAction, skill.skill.id);
        frameRate = m_player.animMgr.GetFrameRate(m_curAction);
        // Frames become seconds here: frame 12 at 30 per second gives 0.4. Missing attributes end
        // in Number.max as well, so the clip still plays but Update's comparison stays false.
        m_readyForLayupTime = attributes?.GetKeyFrame(READY_KEY) is { } key ? key.frame / frameRate : Number.max;
        m_player.forward = m_player.dirToBasket;
        var motion = m_player.animMgr.GetRootMotion(m_curAction);
        motion.Reset();
        motion.dirMove = m_player.dirToBasket;
        m_player.animMgr.Play(m_curAction, true);
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_time >= m_readyForLayupTime && m_curExecSkill is { } skill)
            LayUp(skill.skill);
    }

    void LayUp(SkillAttr fake)
    {
        // Has to come before the index below, which would throw on an empty list.
        if (fake.collaborateSkills.Count == 0)
        {
            Debug.LogErrorFormat("the current skill of FakeShootAndLayup has no collaborate skill,check the config please! the ID of skill is:{0}", fake.id);
            return;
        }
        var id = fake.collaborateSkills[0];
        if (m_player.m_skillSystem.GetSkillInstanceById(id) is not { } layup)
        {
            Debug.LogErrorFormat("the collaborate skill for the target skill of FakeShootAndLayup is null ,check the config please! the ID of collaborate skill is:{0} the ID of  fakeAttrackLayup skill:{1}", id, fake.id);
            return;
        }
        // A player without an input dispatcher gets eNone as his direction.
        var direction = m_player.m_inputDispatcher?.GetMoveDirection(InputDirType.eBasket) ?? EDirection.eNone;
        Debug.LogFormat("FakeShootAndLayup...dir:{0}", direction);
        var input = new SkillInput { moveDir = direction, inputType = InputDirType.eJoyStick, cmd = Command.Layup };
        if (!m_player.m_skillSystem.MatchAction(input, layup, true))
            Debug.LogError("match FakeShootAndLayup skill action failed!");
        // The layup gets its action matched before it is set as the next skill and the transition
        // is asked for.
        m_player.m_toSkillInstance = layup;
        _UpdatePassiveStateTransaction(layup);
    }
}
