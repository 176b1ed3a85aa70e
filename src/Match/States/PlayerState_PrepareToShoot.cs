using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match;

/// <summary>The first part of a jump shot. Whoever lets the button go before its end has only faked.</summary>
public class PlayerState_PrepareToShoot : PlayerState_Skill
{
    /// <summary>The shot is still wanted.</summary>
    public bool mCanShoot;
    public SkillInstance? mCachedShootSkill;

    public PlayerState_PrepareToShoot(PlayerStateMachine owner, GameMatch match) : base(owner, match) => m_eState = State.ePrepareToShoot;

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        var attributes = m_player.m_animAttributes.GetAnimAttrById(m_eState, m_curAction);
        if (attributes == null)
            Debug.LogErrorFormat("Current action: {0} in shoot id: {1}", m_curAction, skill.skill.id);
        m_player.animMgr.CrossFade(m_curAction, true);
        var motion = m_player.animMgr.GetRootMotion(m_curAction);
        motion.Reset();
        if (attributes?.GetKeyFrame("RotateToBasket") is PlayerAnimAttribute.KeyFrame_RotateToBasket key)
        {
            motion.dirMove = m_player.dirToBasket;
            m_turningSpeed = Math.Deg2Rad(Vector3.Angle(m_player.forward, m_player.dirToBasket)) / (key.duration / key.frameRate);
            m_rotateTo = RotateTo.eBasket;
            m_rotateType = RotateType.eSmooth;
        }
        mCanShoot = true;
        mCachedShootSkill = skill;
        m_skillArea = m_player.area;
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (!mCanShoot)
            return;
        var wanted = m_player.m_toSkillInstance?.skill.action_type == (uint)Command.Shoot;
        if (!wanted && !m_player.m_bForceShoot)
            mCanShoot = false;
        m_curExecSkill = m_player.m_toSkillInstance;
    }

    /// <summary>The clip has come to the point where the shot begins, or was a fake.</summary>
    public void OnPrepareToShoot()
    {
        if (m_player.m_bForceShoot || mCanShoot)
        {
            m_player.m_toSkillInstance = mCachedShootSkill;
            m_stateMachine.SetState(State.eShoot);
            m_player.m_toSkillInstance = null;
        }
        else
        {
            m_player.animMgr.SetSpeed(-Number.one);
            m_player.Raise(AnimEvent.eFakePrepareShoot);
            if (!m_player.m_bWithBall || !_CheckOpenShoot())
            {
                m_player.m_fakeShoot = true;
                m_match.NotifyOnSkillFailed(m_player, Command.Shoot, SkillFailReason.FakeShootRateDown);
            }
        }
        m_player.Raise(AnimEvent.ePrepareToShoot);
    }

    /// <summary>After a fake the player holds the ball again, and so after a clip that never came to the shot.</summary>
    protected override void _OnActionDone() => m_stateMachine.SetState(State.eHold);

    public override void OnExit()
    {
        base.OnExit();
        m_player.m_bForceShoot = false;
        mCachedShootSkill = null;
        m_player.m_IgnoreInterfere = false;
        m_player.position = new Vector3(m_player.position.x, Number.zero, m_player.position.z);
    }
}

/// <summary>For drills: the shot that was begun can't be let go.</summary>
public class PlayerState_PrepareToShoot_ForceShoot(PlayerStateMachine owner, GameMatch match) : PlayerState_PrepareToShoot(owner, match)
{
    SkillInstance? _inst;

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        _inst = m_player.m_toSkillInstance;
    }

    public override void Update(Number fDeltaTime)
    {
        m_player.m_toSkillInstance = _inst;
        base.Update(fDeltaTime);
    }
}
