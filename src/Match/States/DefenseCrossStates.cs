/*
 * Moves a defender along with an attacker during a crossover, and plays the reactions of a
 * defender who was beaten by one. For a slide, InitState turns crosser, targetPos and time into a
 * direction and a speed and decides whether the two will collide; OnEnter starts the clip, and
 * Update moves the player and watches for the end of the slide or the steal. The subclasses differ
 * in whether they take the ball, whether they can collide and what Collide does to the attacker.
 * The two crossed states need just their left field set before entry.
 */
using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>
/// A defender who has read a crossover and slides along with the attacker. The attacker fills the fields,
/// calls InitState and then sets the state.
/// </summary>
public abstract class DefenseCrossSlide(PlayerStateMachine owner, GameMatch match) : PlayerState(owner, match)
{
    static readonly PerMatch<HedgingHelper> colHedging = new(() => new HedgingHelper("Collide", ""));
    static readonly PerMatch<HedgingHelper> toCollideHedging = new(() => new HedgingHelper("CrossOverToCollide", ""));

    /// <summary>The defender arrives a little after the attacker's clip ends.</summary>
    static readonly Number LATENESS = new(1, 120);

    /// <summary>
    /// Must be set before InitState, which reads the attacker's attributes and facing at once.
    /// </summary>
    public Player crosser = null!;

    /// <summary>Where the attacker's clip ends.</summary>
    public Vector3 targetPos;

    /// <summary>Seconds to get there.</summary>
    public new Number time;
    Vector3 dirMove;
    Number speed;
    /// <summary>
    /// Decided in InitSlide, carried out by UpdateCollision once the time is up.
    /// </summary>
    bool toCollide;
    /// <summary>
    /// The end of the slide has been handled, with or without a collision; it keeps UpdateCollision
    /// from doing so twice.
    /// </summary>
    bool collided;
    Number elapsedTime;
    /// <summary>
    /// Belongs to the state object and is not reset between slides, so what SumValue records
    /// carries over to later collisions.
    /// </summary>
    readonly PseudoRandom random = new();

    /// <summary>
    /// Sets the defender's steal against the attacker's control. InitSlide compares the result with
    /// a random draw, so a higher rate means more collisions.
    /// </summary>
    public Number _CalcCrossCollideRate(Player crosser, Player defender) => toCollideHedging.Value.Calc(
        defender.Attribute("steal"), AttrHelper.GetControlNumber(crosser, (uint)crosser.Attribute("control")), m_match);

    protected Vector3 SlideDirection => dirMove;

    /// <summary>
    /// Changes targetPos and time in place, so both must be set afresh before another call; calling
    /// it twice on the same values would stretch the time again and could shift the target again.
    /// </summary>
    protected void InitSlide(bool mustCollide = false)
    {
        toCollide = false;
        collided = false;
        var rate = _CalcCrossCollideRate(crosser, m_player);
        // With mustCollide the short circuit skips the draw, so the match's random source is not
        // read here.
        if (mustCollide || m_match.m_random.value < rate)
        {
            // A step into the attacker's way to the basket.
            targetPos += MatchUtils.HorizonalNormalized(m_basket.m_vShootTarget, targetPos) * Number.half;
            toCollide = true;
        }
        // Must come before the speed is worked out, which divides by the stretched time;
        // StartSlide uses the same value to pace the clip.
        time *= LATENESS;
        var way = targetPos - m_player.position;
        // Height is dropped so that the slide stays level and its length is measured on the floor.
        way.y = Number.zero;
        dirMove = way.normalized;
        // The slide ends half a unit short of the target. With 3 units to go and a stretched time
        // of 0.5 seconds, the speed is (3 - 0.5) / 0.5 = 5. The time must not be zero.
        speed = (way.magnitude - Number.half) / time;
        m_player.forward = -crosser.forward;
    }

    /// <summary>Plays the clip so that its key frame falls on the end of the slide. Returns the key frame's time in the clip.</summary>
    protected Number StartSlide(AnimType type, string keyFrame)
    {
        m_animType = type;
        m_curAction = GetOwnClip(type);
        var eventTime = GetKeyFrameTime(keyFrame);
        // The ratio is the playback speed. A key frame at 0.6 seconds in the clip and a slide of
        // 0.5 seconds give 1.2, and at that speed the key frame is reached after 0.6 / 1.2 = 0.5
        // seconds.
        m_player.animMgr.CrossFade(m_curAction, eventTime / time, false);
        elapsedTime = Number.zero;
        return eventTime;
    }

