/*
 * Plays the receiver's half of a lob: waits for the ball, starts the clip so that its catch frame
 * meets the ball, then dunks or misses. CatchBallSucess must be set before MatchDunkAction first
 * runs, since the clip, the turn and the key times follow from it. MatchDunkAction can be called
 * before entry and keeps its choice until OnExit. Update fires the clip start, the catch and the
 * dunk at most once per entry. OnExit settles a lob that is still on its way and gives back input,
 * collision and root motion.
 */
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match;

/// <summary>Takes a lob out of the air and dunks it, or misses the catch. The passer decides which before he enters.</summary>
public class PlayerState_AlleyoopDunk : PlayerState_DunkAction
{
    public bool CatchBallSucess;
    Number eventCatchTime;
    bool eventDunkHandled;
    bool eventCatchHanled;

    /// <summary>The clip once it is chosen; the ball asks for it before the state is entered.</summary>
    string m_matchAction = "";

    /// <summary>How long the ball flies; the ball writes it when the pass starts.</summary>
    public Number PassTimeFromPasser;

    /// <summary>How long the clip waits for the ball.</summary>
    Number m_delayTime;
    bool m_isPlayed;

    public PlayerState_AlleyoopDunk(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match, missedUpwardSpeed: 6)
    {
        m_eState = State.aAlleyoopDunk;
        m_mapAnimType[AnimType.N_TYPE_0] = "dunkAlleyOopF";
        m_mapAnimType[AnimType.N_TYPE_1] = "dunkAlleyOopB";
        m_mapAnimType[AnimType.N_TYPE_2] = "dunkAlleyOopL";
        m_mapAnimType[AnimType.N_TYPE_3] = "dunkAlleyOopR";
        m_mapAnimType[AnimType.N_TYPE_4] = "passAlleyOopMiss";
        m_animType = AnimType.N_TYPE_0;
    }

    /// <summary>Chooses the clip by the side on which the passer stands, and turns the player for it.</summary>
    public string MatchDunkAction()
    {
        if (m_matchAction != "")
            return m_matchAction;
        m_animType = CatchBallSucess ? _MatchSide() : AnimType.N_TYPE_4;
        m_curAction = m_matchAction = m_mapAnimType[m_animType];
        PrepareClip();
        return m_matchAction;
    }

    /// <summary>Turns the player and fits his jump, which decides where the ball meets him.</summary>
    /// <returns>Whether the clip leads to a dunk.</returns>
    bool PrepareClip()
    {
        FaceForClip();
        if (CatchBallSucess)
            return PrepareDunk();
        m_player.animMgr.GetRootMotion(m_curAction).Reset();
        return false;
    }

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        EnableInput(false);
        m_isPlayed = false;
        eventDunkHandled = false;
        eventCatchHanled = false;
        ResetEasing();
        m_curAction = MatchDunkAction();

        // Runs even if the clip was chosen earlier, because MatchDunkAction returns the name alone
        // and the result is needed here. If the clip leads to no dunk, the catch time is 0 and the
        // dunk is marked as handled, so Update skips it.
        var known = PrepareClip();
        if (CatchBallSucess)
        {
            eventCatchTime = known ? GetKeyFrameTime("OnCatchBall") : Number.zero;
            eventDunkHandled = !known;
            m_player.CheckOn4PointPos();
            DunkHelper.CalcDunkRate(m_player, out m_dunkRate);
            m_player.mStatistics.ReadyToCountShoot();
        }
        else
        {
            eventCatchTime = m_player.GetAnimKeyFrameTime(State.eCatch, m_curAction, "OnCatch");
        }
        m_player.Raise(AnimEvent.eAlleyoop);

