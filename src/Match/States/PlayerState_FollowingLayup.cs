/*
 * Sends a player up for a missed shot and lays the ball up within the same jump. OnEnterSkill
 * tests whether he can reach the ball, picks the clip by its side, fits the jump to the predicted
 * meeting point and claims the ball through m_picker. Update takes the ball at "OnRebound" and
 * releases it at "OnLayupShot", each once per entry, and OnExit undoes the collision isolation and
 * the stretch. A failed test or a clip without attributes leads to a plain jump, for which Update
 * handles no events.
 */
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match;

/// <summary>Catches a missed shot in the air and lays it up at once. The first to claim the ball gets it.</summary>
public class PlayerState_FollowingLayup : PlayerState_LayupAction
{
    static readonly Number MIN_REACH_HEIGHT = new(1, 600);

    /// <summary>Metres of reach for each point of the rebound attribute.</summary>
    static readonly PrecNumber REACH_PER_REBOUND = PrecNumber.Raw(2500);

    readonly LayupRate shotRate;
    Number eventLayupTime;
    Number eventCatchTime;
    bool eventLayupHandled;
    bool eventCatchHanled;

    /// <summary>The put-back is played; otherwise the player jumps for nothing.</summary>
    public bool m_scuess = true;

    /// <summary>Where the ball will be when the hands get to it.</summary>
    public Vector3 vBallPosOnCatch;

    public PlayerState_FollowingLayup(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
        m_eState = State.eFollowingLayup;
        // The clip of the jump for nothing; OnEnterSkill fetches it by the same type when the
        // put-back fails.
        AddClip(AnimType.N_TYPE_0, Common.GetString("gUnFollowingLayupAction"));
        shotRate = new(this, true);
    }

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        // CalcSkillSpecParam also fills vBallPosOnCatch, which the jump is fitted to further down,
        // so it can't be dropped as a mere test.
        m_scuess = m_ball is { m_picker: null, m_isStrongerSanctions: false } ball
            && CalcSkillSpecParam(skill, ball)
            && ReboundHelper.InReboundRange(m_player, skill, State.eFollowingLayup);
        var clip = m_scuess ? _MatchAction() : "";
        var attributes = m_scuess ? m_player.m_animAttributes.GetAnimAttrById(m_eState, clip) : null;
        if (attributes == null)
        {
            m_scuess = false;
            // Replaces the clip that _MatchAction may have left in m_curAction, so that OnExit
            // resets the motion of the clip really played.
            m_curAction = GetOwnClip(AnimType.N_TYPE_0);
            m_player.animMgr.GetRootMotion(m_curAction).Reset();
            m_player.animMgr.Play(m_curAction, true);
            return;
        }

        m_player.CheckOn4PointPos();
        m_skillArea = m_player.area;
        eventLayupHandled = false;
        eventCatchHanled = false;
        m_curAction = clip;
        m_player.m_blockable.Init(attributes, m_player.animMgr.GetFrameRate(clip));
        eventLayupTime = m_player.GetAnimKeyFrameTime(m_eState, clip, "OnLayupShot");
        eventCatchTime = m_player.GetAnimKeyFrameTime(m_eState, clip, "OnRebound");

        m_player.forward = m_player.dirToBasket;
        var rootMotion = m_player.animMgr.GetRootMotion(clip);
        rootMotion.Reset();
        rootMotion.dirMove = m_player.dirToBasket;
        // The jump is fitted to the meeting point with the ball, not to the rim as in a dunk.
        rootMotion.scale = m_player.FitJump(clip, vBallPosOnCatch, eventLayupTime, attributes);