    /// <summary>
    /// Once UpdateCollision has set direction and speed to zero, this still runs but no longer
    /// carries the player along.
    /// </summary>
    protected void Slide(Number fDeltaTime) => m_player.MoveTowards(dirMove, m_turningSpeed, fDeltaTime, dirMove * speed);

    /// <summary>Ends the slide when its time is up, with a collision if one was decided.</summary>
    protected void UpdateCollision(Number fDeltaTime, bool canCollide = true)
    {
        // The time is checked before this update's share is added. With a time of 0.1 and steps of
        // 0.04, the checks see 0, 0.04, 0.08 and 0.12, so the fourth update ends the slide.
        if (!collided && elapsedTime >= time)
        {
            collided = true;
            // When TryCollide fails, the slide goes on at its old speed, and no second attempt
            // follows because collided is already set.
            if (toCollide && canCollide && !TryCollide())
                return;
            // The key frame has been reached, so the rest of the clip goes back to its normal
            // pace.
            if (m_player.animMgr.IsPlaying(m_curAction))
                m_player.animMgr.SetSpeed(m_curAction, Number.one);
            else
                Debug.LogFormat("Action is not playing on collide. ElapsedTime:{0}", elapsedTime);
            dirMove = Vector3.zero;
            speed = Number.zero;
        }
        elapsedTime += fDeltaTime;
    }

    /// <summary>The attacker falls, or is only knocked back and keeps the ball.</summary>
    protected virtual void Collide(bool falls) { }

    protected void CountKnockDown()
    {
        m_player.SetPlayerEvent(Player.EventType.Converse);
        m_player.mStatistics.data.knock_down++;
    }

    /// <summary>
    /// Returns false and changes nothing when the attacker has no ball. The collision and the key
    /// frame can therefore both call it in one slide; whichever comes first gets the ball.
    /// </summary>
    protected bool TakeBall()
    {
        if (!crosser.m_bWithBall)
            return false;
        crosser.DropBall(Vector3.zero);
        m_player.GrabBall(m_match.mCurScene.mBall, false);
        return true;
    }

    /// <summary>
    /// True means that the collision took place, not that the attacker fell; false means that
    /// attributes were missing and nothing happened to him.
    /// </summary>
    bool TryCollide()
    {
        if (m_player.m_finalAttrs == null || crosser.m_finalAttrs == null)
        {
            foreach (var player in (ReadOnlySpan<Player>)[m_player, crosser])
                Debug.LogErrorFormat("Can not build player: {0} ,can not fight state by id: {1}", player.m_name, player.m_id);
            return false;
        }
        // The helper gives the chance to stay up, so the fall is its complement: a result of 0.7
        // leaves a fall rate of 0.3. AdjustRate may still change that before the draw is compared,
        // and without a change a draw of 0.2 fells the attacker while 0.5 knocks him back.
        var fallRate = Number.one - colHedging.Value.Calc(m_player.Attribute("strength", "addn_strength"), crosser.Attribute("strength", "addn_strength"), m_match);
        var draw = m_match.m_random.value;
        var counted = random.AdjustRate(ref fallRate);
        Collide(draw < fallRate);
        // Goes by the draw, not by what Collide did with it, so a fall that dontFall has softened
        // is still recorded.
        if (counted && draw < fallRate)
            random.SumValue();
        return true;
    }
}

/// <summary>Slides along with the attacker and may step into his way.</summary>
public sealed class PlayerState_DefenseCross : DefenseCrossSlide
{
    /// <summary>Collides without a draw.</summary>
    public bool mustCollide;

    /// <summary>The attacker never falls at the collision. Once set, it stays so for the match.</summary>
    public bool dontFall;

    /// <summary>The defender falls when the clip ends.</summary>
    bool fallGround;

    public PlayerState_DefenseCross(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eDefenseCross;
        m_animType = AnimType.N_TYPE_0;
        m_mapAnimType.Add(AnimType.N_TYPE_0, "defencseCrossL");
        m_mapAnimType.Add(AnimType.N_TYPE_1, "defencseCrossR");
    }

