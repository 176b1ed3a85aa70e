/*
 * Moves a running player each step and picks the clip and clip speed that go with it. OnEnter
 * chooses the clip by ball side and stance. Update then tests the reasons to leave the run in a
 * fixed order, and only when none holds does it handle the ball hand, work out the speed, move and
 * look for body contact. Changes of hand and of clip speed span several steps through
 * m_bSwitchBall, m_switchTime and m_speedChanged. Boxout ends the chain and can put the rival,
 * this player or both into another state.
 */
using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>Runs by the stick. Without the ball, the player can shove the rival he runs into.</summary>
public sealed class PlayerState_Run : PlayerState
{
    public enum Type
    {
        eFree = 0,

        /// <summary>A defender close to his man and moving away from him.</summary>
        eBackward = 1,
    }

    /// <summary>
    /// The greatest distance to a rival at which Boxout still sees contact.
    /// </summary>
    static readonly Number m_collideThreshold = new(0, 800);
    /// <summary>
    /// About 0.707: a dot product of two unit vectors above it means less than 45 degrees between
    /// them.
    /// </summary>
    static readonly Number COS_45 = Math.Cos(Math.PI / 4);
    static readonly Number COS_135 = Math.Cos(Math.PI * new Number(0, 750));
    static readonly PerMatch<HedgingHelper> boxoutFallHedging = new(() => new HedgingHelper("BoxoutFalldown", ""));

    /// <summary>What changes the running speed, in this order. Each result is cut before the next one sees it.</summary>
    static readonly BName[] speedBuffs =
    [
        BName.FeedBack_ReduceBallOwnerSpeed,
        BName.FeedBack_ReducePlayerSpeed,
        BName.AddBallOwnerSpeed,
        BName.AddBallOwnerSpeedAfterCrossOver,
        BName.AddSpeedAfterCatchBall,
        BName.AddMalPosition,
        BName.InsideStrong,
        BName.ChafingFeast,
        BName.PowerShooter,
        BName.AddSpeedAfterOutAOD,
        BName.FeedBack_Tamsk,
        BName.FeedBack_LeaderTimeCatcher,
        BName.FeedBack_Tolbrand,
        BName.NewGrummet,
        BName.Durrowen,
        BName.ColdBloodTime,
        BName.FeedBack_BestAssist,
        BName.TopBattle,
        BName.AccurateShoot,
        BName.FeedBack_Ostrel,
        BName.CaptainTalentOverMatchTime,
        BName.FeedBack_CaptainTalentOnCrossSuccess,
        BName.CaptainTalentPickAndRoll,
        BName.CaptainTalentOnRigidityRun,
        BName.CaptainTalentDefenseSpeed,
        BName.BasketExpert,
        BName.ReboundingPassAndBoxout,
        BName.RequireBallRush,
        BName.FeedBack_RuthlessBlockade,
        BName.FeedBackBuff_DestructionPass,
        BName.ExtremeOverdraft,
        BName.FeedBackBuff_MisalignmentExpert,
        BName.ChaosSubsides,
        BName.AccumulatePowerHit,
    ];

    /// <summary>The run speed of this step, after talents.</summary>
    public Number m_fRunSpeed;
    /// <summary>
    /// The turn as of the last refresh. GetPlaySpeed reads this field and not IsTurning(), so it
    /// must be set before the clip speed is asked for.
    /// </summary>
    bool m_isTurning;
    /// <summary>
    /// Set when UpdateRunSpeed has scaled the clip, so that UpdatePlaySpeed puts the plain speed
    /// back on the next step even if the turn is the same.
    /// </summary>
    bool m_speedChanged;

    /// <summary>The ball is changing hands; the run clip follows when the change is over.</summary>
    bool m_bSwitchBall;
    /// <summary>
    /// Time spent in the current change of hands; it goes back to zero when the change ends.
    /// </summary>
    Number m_switchTime;
    string m_switchBallAnim = "";

    public PlayerState_Run(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eRun;
        Accept(FieldCommands);
        m_mapAnimType.Add(AnimType.N_TYPE_1, "run");
        m_mapAnimType.Add(AnimType.N_TYPE_2, "backward");
        m_mapAnimType.Add(AnimType.B_TYPE_1, "runWithBallL");
        m_mapAnimType.Add(AnimType.B_TYPE_2, "runWithBallR");
        m_mapAnimType.Add(AnimType.B_TYPE_3, "runSwitchHandLR");
        m_mapAnimType.Add(AnimType.B_TYPE_4, "runSwitchHandRL");
    }