        // Lets the catch frame fall on the ball's arrival. With a flight of 1.2 and the catch at
        // 0.5 the clip waits 0.7, and the catch comes at 0.7 + 0.5 = 1.2. With a flight of 0.3 the
        // wait is held at 0 and the catch comes at 0.5.
        m_delayTime = Math.Max(PassTimeFromPasser - eventCatchTime, Number.zero);
        m_actionDelayTime = m_delayTime;
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_curExecSkill is not { } skill)
            return;
        if (m_time >= m_delayTime && !m_isPlayed)
        {
            m_isPlayed = true;
            IsolateCollision(true);
            m_player.animMgr.Stop();
            m_player.animMgr.Play(m_curAction, true);
        }
        // Checked before the dunk, so a long step that passes both times takes the ball first;
        // _OnDunk looks for it in m_player.m_ball.
        if (m_time >= eventCatchTime + m_delayTime && !eventCatchHanled)
        {
            eventCatchHanled = true;
            _OnCatch();
        }
        if (!CatchBallSucess)
            return;
        m_player.m_blockable.Update(m_time);
        if (m_time >= eventDunkTime + m_delayTime && !eventDunkHandled)
        {
            eventDunkHandled = true;
            _OnDunk(skill);
        }
        AdvanceEasing(fDeltaTime, m_delayTime);
    }

    protected override void _OnActionDone() => m_stateMachine.SetState(State.eStand, true);

    public override void OnExit()
    {
        // Knocked away before the catch: the lob must not hang in the air.
        if (!eventCatchHanled && m_ball is { m_ballState: BallState.eUseBall_Alleyoop } ball && ball.m_catcher == m_player)
            MissCatch(ball);
        base.OnExit();
        EnableInput(true);
        IsolateCollision(false);
        // The scale belongs to the clip's root motion in animMgr, not to this state, so it would
        // otherwise last into the clip's next use.
        m_player.animMgr.GetRootMotion(m_curAction).scale = Vector3.one;
        m_matchAction = "";
    }

    void EnableInput(bool enabled)
    {
        if (m_player.m_inputDispatcher is { } input)
            input.m_enable = enabled;
    }

    AnimType _MatchSide()
    {
        if (m_ball?.m_passer is not { } passer)
            return AnimType.N_TYPE_0;
        var toPasser = m_player.GetDirToOther(passer);
        var angle = Vector3.Angle(m_player.dirToBasket, toPasser);
        if (angle <= 45)
            return AnimType.N_TYPE_0;
        if (angle >= 150)
            return AnimType.N_TYPE_1;
        // With the basket along (0, 0, 1) and the passer along (-1, 0, 0), the angle is 90 and the
        // y of the cross product is -1, so N_TYPE_2, the left clip, is chosen.
        return Vector3.Cross(m_player.dirToBasket, toPasser).y < Number.zero ? AnimType.N_TYPE_2 : AnimType.N_TYPE_3;
    }

    void FaceForClip()
    {
        // The clip for a passer behind is played with the back to the basket. On a miss the player
        // faces the passer, or keeps his direction if there is none.
        if (m_animType != AnimType.N_TYPE_4)
            m_player.forward = m_animType == AnimType.N_TYPE_1 ? -m_player.dirToBasket : m_player.dirToBasket;
        else if (m_ball?.m_passer is { } passer)
            m_player.FaceTo(passer.position);
    }

    void _OnCatch()
    {
        if (m_ball is not { } ball)
            Debug.Log("Catch: unable to find ball.");
        else if (CatchBallSucess)
            m_player.TakeBall(ball, caught: false);
        else
            MissCatch(ball);
    }

    void MissCatch(UBasketball ball) => ball.OnMissCatch(ball.m_actor ?? m_player, m_player);

    void _OnDunk(SkillInstance skill)
    {
        EndStretch();
        // Without a ball in hand no dunk is tried, but the event still goes out, as not made.
        if (m_player.m_ball is not { } ball)
        {
            m_player.Raise(AnimEvent.eDunk, false);
            return;
        }
        var made = DunkAtOnce(ball, skill);
        EndTalents(m_player.area, made);
        m_player.Raise(AnimEvent.eDunk, made);
    }
}