    public void InitState(bool fallGround)
    {
        this.fallGround = fallGround;
        InitSlide(mustCollide);
        // Needs the direction that InitSlide has just set. The sign tells on which side of the
        // line to the basket the slide goes.
        m_animType = Vector3.Cross(m_player.dirToBasket, SlideDirection).y < Number.zero ? AnimType.N_TYPE_1 : AnimType.N_TYPE_0;
    }

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        var eventTime = StartSlide(m_animType, "block");
        Debug.LogFormat("DefenseCross, Action:{0} EventTime:{1} Time:{2} PlayerSpeed:{3}", m_curAction, eventTime, time, eventTime / time);
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        Slide(fDeltaTime);
        // While the attacker's buff is active the slide still ends on time, but without a
        // collision.
        UpdateCollision(fDeltaTime, canCollide: !crosser.IsActive(BName.FinalAnswer));
    }

    protected override void Collide(bool falls)
    {
        // With dontFall, a drawn fall becomes a knock-back and none of the statistics below are
        // counted.
        if (!falls || dontFall)
        {
            KnockWithBall(crosser);
            return;
        }
        crosser.m_StateMachine.SetState(State.eFallLostBall);
        crosser.mStatistics.data.break_down_loose_ball++;
        crosser.UpdatePlayerMVPScore(crosser);
        crosser.m_useBallTime = Number.zero;
        crosser.m_useBallTimeFor14 = Number.zero;
        CountKnockDown();
    }

    protected override void _OnActionDone()
    {
        // A fall asked for through InitState follows the clip; clearing the flag afterwards lets
        // one request cause one fall.
        m_stateMachine.SetState(fallGround ? State.eFall : State.eStand);
        fallGround = false;
    }
}

/// <summary>Slides along with the attacker and takes the ball from him at a key frame.</summary>
public abstract class DefenseCrossSteal(PlayerStateMachine owner, GameMatch match) : DefenseCrossSlide(owner, match)
{
    public bool Left;
    Number eventStealTime;
    bool eventStealHandled;

    public void InitState() => InitSlide();

    public void OnStealBall()
    {
        if (TakeBall())
            OnStolen();
        // The collision may have brought him the ball before, or another may have knocked it away.
        if (m_player.m_bWithBall)
            m_player.Raise(PlayerActionEventHandler.AnimEvent.eStealGetBall);
    }

    protected virtual void OnStolen() { }

    /// <summary>
    /// Call it from OnEnter with a key frame of the clip. It arms the steal anew for this entry.
    /// </summary>
    protected void StartSteal(string keyFrame)
    {
        eventStealTime = StartSlide(Left ? AnimType.N_TYPE_0 : AnimType.N_TYPE_1, keyFrame);
        eventStealHandled = false;
    }

    /// <summary>
    /// Fires once per entry, in the first update in which m_time has passed the key frame.
    /// </summary>
    protected void UpdateSteal()
    {
        if (eventStealHandled || m_time <= eventStealTime)
            return;
        eventStealHandled = true;
        OnStealBall();
    }

    protected override void _OnActionDone() => m_stateMachine.SetState(State.eHold);
}

/// <summary>
/// Steals at the key frame and can collide as well; a collision that fells the attacker hands the
/// ball over directly.
/// </summary>
public sealed class PlayerState_DefenseCrossStealBall : DefenseCrossSteal
{
    public PlayerState_DefenseCrossStealBall(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eDefenseCrossStealBall;
        // StartSteal plays N_TYPE_0 when Left is set, so here Left goes with the clip ending in R,
        // while the early steal pairs the same type with "L". Check both before changing the
        // types.
        m_mapAnimType.Add(AnimType.N_TYPE_0, "defencseCrossStealR");
        m_mapAnimType.Add(AnimType.N_TYPE_1, "defencseCrossStealL");
    }

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        StartSteal("OnCatchBall");
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        Slide(fDeltaTime);
        // Runs before the collision, so if both fall due in one update, the steal comes first and
        // Collide finds the ball already taken.
        UpdateSteal();
        UpdateCollision(fDeltaTime);
    }

    protected override void Collide(bool falls)
    {
        if (!falls)
        {
            KnockWithBall(crosser);
            return;
        }
        // Must come before the state change: PlayerState_FallLostBall prepares a loose ball on
        // entry if the attacker still holds one.
        TakeBall();
        crosser.m_StateMachine.SetState(State.eFallLostBall);
        CountKnockDown();
    }
}