    public Type m_type { get; private set; }

    /// <summary>
    /// Backward needs an owned ball, the defending role and a matched man at most half a unit away.
    /// Moving at 150 degrees to the direction of that man gives eBackward; at exactly 135 degrees
    /// it is still eFree.
    /// </summary>
    public Type _GetRunAction()
    {
        if (m_ball?.m_owner == null || m_player.m_team.m_role != GameMatch.MatchRole.eDefense
            || m_player.m_defenseTarget is not { } target)
            return Type.eFree;
        return m_player.GetDistToOther(target) <= Number.half
            && Vector3.Angle(m_player.GetDirToOther(target), m_player.moveDirection.normalized) > 135
            ? Type.eBackward
            : Type.eFree;
    }

    /// <summary>The stick points behind the player.</summary>
    public bool IsTurning() =>
        m_player.lastOpDir != Vector3.zero && Vector3.Dot(m_player.lastOpDir, m_player.forward) < Number.zero;

    /// <summary>
    /// A turning player's clip runs at half speed: 1.2 becomes 0.6.
    /// </summary>
    public Number GetPlaySpeed()
    {
        var playSpeed = GetMovement().m_playSpeed;
        return m_isTurning ? playSpeed / 2 : playSpeed;
    }

    /// <summary>Goes on with the time and the turn of the last run: switching between hands and stances must not restart them.</summary>
    public override void OnEnter(PlayerState? lastState)
    {
        if (!Number.Approximately(m_player.position.y, Number.zero))
            PutOnGround();
        // In a parallel state the plain run clip replaces whatever is chosen below, and
        // m_bMovedWithBall keeps its value.
        var parallel = m_stateMachine.IsInParallelState;
        m_type = _GetRunAction();
        m_animType = AnimType.N_TYPE_1;
        if (GetBallSide() is { } side)
        {
            m_animType = side;
            if (!parallel)
                m_player.m_bMovedWithBall = true;
        }
        else if (m_type == Type.eBackward)
        {
            m_animType = AnimType.N_TYPE_2;
            if (!parallel)
                m_player.m_bMovedWithBall = false;
        }
        m_turningSpeed = GetMovement().m_TurningSpeed;
        m_isTurning = IsTurning();
        if (parallel)
            m_animType = AnimType.N_TYPE_1;
        m_curAction = m_mapAnimType[m_animType];
        m_player.animMgr.CrossFade(m_curAction, GetPlaySpeed(), false);
        m_player.m_bOnGround = true;
        // After a rush that ran out of stamina the move type is still eMT_Rush; without this line
        // the next Update would try to rush again.
        m_player.m_moveType = MoveType.eMT_Run;
    }

    public override void Update(Number fDeltaTime)
    {
        // A pending skill takes the whole step. In a parallel state it is left alone here and the
        // run goes on.
        if (m_player.m_toSkillInstance != null && !m_stateMachine.IsInParallelState)
        {
            _UpdatePassiveStateTransaction(m_player.m_toSkillInstance);
            return;
        }
        UpdatePlaySpeed();
        if (m_player.m_dir == -1)
        {
            // With m_dir at -1 there is no running in this step. The player stays in this state
            // only while movement is enabled and his last direction is 90 degrees or more off his
            // facing; otherwise standing takes over.
            var finishesTurn = m_player.m_enableMovement && Vector3.Angle(m_player.lastOpDir, m_player.forward) >= 90;
            if (!finishesTurn)
                m_stateMachine.SetParallalState(State.eStand);
            return;
        }
        if (m_player.m_moveType == MoveType.eMT_Defense)
        {
            m_stateMachine.SetState(State.eDefense);
            return;
        }
        // When TryRush refuses, the step goes on as a normal run.
        if (m_player.m_moveType == MoveType.eMT_Rush && TryRush())
            return;
        if (_GetRunAction() != m_type)
        {
            // The stance is stored before the state is set again, and the step ends without a
            // move.
            m_type = _GetRunAction();
            m_stateMachine.SetParallalState(this, true);
            return;
        }
        if (m_player.m_bWithBall)
            _SwitchBall(fDeltaTime);
        // The move uses the m_fRunSpeed worked out here, so the order matters. Boxout comes after
        // the move.
        UpdateRunSpeed();
        m_player.Move(fDeltaTime, m_player.moveDirection * m_fRunSpeed);
        Boxout();
    }

