/*
 * Sends a player up for a ball coming off the rim and dunks it within the same jump. OnEnterSkill
 * checks that the ball is still free, picks a clip by the ball's predicted position, lets
 * PrepareDunk fit the jump to the rim and claims the ball through m_picker. Update then runs the
 * catch and the dunk once each at their key frames, and OnExit undoes the collision isolation and
 * the stretch. When m_scuess is false, a plain jump is played and Update handles no events.
 */
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match;

/// <summary>Catches a missed shot in the air and dunks it at once. The first to claim the ball gets it.</summary>
public class PlayerState_FollowingDunk : PlayerState_DunkAction
{
    const string FAILED_CLIP = "unrebound";

    Number eventCatchTime;
    /// <summary>
    /// The time check stays true after the key frame, so this flag keeps the dunk to one per entry.
    /// </summary>
    bool eventDunkHandled;
    bool eventCatchHanled;

    /// <summary>The put-back is played; otherwise the player jumps for nothing.</summary>
    public bool m_scuess = true;

    public PlayerState_FollowingDunk(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match, missedUpwardSpeed: 6) => m_eState = State.eFollowingDunk;

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        // Since he decided to jump, somebody may have caught the ball.
        m_scuess = m_ball is { m_ballState: BallState.eRebound, m_picker: null, m_isStrongerSanctions: false };
        if (!m_scuess)
        {
            PlayFailed();
            return;
        }

        m_player.CheckOn4PointPos();
        // Kept from take-off, because the jump carries him on; the attempt and the talents are
        // counted for this area.
        m_skillArea = m_player.area;
        ResetEasing();
        eventDunkHandled = false;
        eventCatchHanled = false;
        m_curAction = _MatchAction(skill, m_ball!);
        m_player.forward = m_player.dirToBasket;
        // PrepareDunk reads m_curAction, so the clip has to be chosen first. A failure here comes
        // before the ball is claimed or collisions are isolated.
        m_scuess = PrepareDunk();
        if (!m_scuess)
        {
            PlayFailed();
            return;
        }
        eventCatchTime = GetKeyFrameTime("OnCatchBall");

        DunkHelper.CalcDunkRate(m_player, out m_dunkRate);
        m_player.mStatistics.ReadyToCountShoot();
        IsolateCollision(true);
        m_player.animMgr.Play(m_curAction, true);
        // Claimed last, once the put-back is certain; from here on the m_picker check on entry
        // turns others away.
        m_ball!.m_picker = m_player;
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_curExecSkill is not { } skill || !m_scuess)
            return;
        m_player.m_blockable.Update(m_time);
        if (m_time >= eventDunkTime && !eventDunkHandled)
        {
            eventDunkHandled = true;
            _OnDunk(skill);
        }
        if (m_time > eventCatchTime && !eventCatchHanled)
        {
            eventCatchHanled = true;
            if (m_ball is { } ball)
                m_player.TakeBall(ball, caught: false);
            m_player.Raise(AnimEvent.eRebound);
        }
        // With no delay the model may come down once downTime has passed: a dunk at 0.6 s with 6
        // easing frames at 30 per second gives 0.4 s.
        AdvanceEasing(fDeltaTime, Number.zero);
    }

    public override void OnExit()
    {
        base.OnExit();
        IsolateCollision(false);
        // Leaving before the dunk skips EndStretch, so the scale is put back here too.
        m_player.animMgr.GetRootMotion(m_curAction).scale = Vector3.one;
    }

    void PlayFailed()
    {
        m_curAction = FAILED_CLIP;
        m_player.animMgr.GetRootMotion(m_curAction).Reset();
        m_player.animMgr.Play(m_curAction, true);
    }

    /// <summary>The clip by the side from which the ball comes and by its height; each skill has six.</summary>
    string _MatchAction(SkillInstance skill, UBasketball ball)
    {
        var clip = skill.skill.actions[0].action_id;
        m_curAction = clip;
        // Measured on the plain clip, since the variant depends on where the ball will be at that
        // time.
        var catchTime = m_player.GetAnimKeyFrameTime(m_eState, clip, "OnCatchBall");
        ball.GetPositionInAir(ball.m_fTime + catchTime, out var position);
        var toBall = MatchUtils.HorizonalNormalized(position, m_player.position);
        var angle = Vector3.Angle(m_player.dirToBasket, toBall);
        var frontAngle = m_player.ApplyBuff(SkillBuff.BName.PlayerAddBuff_One, SkillSpecParam.eFollowingDunk_forwardAngle,
            skill.Spec(SkillSpecParam.eFollowingDunk_forwardAngle));
        var highBall = skill.Spec(SkillSpecParam.eFollowingDunk_thresholdHeight);
        Debug.LogWarningFormat("MatchAction.angle:{0},angleSpec:{1},thresholdHeight:{2}", angle, frontAngle, highBall);

        // With a front angle of 45, a ball at 60 degrees to the left adds "L", and one no higher
        // than the threshold then adds "2", giving "L2".
        if (angle > frontAngle)
            clip += Vector3.Cross(m_player.dirToBasket, toBall).y < Number.zero ? "L" : "R";
        return position.y > highBall ? clip : clip + "2";
    }

    void _OnDunk(SkillInstance skill)
    {
        EndStretch();
        // The ball must have been taken in an earlier update, since Update checks the dunk before
        // the catch.
        if (m_player.m_ball is not { } ball)
            return;
        var made = DunkAtOnce(ball, skill);
        CountAttempt(m_skillArea);
        EndTalents(m_skillArea, made);
    }
}
