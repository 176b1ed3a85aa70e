/*
 * Runs a jump shot from the start of its clip to the landing. OnEnterSkill reads the times of the
 * clip's two events, and Update fires each of them once: _OnLeaveGround fixes the place and area
 * of the shot, _OnShoot lets the ball go. Release is the core: shotRate works out the chance, a
 * solution decides between goal and miss, and statistics, talents and notices follow from that.
 * BeginShoot starts the player's meter. OnExit clears the flags of the single shot, so nothing
 * after the release may rely on them once the state is left.
 */
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>A jump shot: the meter starts, the player leaves the ground, the ball leaves the hand.</summary>
public class PlayerState_Shoot : PlayerState_ShotAction
{
    /// <summary>
    /// Compared with the id of the skill's current action, not with the id of the skill.
    /// </summary>
    public const uint hookSkillId = 3002;

    /// <summary>
    /// Found on entry and cleared in OnExit; CountRound needs it in between.
    /// </summary>
    public bool isHook;

    /// <summary>A shot of this match was helped by its timing.</summary>
    public bool isGreenHide;
    /// <summary>
    /// Kept from entry so that a goal can be credited to the skill that began the shot.
    /// </summary>
    public uint shootSuccessUseSkillId;
    /// <summary>
    /// This class only adds to the round counters. The interfered and blocked hits are parts of the
    /// hits, not further goals: a disturbed goal raises both the hit and the interfere counter.
    /// </summary>
    public uint roundplayer2pointcount;
    public uint roundplayer2pointhitcount;
    public uint roundplayer2pointinterferehitcount;
    public uint roundplayer2pointblockhitcount;
    public uint roundplayer3pointcount;
    public uint roundplayer3pointhitcount;
    public uint roundplayer3pointinterferehitcount;
    public uint roundplayer3pointblockhitcount;
    public uint roundplayerhookcount;
    public uint roundplayerhookhitcount;
    public uint roundplayerhookinterferehitcount;
    public uint roundplayerhookblockhitcount;
    /// <summary>
    /// Stays set from the release until OnExit, so that CountRound can tell a goal made under a
    /// block.
    /// </summary>
    public bool underBlockState;
    public bool inBaseLine3PointArea;
    /// <summary>
    /// A time within the clip, compared with the player's clip time and not with m_time.
    /// </summary>
    public Number eventShootOutTime;
    public bool eventHandled;
    public Number eventLeaveGroundTime;
    public bool eventLeaveGroundHandle;

    /// <summary>How much of the clip was played while the player prepared.</summary>
    public Number m_lastPrepareShootTime;
    public Vector3 m_leaveGroundPosition;

    /// <summary>
    /// Holds the result of its last Calc. IsOpen, UnderBlock, IsGreen and Disturber belong to this
    /// shot only after Release has called it.
    /// </summary>
    readonly JumpShotRate shotRate;

    /// <summary>The flags of the shot event: open, made, in the two-point area, far.</summary>
    readonly bool[] outcome = new bool[4];

    public PlayerState_Shoot(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eShoot;
        m_mapAnimType.Add(AnimType.B_TYPE_0, "shootvolleyball");
        shotRate = new(this);
    }

    public override string[]? GetMixingAnimationList() => [m_mapAnimType[AnimType.B_TYPE_0]];

    /// <summary>After the preparation the skill is already paid for, and its clip plays on.</summary>
    public override void OnEnter(PlayerState? lastState)
    {
        if (lastState?.m_eState != State.ePrepareToShoot)
        {
            base.OnEnter(lastState);
            return;
        }
        if (m_player.m_toSkillInstance is not { } skill)
            return;
        // These two fields must be set before OnEnterSkill, which looks up the frame rate by
        // m_curAction.
        m_curExecSkill = skill;
        m_curAction = _ParseAction(skill.curAction?.action_id ?? "", skill.matchedKeyIdx);
        OnEnterSkill(skill, lastState);
    }

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        shootSuccessUseSkillId = skill.skill.id;
        isHook = skill.curAction?.id == hookSkillId;
        if (isHook)
            roundplayerhookcount++;
        // Stays zero for a shot without preparation, so the subtraction in Update then changes
        // nothing.
        m_lastPrepareShootTime = Number.zero;
        // Taken where the skill starts, not where the player leaves the ground.
        inBaseLine3PointArea = m_match.mCurScene.mGround.InBaseLine3PointArea(m_player.position.xz);
        m_bMoveForward = false;
        m_skillArea = m_player.area;
        eventShootOutTime = GetKeyFrameTime("OnShoot");
        eventLeaveGroundTime = GetKeyFrameTime("OnLeaveGround");
        eventHandled = false;
        eventLeaveGroundHandle = false;