    /// <summary>Where the other player is, as seen by this one.</summary>
    public EDirection _CalcDir(Player me, Player other)
    {
        // With forward (0, 0, 1) and the other player at (1, 0, 0), the dot is 0 and the cross
        // product has y = 1, which gives eRight. A dot exactly on either limit still counts as a
        // side.
        var direction = me.GetDirToOther(other);
        var dot = Vector3.Dot(me.forward, direction);
        if (dot > COS_45)
            return EDirection.eForward;
        if (dot < COS_135)
            return EDirection.eBack;
        return Vector3.Cross(me.forward, direction).y < Number.zero ? EDirection.eLeft : EDirection.eRight;
    }

    /// <summary>
    /// An input outside the four sides, eNone included, is logged and gives eNone.
    /// </summary>
    public EDirection _InverseDir(EDirection dir)
    {
        switch (dir)
        {
            case EDirection.eForward:
                return EDirection.eBack;
            case EDirection.eRight:
                return EDirection.eLeft;
            case EDirection.eBack:
                return EDirection.eForward;
            case EDirection.eLeft:
                return EDirection.eRight;
            default:
                Debug.LogErrorFormat("Invalid dir:{0}", dir);
                return EDirection.eNone;
        }
    }

    /// <summary>
    /// The ball is looked up at each call, so the values follow when the player gains or loses it.
    /// </summary>
    PlayerMovement.MoveAttribute GetMovement() =>
        GetMovement(m_player.m_bWithBall ? PlayerMovement.Type.eRunWithBall : PlayerMovement.Type.eRunWithoutBall);

    void UpdatePlaySpeed()
    {
        if (IsTurning() == m_isTurning && !m_speedChanged)
            return;
        m_speedChanged = false;
        m_isTurning = IsTurning();
        m_player.animMgr.SetSpeed(GetPlaySpeed());
    }

    /// <summary>Keeps the ball on the side away from the basket.</summary>
    void _SwitchBall(Number step)
    {
        if (m_bSwitchBall)
        {
            // SwitchTo has already changed the hand, so this is the clip for the new hand, the one
            // to follow the change.
            var left = m_player.m_eHandWithBall == Player.HandWithBall.eLeft;
            var runClip = m_mapAnimType[left ? AnimType.B_TYPE_1 : AnimType.B_TYPE_2];
            // The time is tested before it grows. With a done time of 0.3 and steps of 0.1, the
            // fifth step after the switch sees 0.4 and ends the change. Until then the side is not
            // tested, so a quick turn back cannot start a second change.
            if (m_switchTime > _GetActionDoneTime(m_switchBallAnim, runClip))
            {
                m_switchTime = Number.zero;
                m_bSwitchBall = false;
                m_stateMachine.SetParallalState(State.eRun, true);
            }
            else
            {
                m_switchTime += step;
            }
            return;
        }
        var fromBasket = (m_player.position - m_basket.m_vShootTarget).normalized;
        // With the basket at the origin, a player at (0, 0, -5) who faces (1, 0, 0) has the basket
        // on his left. The cross product has y = -1, so a ball in the left hand goes to the right.
        // At exactly zero the hand stays.
        var side = Vector3.Cross(fromBasket, m_player.forward).y;
        if (side < Number.zero && m_player.m_eHandWithBall == Player.HandWithBall.eLeft)
            SwitchTo(Player.HandWithBall.eRight, AnimType.B_TYPE_3);
        else if (side > Number.zero && m_player.m_eHandWithBall == Player.HandWithBall.eRight)
            SwitchTo(Player.HandWithBall.eLeft, AnimType.B_TYPE_4);
    }

    void SwitchTo(Player.HandWithBall hand, AnimType clip)
    {
        // The hand changes at once, while m_bSwitchBall holds back the run clip until the change
        // has been played.
        m_player.m_eHandWithBall = hand;
        m_switchBallAnim = m_mapAnimType[clip];
        m_bSwitchBall = true;
        m_player.Raise(PlayerActionEventHandler.AnimEvent.eRunSwitchHand, m_switchBallAnim);
    }

    void UpdateRunSpeed()
    {
        var movingSpeed = m_player.m_moveHelper.movingSpeed;
        m_fRunSpeed = movingSpeed;
        foreach (var buff in speedBuffs)
            m_fRunSpeed = ApplySpeedBuff(buff, m_fRunSpeed);
        // With a bonus on the last step he would overshoot his target, back and forth, and never arrive.
        if (m_player.m_moveHelper.IsOnLastStretch)
            m_fRunSpeed = movingSpeed;
        // At an unchanged speed the clip keeps the plain speed that UpdatePlaySpeed gave it
        // earlier in the step.
        if (m_fRunSpeed == movingSpeed)
            return;
        m_speedChanged = true;
        // The clip is scaled with the run to keep the feet in time: from 4 to 5 units it plays
        // 1.25 times as fast. The flag above makes the next step start from the plain speed, so
        // the factors do not pile up.
        m_player.animMgr.SetSpeed(GetPlaySpeed() * (m_fRunSpeed / movingSpeed));
    }

