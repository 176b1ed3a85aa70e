/*
 * Plays a feint clip toward the basket and, when the state's clock m_time reaches the clip's
 * "ReadyForPass" mark, hands over to the first skill in collaborateSkills. OnEnterSkill turns the
 * clip's marks into seconds, and Update compares the clock with them. For one skill id, SlideTo
 * first sets m_speed toward a start position; Update times that slide and EndSlide finishes it,
 * with m_bMoving telling whether one is running.
 */
namespace Courtlark.Match;

/// <summary>Feints an attack and passes out of it. One skill slides to a start position first.</summary>
public class PlayerState_FadeAttackAndPass : PlayerState_Skill
{
    /// <summary>When the pass starts, in seconds.</summary>
    Number m_readyForPassTime;
    /// <summary>
    /// Set by SlideTo even when it then refuses the slide, so it counts only while m_bMoving is
    /// true.
    /// </summary>
    Vector3 m_vMovePos;
    Number m_movingTimeThreshold;
    bool m_bMoving;
    Number m_movingTime;

    public PlayerState_FadeAttackAndPass(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
        m_eState = State.eFakeAttackAndPass;
        m_validStateTransactions.Add(Command.Pass);
    }

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        var attributes = m_player.m_animAttributes.GetAnimAttrById(m_eState, m_curAction);
        if (attributes == null)
            Debug.LogErrorFormat("Current action: {0} in FakeAttackAndPass id: {1} has no animInfo config,Check config Plz!", m_curAction, skill.skill.id);
        // Needed before the marks are read, because both the pass time and SlideTo divide by it:
        // frame 15 at 30 frames per second is 0.5 s.
        frameRate = m_player.animMgr.GetFrameRate(m_curAction);

        // A clip without the moment of the pass ends without one.
        m_readyForPassTime = attributes?.GetKeyFrame("ReadyForPass") is { } ready ? ready.frame / frameRate : Number.max;
        m_player.forward = m_player.dirToBasket;
        var rootMotion = m_player.animMgr.GetRootMotion(m_curAction);
        rootMotion.Reset();
        rootMotion.dirMove = m_player.dirToBasket;

        // A slide cut short by leaving the state keeps its flag, since only EndSlide clears it, so
        // it is cleared on entry.
        m_bMoving = false;
        m_movingTime = Number.zero;
        if (skill.skill.id != GameConst.DEXTEROUS_FAKE_ATTACK_PASS)
        {
            m_player.animMgr.Play(m_curAction, true);
            return;
        }
        if (attributes?.GetKeyFrame("MoveToStartPos") is PlayerAnimAttribute.KeyFrame_MoveToStartPos start)
            SlideTo(start);
        CrossFadeAction();
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_curExecSkill is not { } skill)
            return;
        if (m_bMoving)
        {
            m_movingTime += fDeltaTime;
            // The slide ends in the first update past the threshold: with 0.2 s and steps of 0.033
            // s that is the seventh, at 0.231 s. EndSlide corrects the overshoot by setting the
            // position.
            if (m_movingTime > m_movingTimeThreshold)
                EndSlide();
        }
        if (m_time >= m_readyForPassTime)
            Pass(skill);
    }

    /// <summary>Only forward, and never farther than to the rim.</summary>
    void SlideTo(PlayerAnimAttribute.KeyFrame_MoveToStartPos start)
    {
        var rim = m_basket.m_vShootTarget;
        rim.y = Number.zero;
        m_vMovePos = rim - m_player.dirToBasket * start.toBasketOffset.x;
        m_movingTimeThreshold = start.frame / frameRate;
        var way = m_vMovePos - m_player.position;
        // A mark at frame 0 would make the division below one by zero. With an offset of 2, a
        // player 5 from the rim slides 3 forward, while one only 1 away would have to go backward
        // and stays.
        if (start.frame == 0 || MatchUtils.HorizonalDistance(m_player.position, rim) < way.magnitude
            || Vector3.Dot(way, m_player.dirToBasket) < Number.zero)
            return;
        m_bMoveForward = false;
        m_speed = way / m_movingTimeThreshold;
        m_bMoving = m_speed != Vector3.zero;
    }

    void EndSlide()
    {
        m_bMoving = false;
        m_speed = Vector3.zero;
        m_player.position = m_vMovePos;
        // The clip's own motion takes over here, so m_speed has to be zero by now or the two would
        // add up.
        m_player.animMgr.GetPlayInfo(m_curAction).enableRootMotion = true;
        m_player.animMgr.GetRootMotion(m_curAction).Reset();
    }

    void Pass(SkillInstance skill)
    {
        if (skill.skill.collaborateSkills is not [var passId, ..])
        {
            Debug.LogFormat("the current skill of FakeAttackAndPass has no collaborate skill,check the config please! the ID of skill is:{0}", skill.skill.id);
            return;
        }
        if (m_player.m_skillSystem.GetSkillInstanceById(passId) is not { } pass)
        {
            Debug.LogFormat("the collaborate skill for the target skill of FadeAttrackAndPass is null ,check the config please! the ID of collaborate skill is:{0} the ID of  fakeAttrackPass skill:{1}", passId, skill.skill.id);
            return;
        }
        // A target that is already set is kept, so a repeated call doesn't change the receiver.
        m_player.m_passTarget ??= PassHelper.ChoosePassTarget(m_player);
        var direction = m_player.m_inputDispatcher?.GetMoveDirection(InputDirType.ePassTarget) ?? EDirection.eNone;
        Debug.LogFormat("FakeAttackAndPass...dir:{0}", direction);
        var input = new SkillInput { moveDir = direction, inputType = InputDirType.eJoyStick, cmd = Command.Pass };
        if (!m_player.m_skillSystem.MatchAction(input, pass, true))
            Debug.Log("match FakeAttackAndPass skill action failed!");
        m_player.m_toSkillInstance = pass;
        _UpdatePassiveStateTransaction(pass);
    }
}