        var attributes = GetClipAttributes();
        if (lastState?.m_eState == State.ePrepareToShoot)
            m_time = m_lastPrepareShootTime = lastState.time;
        else
            StartClip(attributes);
        // The ball is given the first area of the skill's own list, which need not be the area the
        // player stands in.
        if (m_ball != null && skill.skill.area.Count > 0)
            m_ball.m_shootArea = (Area)skill.skill.area[0];
        frameRate = m_player.animMgr.GetFrameRate(m_curAction);
        // Comes after frameRate is set, as it takes it over. A clip without OnPrepareToShoot
        // counts from frame 0.
        m_player.m_blockable.Init(attributes, frameRate, attributes?.GetKeyFrame("OnPrepareToShoot")?.frame ?? 0);
        RollIgnoreBlock(BName.SuperStar, BName.SuicideTime, BName.QuennorShowTime);
    }

    void StartClip(PlayerAnimAttribute.AnimAttr? attributes)
    {
        var turned = TryTurnByClip(attributes);
        var motion = m_player.animMgr.GetRootMotion(m_curAction);
        motion.Reset();
        // A player turned by the clip moves along his new facing, others straight to the basket.
        // The facing is therefore read after TryTurnByClip.
        motion.dirMove = turned ? m_player.forward : m_player.dirToBasket;
        if (m_curAction != "")
            m_player.animMgr.CrossFade(m_curAction, true);
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        m_player.m_blockable.m_fCurTime = m_time - m_lastPrepareShootTime;
        var playTime = m_player.ClipTime();
        // The time must be passed, not just reached: for an event at 0.50, steps at 0.48, 0.50 and
        // 0.52 fire on the third. The flag is set before the call and keeps later steps from
        // letting the ball go again.
        if (!eventHandled && playTime > eventShootOutTime)
        {
            eventHandled = true;
            _OnShoot();
        }
        if (!eventLeaveGroundHandle && playTime > eventLeaveGroundTime)
        {
            eventLeaveGroundHandle = true;
            _OnLeaveGround();
        }
    }

    /// <summary>The clip says that the meter starts.</summary>
    public void BeginShoot(uint frameToShoot)
    {
        // No meter runs without a skill, for the two skills named here, or for a player who has
        // none.
        if (m_curExecSkill?.skill.id is null or GameConst.UNYIED_SHOOT or GameConst.REN_CAI_SHOOT_ID || m_player.shootStrength is not { } meter)
            return;
        if (GetClipAttributes() is not { } attributes
            || attributes.GetKeyFrame("OnShoot") is not { } release || attributes.GetKeyFrame("OnBeginShoot") is not { } begin)
            return;
        // The meter lasts from OnBeginShoot to OnShoot: frames 12 and 30 at 30 frames per second
        // give 0.6 seconds. The cast comes before the division to keep the fraction, and the
        // length is set before Begin.
        meter.total_seconds = (Number)(release.frame - begin.frame) / frameRate;
        meter.Begin();
    }

    void _OnLeaveGround()
    {
        m_player.CheckOn4PointPos();
        m_leaveGroundPosition = m_player.position;
        m_player.mStatistics.ReadyToCountShoot();
        // Replaces the area noted on entry, since the player may have moved since. It must come
        // before CountAttempt, and the release uses it too.
        m_skillArea = m_player.area;
        CountAttempt();
        m_player.Raise(AnimEvent.eLeaveGround);
    }

    void CountAttempt()
    {
        var data = m_player.mStatistics.data;
        // Added to the chance counter of the area, so outside the four-point spots the counter
        // stays the same. A far shot from such a spot raises both far_chance_shoot and far_shoot
        // by one.
        var chance = m_player.CheckIn4Point() ? 1u : 0;
        switch (m_skillArea)
        {
            case Area.eNear or Area.eSpecial:
                data.comm_chance_shoot += chance;
                data.near_shoot++;
                break;
            case Area.eMiddle:
                data.comm_chance_shoot += chance;
                data.mid_shoot++;
                break;
            case Area.eFar:
                data.far_chance_shoot += chance;
                data.far_shoot++;
                break;
        }
    }

    void _OnShoot()
    {
        m_player.eventHandler.NotifyPreEvent(AnimEvent.eShoot, m_player);
        if (m_curExecSkill?.skill.id == GameConst.REN_CAI_SHOOT_ID)
        {
            m_player.mStatistics.data.talent_shooting++;
            m_player.UpdatePlayerMVPScore(m_player);
        }
        // Both flags start anew with each shot; Release sets them again if they apply.
        m_player.isForcedShoot = false;
        m_player.isOpen = false;

        // The array is used again for each shot. Without a ball or a skill the event is still
        // raised, with all four flags false.
        outcome.AsSpan().Clear();
        if (m_player.m_ball is { } ball && m_curExecSkill is { } skill)
        {
            // Must come before Release, which takes the ball out of the player's hands.
            ShootHitFallDownHelper.ShootHitCheck(m_player);
            var made = Release(ball, skill);
            outcome[0] = shotRate.IsOpen;
            outcome[1] = made;
            outcome[2] = m_skillArea is Area.eMiddle or Area.eNear or Area.eSpecial;
            outcome[3] = m_skillArea == Area.eFar;
        }
        m_player.Raise(AnimEvent.eShoot, outcome);
    }

    bool Release(UBasketball ball, SkillInstance skill)
    {
        // Comes first, because the steps below read the open, block, timing and disturber results
        // that it leaves in shotRate.
        var rate = shotRate.Calc(skill, m_leaveGroundPosition, inBaseLine3PointArea);
        underBlockState |= shotRate.UnderBlock;
        isGreenHide |= shotRate.IsGreen;
        var solution = GetSolution(ball, rate, ShootSolution.Type.Shoot);
        m_match.tracer.Log(TraceType.ShootRate2, m_player.index, solution?.m_id ?? 0, rate);

        if (ball.m_owner != m_player)
            Debug.LogErrorFormat("_OnShoot: The ball owner is not me. {0}", m_player);
        // The player gives up the ball before it starts its flight.
        m_player.DropBall(Vector3.zero);
        ball.OnShoot(m_player, m_skillArea, false, solution, skill);

        // Having no solution counts as a miss.
        var made = solution?.m_bSuccess == true;
        if (made)
            CountGoal();
        // Cleared only after CountGoal, which rewards a goal scored after a block by this flag.
        m_player.isBeBlockShoot = false;
        m_player.crossOverBlockTime = Number.zero;
        EndTalents(made);
        if (!made)
        {
            m_player.mStatistics.SetContinuityScore(false);
            m_player.mStatistics.pick_and_roll_success = false;
        }
        if (shotRate.IsOpen)
        {
            // The player is marked open only for a goal with a matched man, but open_shot_times
            // counts open misses as well.
            m_player.isOpen |= made && m_player.m_defenseTarget != null;
            m_player.mStatistics.data.open_shot_times++;
            m_player.UpdatePlayerMVPScore(m_player);
        }
        m_player.m_useBallTime = Number.zero;
        m_player.m_useBallTimeFor14 = Number.zero;
        // A shooter who ignores interference gets no notices about the defence, and no defender's
        // talent is woken.
        if (!m_player.m_IgnoreInterfere)
            TellDisturbance(ball, made);
        if (made)
            m_player.mStatistics.SetTalentMatchSkillCuccessInfo(shootSuccessUseSkillId, 0);
        CountRound(made);
        return made;
    }

    void CountGoal()
    {
        const uint baseLineRole = 1309;
        var buffs = m_player.m_buffSystem;
        foreach (var member in m_player.m_team.m_members)
            member.mStatistics.AddPickAndRollMate();
        buffs.ApplyTalentBuffCout(BName.FeedBack_EnlargeReboundArea);
        m_player.CreditTeamgeist();
        // The pass bonus is used up for the whole team by a goal, provided it still had time left.
        if (m_player.Buff<FeedBackBuff_AddShootRateByPass>() is { } helped && helped.m_remaintime > Number.zero)
            buffs.SetMyTeamBuffCount(BName.FeedBack_AddShootRateByPass, Number.zero);
        buffs.ApplyTalentBuffCout(BName.MiddleShootUngoal);
        if (m_player.m_stamina.IsFull)
            buffs.ApplyTalentBuffCout(BName.PowerOfStrength);
        if (shotRate.IsOpen)
            buffs.ApplyTalentBuffCout(BName.CriticalStrike);
        if (m_player.isBeBlockShoot)
            buffs.ApplyTalentBuffCout(BName.ShootAfterBlock);
        // Needs both the place and this one player id; other players get nothing from the spot
        // here.
        if (inBaseLine3PointArea && m_player.m_id == baseLineRole)
            m_player.mStatistics.SetTalentMatchSuccessInfo((uint)TalentType.BaseLine3PT, 0);
        m_player.CreditKingStrength();
        if (m_player.m_IgnoreInterfere)
            buffs.ApplyTalentBuffCout(BName.FlyingAttacker);
        if (isGreenHide)
        {
            buffs.ApplyTalentBuffCout(BName.Brask);
            buffs.ApplyTalentBuffCout(BName.ShootStrength);
        }
    }

    void EndTalents(bool made)
    {
        // The near and special areas share one pair of conditions. An area that none of the
        // branches names ends no talent.
        if (m_skillArea is Area.eNear or Area.eSpecial)
            m_player.EndTalents(TalentCondition.NearShoot, TalentCondition.NearShootGoal, made);
        else if (m_skillArea == Area.eFar)
            m_player.EndTalents(TalentCondition.FarShoot, TalentCondition.FarShootGoal, made);
        else if (m_skillArea == Area.eMiddle)
            m_player.EndTalents(TalentCondition.MiddleShoot, TalentCondition.MiddleShootGoal, made);
    }

    /// <summary>Tells shooter and defender how well the shot was defended, and the talents that answer to it.</summary>
    void TellDisturbance(UBasketball ball, bool made)
    {
        var disturber = shotRate.Disturber;
        // An open shot from far out can still bring this notice although a disturber was found.
        if ((disturber == null || shotRate.IsOpen) && m_skillArea == Area.eFar)
            TellBadFarShot(made);
        if (disturber == null)
            return;

        var heavy = m_player.m_AOD.GetStateByPlayer(disturber) == AOD.Zone.eBest;
        // A disturber with BestDisturb is reported as heavy from outside the best zone too, but
        // heavy stays false for him: no forced shot is marked and the meter is not updated.
        if (!heavy && !disturber.HasBuff(BName.BestDisturb))
        {
            m_match.NotifyOnSkillFailed(m_player, Command.Shoot, SkillFailReason.MidDisturb);
            m_match.NotifyOnSkillFailed(disturber, Command.None, SkillFailReason.ValideDefend);
            return;
        }
        m_match.NotifyOnSkillFailed(m_player, Command.Shoot, SkillFailReason.HeavyDisturb);
        // Only a missed shot under heavy pressure is marked as forced, on the player and on the
        // ball.
        if (heavy && !made)
        {
            m_player.isForcedShoot = true;
            ball.curForcedShootPlayer = m_player;
        }
        m_match.NotifyOnSkillFailed(disturber, Command.None, SkillFailReason.BestDefend);

        if (m_player.Buff<TalentBuff_AccurateShoot>() is { } accurate)
        {
            accurate.ActiveTalent((int)TalentFadeConditionID.Be_Disturbed);
            if (heavy)
                m_player.shootStrength?.UpdateShootStrengthByTalent(m_player);
        }
        m_player.Buff<FeedBackBuff_CloseMarking>()?.TryActiveBuff(disturber);

        // From a distance the first of these two talents is the shooter's own, from close up the defender's.
        if ((heavy ? disturber : m_player).Buff<TalentBuff_FightingBloodline_One>() is { } one)
        {
            Debug.Log("--2215-重度干扰激活buff-");
            one.TryActiveBuff();
        }
        if (disturber.Buff<TalentBuff_FightingBloodline_Two>() is { } two)
        {
            Debug.Log("--2216-重度干扰关闭buff-");
            two.TryInActiveBuff();
        }
    }

    /// <summary>Tells power forwards and centres not to shoot from far out, and others when they missed from too far away.</summary>
    void TellBadFarShot(bool made)
    {
        // A power forward or centre who is not on the list is told at each such shot, made or
        // missed; one who is on it gets no notice even for a miss. Other positions need a miss
        // with maxdistance set.
        switch (m_player.m_position)
        {
            case PositionType.PT_PF when !MayShootFar():
                m_match.NotifyOnSkillFailed(m_player, Command.Shoot, SkillFailReason.BadPFShoot);
                break;
            case PositionType.PT_C when !MayShootFar():
                m_match.NotifyOnSkillFailed(m_player, Command.Shoot, SkillFailReason.BadCShoot);
                break;
            case PositionType.PT_PF or PositionType.PT_C:
                break;
            default:
                if (!made && m_player.mStatistics.maxdistance)
                    m_match.NotifyOnSkillFailed(m_player, Command.Block, SkillFailReason.InvalidDist);
                break;
        }

        // The ids are compared as text and not trimmed, so the setting must hold them without
        // blanks around the commas.
        bool MayShootFar() => ConfigManager.Instance.GetConfig<CommonConfig>().GetString("gBadShootProperty").Split(',').Contains(m_player.m_id.ToString());
    }

    void CountRound(bool made)
    {
        var disturbed = shotRate.Disturber != null;
        // The area comes before the kind of shot: a hook from far out is counted among the
        // three-pointers.
        if (m_skillArea == Area.eFar)
            Count(ref roundplayer3pointcount, ref roundplayer3pointhitcount, ref roundplayer3pointinterferehitcount, ref roundplayer3pointblockhitcount);
        else if (isHook)
            Count(ref roundplayerhookcount, ref roundplayerhookhitcount, ref roundplayerhookinterferehitcount, ref roundplayerhookblockhitcount);
        else
            Count(ref roundplayer2pointcount, ref roundplayer2pointhitcount, ref roundplayer2pointinterferehitcount, ref roundplayer2pointblockhitcount);
        if (made)
            CountClosingGoal(m_skillArea == Area.eFar ? 3 : 2);

        void Count(ref uint attempts, ref uint goals, ref uint disturbedGoals, ref uint blockedGoals)
        {
            // A miss stops after the attempt. A goal can raise both special counters: a
            // two-pointer that was disturbed and under a block adds one to all four.
            attempts++;
            if (!made)
                return;
            goals++;
            if (disturbed)
                disturbedGoals++;
            if (underBlockState)
                blockedGoals++;
        }
    }

    public override void OnExit()
    {
        base.OnExit();
        CountFrames();
        m_time = Number.zero;
        // The flags of this shot are cleared on every exit, also when it was broken off before the
        // release, so the next shot does not inherit them.
        m_player.m_bForceShoot = false;
        m_player.m_IgnoreBlock = false;
        m_player.m_IgnoreBlockBack = false;
        underBlockState = false;
        isHook = false;
        // Ends the meter even if the ball was never let go.
        m_player.shootStrength?.End();
        // The state can be left in mid-air; the player is put back on the floor at the same x and
        // z.
        m_player.position = new Vector3(m_player.position.x, Number.zero, m_player.position.z);
    }
}