        if (shotRate.TryCalc(skill, out var rate))
            m_layupRate = rate;
        m_player.mStatistics.ReadyToCountShoot();
        m_match.playerMgr.IsolateCollision(m_player, true);
        m_player.animMgr.Play(clip, true);
        m_player.animMgr.NotifySetTime(clip, Number.zero);
        // Claimed only after all checks have passed; from now on the m_picker test above fails for
        // others.
        m_ball!.m_picker = m_player;
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_curExecSkill is not { } skill || !m_scuess)
            return;
        m_player.m_blockable.Update(m_time);
        // The catch is handled before the layup because _OnLayup needs the ball in hand; a long
        // step that passes both times still runs them in order.
        if (m_time >= eventCatchTime && !eventCatchHanled)
        {
            eventCatchHanled = true;
            if (m_ball is { } ball)
                m_player.TakeBall(ball, caught: false);
            m_player.Raise(AnimEvent.eRebound);
            m_player.animMgr.GetRootMotion(m_curAction).scale = Vector3.one;
        }
        if (m_time >= eventLayupTime && !eventLayupHandled)
        {
            eventLayupHandled = true;
            _OnLayup(skill);
        }
    }

    public override void OnExit()
    {
        base.OnExit();
        m_match.playerMgr.IsolateCollision(m_player, false);
        // The catch already resets the scale, but leaving before it would keep the clip stretched.
        m_player.animMgr.GetRootMotion(m_curAction).scale = Vector3.one;
    }

    /// <summary>The clip by the side from which the ball comes; each skill has four.</summary>
    public string _MatchAction()
    {
        if (m_curExecSkill is not { } skill || m_ball is not { } ball)
            return "";
        var clip = skill.skill.actions[0].action_id;
        m_curAction = clip;
        var toBall = MatchUtils.HorizonalNormalized(BallPositionAt(ball, clip), m_player.position);
        // With a front angle of 30, a ball at 20 degrees keeps the plain clip, one at 60 gets "L"
        // or "R", and one at 120 gets "B", as the dot product turns negative beyond 90.
        if (Vector3.Angle(m_player.dirToBasket, toBall) <= skill.Spec(SkillSpecParam.eFollowingDunk_forwardAngle))
            return clip;
        if (Vector3.Dot(m_player.dirToBasket, toBall) < Number.zero)
            return clip + "B";
        return clip + (Vector3.Cross(m_player.dirToBasket, toBall).y < Number.zero ? "L" : "R");
    }

    Vector3 BallPositionAt(UBasketball ball, string clip)
    {
        // Looks ahead along the flight: with m_fTime at 0.5 and the mark 0.3 s into the clip, this
        // is the position at 0.8.
        ball.GetPositionInAir(ball.m_fTime + m_player.GetAnimKeyFrameTime(m_eState, clip, "OnRebound"), out var position);
        return position;
    }

    /// <summary>Whether the ball comes down between the player and the basket, at a height he reaches.</summary>
    bool CalcSkillSpecParam(SkillInstance skill, UBasketball ball)
    {
        var target = m_basket.m_vShootTarget;
        var distance = MatchUtils.HorizonalDistance(m_player.position, target);
        var radius = skill.Spec(SkillSpecParam.eFollowingDunk_radius);
        if (distance > radius)
            return false;
        vBallPosOnCatch = BallPositionAt(ball, skill.curAction?.action_id ?? "");
        // The ball may be no farther from him than the basket is.
        if (MatchUtils.HorizonalDistance(vBallPosOnCatch, m_player.position) > distance)
            return false;
        // The angle is measured from a point one radius before the basket, at or behind the
        // player. With radius 4 and him 3 away, that is 1 behind him: a ball 1 ahead and 1 aside
        // is at 45 degrees from him but about 27 from there.
        var aim = target - m_player.dirToBasket * radius;
        if (Vector3.Angle(m_player.dirToBasket, MatchUtils.HorizonalNormalized(vBallPosOnCatch, aim))
            > skill.Spec(SkillSpecParam.eFollowingDunk_angle))
            return false;
        // The rebound attribute raises the upper limit only; a ball exactly at either limit still
        // counts.
        var reach = skill.Spec(SkillSpecParam.eRebound_height) + (Number)((PrecNumber)m_player.Attribute("rebound") * REACH_PER_REBOUND);
        return vBallPosOnCatch.y >= MIN_REACH_HEIGHT && vBallPosOnCatch.y <= reach;
    }

    void _OnLayup(SkillInstance skill)
    {
        m_turningSpeed = Number.zero;
        if (m_player.m_ball is not { } ball)
            return;
        // The buff acts on the rate from entry at the moment of release, so it has to come before
        // Release. Without the ball in hand nothing is released or counted.
        m_layupRate = m_player.ApplyBuff(SkillBuff.BName.FeedBack_BlockFail, SkillSpecParam.eLayup_rate, m_layupRate);
        Release(ball, skill);
        CountAttempt();
        CountOpenLayup();
    }
}