    /// <summary>
    /// Without FeedBack_Tolbrand of his own, the player's speed goes through the buff of his
    /// matched rival, and stays as it is if he has none. FeedBack_BestAssist counts only for the
    /// three listed positions; other buffs are asked of the player himself.
    /// </summary>
    Number ApplySpeedBuff(BName buff, Number speed) => buff switch
    {
        // What hinders a player also works, in another way, on the rival he is matched with.
        BName.FeedBack_Tolbrand when !m_player.HasBuff(buff) =>
            m_player.m_defenseTarget?.ApplyBuff(buff, SkillSpecParam.eRunSpeed, speed, index: 1) ?? speed,
        BName.FeedBack_BestAssist when m_player.m_position is not (PositionType.PT_SF or PositionType.PT_PG or PositionType.PT_SG) => speed,
        _ => m_player.ApplyBuff(buff, SkillSpecParam.eRunSpeed, speed),
    };

    /// <summary>Staggers the rival in the way, or knocks him down.</summary>
    void Boxout()
    {
        // Contact is for a player without the ball, with a matched man, in eMiddle or a higher
        // area value. The man himself need not be the one hit: the nearest player of his team is.
        if (m_player.area < Area.eMiddle || m_player.m_bWithBall || m_player.m_defenseTarget is not { } target)
            return;
        if (GetNearest(target.m_team) is not { } rival || rival.m_bWithBall
            || m_player.GetDistToOther(rival) > m_collideThreshold
            || !m_player.m_buffSystem.ApplyTalentBuff(BName.NoBallPush)
            || rival.CurState() is not (State.eStand or State.eRun)
            || TalentBuff_StrongBodyToBoxout.CheckSkillBuffActive(m_player, rival))
            return;
        // The cooldown is kept in the rival's own state object, and that object also takes the
        // direction of the push before it becomes his current state.
        var knocked = (PlayerState_BoxoutKnocked)rival.m_StateMachine.GetState(State.eBoxoutKnocked)!;
        if (!knocked.IsCoolDown())
            return;
        var direction = m_player.GetDirToOther(rival);
        // At least one of the two must be heading for the other. A player who stands still has a
        // zero move direction, which gives a dot of 0, so two standing players do not collide.
        if (Vector3.Dot(-direction, rival.moveDirection) < COS_45 && Vector3.Dot(direction, m_player.moveDirection) < COS_45)
            return;
        var side = _CalcDir(m_player, rival);
        // Contact from the side has no effect; from here on the rival is in front or behind.
        if (side is EDirection.eRight or EDirection.eLeft)
            return;
        if (!_CalcFallDown(rival))
        {
            // The push leads away from this player: if he is in front of the rival, the rival is
            // sent eBack.
            knocked.m_dir = _InverseDir(_CalcDir(rival, m_player));
            knocked.m_bPush = false;
            rival.m_StateMachine.SetState(knocked);
        }
        // A rival in front cannot be knocked down by _CalcFallDown, so he is staggered first and
        // then this player goes into the contest.
        if (side == EDirection.eForward)
            m_stateMachine.SetState(State.eBoxoutCompete);
    }

    /// <summary>
    /// A knock-down needs the talent and a rival at least 135 degrees off the player's facing, so
    /// behind him. On false nothing has happened to the rival, and Boxout staggers him instead.
    /// </summary>
    bool _CalcFallDown(Player rival)
    {
        if (!m_player.m_buffSystem.ApplyTalentBuff(BName.BoxoutFallDown)
            || Vector3.Angle(m_player.GetDirToOther(rival), m_player.forward) < 135)
            return false;
        var rate = boxoutFallHedging.Value.Calc(m_player.Attribute("strength"), rival.Attribute("strength"), m_match);
        // The strengths of both players set the rate. A draw equal to it fails: at a rate of 0.3,
        // 0.29 knocks the rival down and 0.3 does not.
        var random = m_match.m_random.value;
        Debug.LogFormat("boxoutFall rate:{0},randomValue:{1}", rate, random);
        if (random >= rate)
            return false;
        rival.m_StateMachine.SetState(State.eBackDown);
        m_player.mStatistics.data.knock_down++;
        return true;
    }
}