/// <summary>Steals right at the start of the crossover, by a talent.</summary>
public sealed class PlayerState_DefenseCrossStealBallEarly : DefenseCrossSteal
{
    public PlayerState_DefenseCrossStealBallEarly(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eDefenseCrossStealBallEarly;
        AddClips("gDefenseCrossStealEarly", ("L", AnimType.N_TYPE_0), ("R", AnimType.N_TYPE_1));
    }

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        StartSteal("OnSteal");
    }

    /// <summary>
    /// Leaves out UpdateCollision, so no collision follows, and the slide keeps its speed for as
    /// long as the state runs.
    /// </summary>
    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        Slide(fDeltaTime);
        UpdateSteal();
    }

    protected override void OnStolen() => crosser.m_StateMachine.SetState(State.eKnocked);
}

/// <summary>Beaten by a crossover: staggers, unless a skill or a talent resists.</summary>
public sealed class PlayerState_Crossed : PlayerState_Reaction
{
    public bool left;
    readonly bool hasUnyiedDefendSkill;
    bool hasTalentAction;

    public PlayerState_Crossed(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eCrossed;
        m_mapAnimType.Add(AnimType.N_TYPE_0, "spasticityR");
        m_mapAnimType.Add(AnimType.N_TYPE_1, "spasticityL");
        // Read once here, so the flag and the clips registered below agree for the life of the
        // state.
        hasUnyiedDefendSkill = m_player.HasSkill(GameConst.UNYIED_DEFEND_SKILL_ID);
        if (hasUnyiedDefendSkill)
        {
            m_mapAnimType.Add(AnimType.N_TYPE_2, "spasticitybuquR");
            m_mapAnimType.Add(AnimType.N_TYPE_3, "spasticitybuquL");
        }
        // The text holds the left and the right clip, parted by "&". Further parts are ignored;
        // with fewer than two, neither type is registered.
        if (Common.GetString("gTalentSpasticityBuquAction").Split('&') is [var leftClip, var rightClip, ..])
        {
            m_mapAnimType.Add(AnimType.N_TYPE_5, leftClip);
            m_mapAnimType.Add(AnimType.N_TYPE_4, rightClip);
        }
    }

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        var skillRate = hasUnyiedDefendSkill ? Common.GetNumber("gUnyiedDefendRate") : Number.zero;
        var talentRate = Number.zero;
        if (m_player.HasBuff(BName.CaptainTalentOnSFRigidityBack))
        {
            hasTalentAction = true;
            talentRate = m_player.ApplyBuff(BName.CaptainTalentOnSFRigidityBack, SkillSpecParam.eCrossedBack_rate, Number.zero);
        }
        // One draw is held against the greater rate; the two are not added. With a skill rate of
        // 0.3 and a talent rate of 0.5, a draw of 0.4 resists, and the talent's clip plays because
        // its rate is higher. On a tie the skill's clip plays.
        var resists = m_match.m_random.value < Math.Max(skillRate, talentRate);
        var bySkill = hasUnyiedDefendSkill && (!hasTalentAction || skillRate >= talentRate);
        PlayAction((resists, bySkill) switch
        {
            (false, _) => left ? AnimType.N_TYPE_0 : AnimType.N_TYPE_1,
            (true, true) => left ? AnimType.N_TYPE_2 : AnimType.N_TYPE_3,
            (true, false) => left ? AnimType.N_TYPE_5 : AnimType.N_TYPE_4,
        });
    }
}

/// <summary>Beaten by a crossover and falls.</summary>
public sealed class PlayerState_CrossedDown : PlayerState_Reaction
{
    public bool left;
    readonly bool HasFastGetUpSkill;

    public PlayerState_CrossedDown(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eCrossedDown;
        m_mapAnimType.Add(AnimType.N_TYPE_0, "spasticityGroundL");
        m_mapAnimType.Add(AnimType.N_TYPE_1, "spasticityGroundR");
        HasFastGetUpSkill = m_player.HasSkill(GameConst.FAST_GETUP_SKILL_ID);
        if (HasFastGetUpSkill)
            m_mapAnimType.Add(AnimType.B_TYPE_0, "qishenkuai");
    }

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        var type = left ? AnimType.N_TYPE_0 : AnimType.N_TYPE_1;
        // The get-up clip has no left and right version, so it replaces the fall on either side.
        PlayAction(DrawFastGetUp(HasFastGetUpSkill) ? AnimType.B_TYPE_0 : type, rootMotion: true);
    }
}
