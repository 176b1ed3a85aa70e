/*
 * Moves the ball handler past his defender and settles at most once per move whether that defender
 * is beaten. OnEnterSkill clears the flags, loads the timing window into m_player.m_blockable,
 * fixes side, facing and end point, and may start an early steal. Update then advances the window:
 * JudgeInWindow compares the defender's input with the side while the window is open, and
 * JudgeAfterWindow draws against a rate once it has passed. Both set m_bDefenderOp, which stops
 * further judging, and may call Beat or _DoDefenseCross, which can put the defender into a
 * reaction state.
 */
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>
/// A dribble past the defender. In a window of the clip he is judged by the way he moves; if nothing was judged there, one
/// draw decides afterwards.
/// </summary>
public class PlayerState_CrossOver : PlayerState_Skill
{
    public enum CrossDir
    {
        None = 0,
        Left = 1,
        Right = 2,
    }

    const uint SPEED_AFTER_CROSS_OVER_SKILL = 3015;

    /// <summary>The farthest the defender may stand off the crosser's facing, in degrees.</summary>
    static readonly Number angle = 55;

    /// <summary>Metres.</summary>
    static readonly Number range = new(2, 600);

    /// <summary>
    /// PlayerState_CutIn keeps a helper of its own and hands it to the internal CalcCrossRate, so
    /// the two moves share the formula but not the helper.
    /// </summary>
    static readonly PerMatch<HedgingHelper> hedging = new(() => new("CrossOver"));

    public CrossDir m_crossDir;

    /// <summary>Where the clip's own motion ends.</summary>
    public Vector3 targetPos;

    /// <summary>The defender's reaction is decided.</summary>
    bool m_bDefenderOp;

    /// <summary>The window's judgment has been made.</summary>
    bool m_bChecked;

    public PlayerState_CrossOver(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match) => m_eState = State.eCrossOver;

    /// <summary>
    /// Within this class only JudgeAfterWindow sets this, once talents have had the chance to
    /// overrule the draw. Read crossSucess for the outcome of either judgment.
    /// </summary>
    public bool crossed { get; set; }

    /// <summary>The crossover has beaten the defender.</summary>
    public bool crossSucess { get; set; }

    /// <summary>These count over the whole match.</summary>
    public int count { get; set; }
    /// <summary>
    /// Goes up in Beat, so it counts the crossovers that beat a defender and not those he stopped.
    /// </summary>
    public int defendedCount { get; set; }

    /// <summary>
    /// These skills are never judged: Update and TryEarlySteal leave early for them. Their clip is
    /// chosen by the defender's position, and they end in eHold.
    /// </summary>
    static bool JumpsAside(uint skillId) => skillId == GameConst.JUMP_CROSS_ID || skillId == GameConst.JUMP_FLASH_CORSS_ID;

    /// <summary>
    /// Not judged either, but unlike the jumps they raise eCrossOver at the end and then finish the
    /// way the base class does.
    /// </summary>
    static bool StepsOutOfPostUp(uint skillId) => skillId == GameConst.BACKEX_CROSS_ID || skillId == GameConst.BACKEX_CROSS_ID1;

    /// <summary>
    /// These can still beat a defender, but he gets no early steal, and _DoDefenseCross returns at
    /// once for them.
    /// </summary>
    static bool StepsBack(uint skillId) =>
        skillId == GameConst.INSIDE_STEPBACK_CROSS_ID || skillId == GameConst.STEPBACK_CROSS_ID
        || skillId == GameConst.STEPBACK_CROSS_ID1 || skillId == GameConst.EX_STEPBACK_CROSS_ID;

    /// <summary>The chance of beating the defender.</summary>
    public static Number CalcCrossRate(Player crosser, Player defender) => CalcCrossRate(hedging.Value, crosser, defender);

    /// <summary>
    /// Control goes through AttrHelper.GetControlNumber first, while steal is taken as the plain
    /// attribute.
    /// </summary>
    internal static Number CalcCrossRate(HedgingHelper hedging, Player crosser, Player defender) =>
        hedging.Calc(AttrHelper.GetControlNumber(crosser, (Number)crosser.Attribute("control")), defender.Attribute("steal"), crosser.match);

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        count++;
        m_player.m_bMovedWithBall = true;
        m_player.m_fakeShoot = false;
        m_bDefenderOp = false;
        m_bChecked = false;
        crossSucess = false;

        Debug.LogFormat("CrossOver Action:{0}", m_curAction);
        var attributes = m_player.m_animAttributes.GetAnimAttrById(State.eCrossOver, m_curAction);
        if (attributes == null)
            Debug.LogErrorFormat("Current action: {0} in crossover id: {1}", m_curAction, skill.skill.id);
        frameRate = m_player.animMgr.GetFrameRate(m_curAction);
        m_player.m_blockable.Init(attributes, frameRate);
        m_crossDir = SideOf(skill);

        // The inside step-back faces away from the basket. That is why _ValidDefender drops its
        // angle test for this skill: a defender on the basket side would stand behind the
        // crosser's facing.
        m_player.forward = skill.skill.id == GameConst.INSIDE_STEPBACK_CROSS_ID ? -m_player.dirToBasket : m_player.dirToBasket;
        CrossFadeAction(true);
        // Must be set before TryEarlySteal, since SlideAlong copies it into the defender's
        // reaction. The same holds for m_crossDir, which tells the stealing defender his side.
        targetPos = GetEndPos();
        m_player.mStatistics.data.cross_times++;
        _AddCrossOverBuff(true, m_player.m_defenseTarget);
        TryEarlySteal(skill);
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_curExecSkill is not { } skill)
            return;
        var window = m_player.m_blockable;
        window.Update(m_time);
        // Whoever has lost the ball on the way no longer beats anybody: the defender may have it already.
        if (JumpsAside(skill.skill.id) || StepsOutOfPostUp(skill.skill.id) || window.tooEarly || m_bDefenderOp || !m_player.m_bWithBall)
            return;
        var defender = FindDefender();
        if (window.blockable && defender != null && !m_bChecked)
            JudgeInWindow(skill, defender);
        // A defender who gives no direction leaves both flags false in JudgeInWindow, so he is
        // tested again in each later Update of the window, and the draw takes over when it has
        // passed. A defender who is not valid now can still become so before the clip ends.
        if (!m_bDefenderOp && m_crossDir != CrossDir.None && window.tooLate && _ValidDefender(skill, defender))
            JudgeAfterWindow(skill, defender!);
    }

    protected override void _OnActionDone()
    {
        if (m_curExecSkill is { } skill)
        {
            // These moves end with the ball held, so they must return before base._OnActionDone
            // picks a state of its own. The ghost notice has to go out while this state is still
            // the current one.
            if (JumpsAside(skill.skill.id) || skill.skill.id == GameConst.INSIDE_STEPBACK_CROSS_ID)
            {
                if (skill.curAction is { isGhost: true } action)
                    m_match.NotifyOnGhostTrigger(m_player, false, action.ghostStopWait);
                m_stateMachine.SetState(State.eHold, true);
                return;
            }
            if (StepsOutOfPostUp(skill.skill.id))
                m_player.Raise(AnimEvent.eCrossOver);
        }
        base._OnActionDone();
    }

    public override void OnExit()
    {
        base.OnExit();
        CountFrames();
    }

    protected override string _OnIntepretAction(string lHandActionId, string rHandActionId)
    {
        if (m_player.m_defenseTarget is not { } defender || m_curExecSkill is not { } skill || !JumpsAside(skill.skill.id))
            return base._OnIntepretAction(lHandActionId, rHandActionId);
        // With the basket along +z and the defender along -x, y is 1 * -1 = -1 and the left-hand
        // action is taken; with the defender along +x it is the right-hand one.
        return Vector3.Cross(m_player.dirToBasket, m_player.GetDirToOther(defender)).y < Number.zero ? lHandActionId : rHandActionId;
    }

    public Vector3 GetEndPos() => m_player.CalcClipEnd(m_curAction);

    /// <summary>The side that the skill's first input names; forward skills tell it by their angles.</summary>
    static CrossDir SideOf(SkillInstance skill)
    {
        if (skill.curAction?.inputs is not [var input, ..])
            return CrossDir.None;
        // The arms run in order, so the boundary matters for forward skills: a range of 180 to 270
        // is left, 90 to 180 is right, and exactly 180 to 180 meets both tests but goes left. A
        // range across the middle, such as 150 to 210, gives None, and then JudgeAfterWindow is
        // never reached.
        return input.moveDir switch
        {
            EDirection.eLeft => CrossDir.Left,
            EDirection.eRight => CrossDir.Right,
            EDirection.eForward when input.moveAngleRange.x >= 180 && input.moveAngleRange.y >= 180 => CrossDir.Left,
            EDirection.eForward when input.moveAngleRange.x <= 180 && input.moveAngleRange.y <= 180 => CrossDir.Right,
            _ => CrossDir.None,
        };
    }

    /// <summary>The talents that a crossover starts; called on entry as if it had succeeded, and again with the outcome.</summary>
    void _AddCrossOverBuff(bool isSuccess, Player? defender)
    {
        foreach (var skill in m_player.m_skillSystem.GetSkillList(Command.CrossOver))
        {
            if (skill.skill.id != SPEED_AFTER_CROSS_OVER_SKILL)
                continue;
            // The buff is added only when it is missing, so repeated crossovers start the same
            // talent again and do not stack copies of it.
            if (!m_player.HasBuff(BName.AddBallOwnerSpeedAfterCrossOver))
            {
                const uint kind = (uint)BName.AddBallOwnerSpeedAfterCrossOver;
                m_player.m_buffSystem.AddBuff(new TalentBuff_AddBallOwnerSpeedAfterCrossOver(m_player, kind, Number.one), kind);
            }
            m_player.Buff<TalentBuff_AddBallOwnerSpeedAfterCrossOver>()?.ActiveTalent();
        }
        m_player.Buff<TalentBuff_ReduceBlockRateAfterCrossOver>()?.ActiveTalent();
        m_player.Buff<TalentBuff_StrongAfterCrossOver>()?.ActiveTalent();
        m_player.Buff<TalentBuff_Tamsk>()?.ActiveTalent();
        if (defender != null)
            m_player.Buff<TalentBuff_CaptainTalentOnCrossSuccess>()?.ActiveTalent(defender);
        // The entry call passes true, so the success talents below have already started once when
        // a later call with false starts the fail talent.
        if (!isSuccess)
        {
            m_player.Buff<TalentBuff_CaptainTalentOnCrossFail>()?.ActiveTalent();
            return;
        }
        m_player.Buff<TalentBuff_VollerballPlayer>()?.ActiveTalent();
        m_player.Buff<TalentBuff_InstantCrossOver>()?.TryActiveBuff(null, null);
        m_player.Buff<TalentBuff_HurricaneBreakthrough>()?.ActiveTalent();
    }

    /// <summary>A defender with the talent for it takes the ball before the move has begun.</summary>
    void TryEarlySteal(SkillInstance skill)
    {
        if (JumpsAside(skill.skill.id) || StepsOutOfPostUp(skill.skill.id) || StepsBack(skill.skill.id)
            || m_player.m_defenseTarget is not { } defender
            || !_ValidDefender(skill, defender)
            || !DefenseCrossHelper.CheckStealEarly(m_player, defender)
            || defender.m_StateMachine.GetState(State.eDefenseCrossStealBallEarly) is not PlayerState_DefenseCrossStealBallEarly steal)
            return;
        // The sides are mirrored: a move to the crosser's right passes on the left of a defender
        // who faces him.
        steal.Left = m_crossDir == CrossDir.Right;
        SlideAlong(steal);
        steal.InitState();
        // The fields are filled before this call because the state begins to run with it. While
        // the defender is in it, _ValidDefender refuses him, so Update does not judge him a second
        // time.
        defender.m_StateMachine.SetState(steal);
        if (defender.HasBuff(BName.DefenseCrossStealEarly))
            defender.mStatistics.success_steal_times++;
    }

    /// <summary>The defender follows to where the clip ends, for as long as it still plays.</summary>
    void SlideAlong(DefenseCrossSlide reaction)
    {
        reaction.targetPos = targetPos;
        // What is left of the clip, not its whole length: if the action is done at 0.8 and m_time
        // is 0.3, the defender gets 0.5 and arrives together with the crosser.
        reaction.time = _GetActionDoneTime() - m_time;
        reaction.crosser = m_player;
    }

    /// <summary>The man who guards the crosser; two talents pick another one.</summary>
    Player? FindDefender()
    {
        Player? defender = null;
        if (m_player.Buff<TalentBuff_VollerballPlayer>() is { } volleyball)
            defender = volleyball.CheckDefender();
        // The captain's talent has the last word. If it finds nobody, it also wipes out the
        // volleyball talent's pick, and the choice falls back to m_defenseTarget.
        if (m_player.Buff<TalentBuff_CaptainTalentOnPGCrossOver>() is { } captain)
            defender = captain.CheckDefender();
        return defender ?? m_player.m_defenseTarget;
    }

    /// <summary>
    /// A defender exactly at the range or the angle still counts. The angle is measured to either
    /// side of the facing, so 55 degrees covers a cone of 110.
    /// </summary>
    bool _ValidDefender(SkillInstance skill, Player? defender) =>
        defender != null
        && defender.CurState() is State.eStand or State.eDefense or State.eRun or State.eRush
        && m_player.GetDistToOther(defender) <= range
        && (skill.skill.id == GameConst.INSIDE_STEPBACK_CROSS_ID
            || Vector3.Angle(m_player.forward, m_player.GetDirToOther(defender)) <= angle);

    /// <summary>A talent beats every defender who lacks the answer to it, unless a point guard guards the crosser.</summary>
    bool BeatsByTalent(Player defender) =>
        m_player.HasBuff(BName.Tamsk) && !HasDefendPose(defender)
        && m_player.m_defenseTarget?.m_position != PositionType.PT_PG;

    /// <summary>
    /// With this buff a defender is out of reach of BeatsByTalent, holds in JudgeAfterWindow
    /// whatever the draw says, and neither falls nor staggers in Beat. In the window he can still
    /// be beaten if he does not press the crosser's own direction.
    /// </summary>
    static bool HasDefendPose(Player defender) => defender.HasBuff(BName.DefendPose);

    void JudgeInWindow(SkillInstance skill, Player defender)
    {
        // A human who slides with the attacker gives no direction of his own.
        var input = defender.operMode == Player.OperMode.Input && defender.CurState() == State.eDefense ? -1 : defender.m_curInputDir;
        // The base rate is zero, so a result of one can only come from the match itself and means
        // that the crossover is forced to succeed, even against a defender without input.
        var forced = m_match.AdjustCrossRate(m_player, defender, Number.zero);
        if (!_ValidDefender(skill, defender) || (input < 0 && forced != Number.one))
            return;

        var keepsUp = HasDefendPose(defender) && input == m_player.m_curInputDir;
        // The order of the tests keeps -1 away from the array in IsOnWrongFoot: a negative input
        // gets this far only when forced is one, and then the right side of the || is not
        // evaluated.
        var beaten = BeatsByTalent(defender) || !keepsUp && (forced == Number.one || IsOnWrongFoot(input));
        m_bDefenderOp = true;
        m_bChecked = true;
        if (beaten)
        {
            PrecNumber fallRate = GetFallRate();
            fallRate = (Number)m_player.ApplyBuff(BName.CaptainTalentOnCrossFail, SkillSpecParam.eCrossOver_crossed_falldown_rate, fallRate);
            Beat(skill, defender, fallRate);
        }
        else
        {
            _DoDefenseCross(skill, defender);
            Debug.Log("match defense cross.");
            defender.mStatistics.data.defense_cross_times++;
            defender.UpdatePlayerMVPScore(defender);
        }
        // crossSucess was cleared on entry and is set only by Beat, so this call must come after
        // the branch above.
        _AddCrossOverBuff(crossSucess, defender);
    }

    /// <summary>The defender steps away from the side that the crosser goes to.</summary>
    bool IsOnWrongFoot(int input)
    {
        var side = m_crossDir == CrossDir.Left ? -m_player.right : m_player.right;
        // If the crosser faces +z and goes left, side is (-1, 0, 0). A defender moving along +x
        // gives -1 and is beaten; one who moves straight ahead or back gives 0 and is not.
        return Vector3.Dot(Player.moveDirections[input], side) < Number.zero;
    }

    void JudgeAfterWindow(SkillInstance skill, Player defender)
    {
        var rate = m_match.AdjustCrossRate(m_player, defender, CalcCrossRate(m_player, defender));
        if (m_player.Buff<TalentBuff_CaptainTalentOnPGCrossOver>() is { } talent)
            rate = talent.GetControlRate();
        // The draw is taken even when a talent overrules it below, so the use of m_match.m_random
        // here does not depend on the talents.
        crossed = m_match.m_random.value < rate;
        m_bDefenderOp = true;
        if (BeatsByTalent(defender))
            crossed = true;
        else if (HasDefendPose(defender))
            crossed = false;

        // A lost draw with a rate above zero, say 0.7 against 0.3, leaves the defender in his
        // state with no reaction. Only a rate of exactly zero counts as a move that he has read.
        if (crossed)
            Beat(skill, defender, GetFallRate());
        else if (rate == Number.zero)
            _DoDefenseCross(skill, defender);
        _AddCrossOverBuff(crossSucess, defender);
    }

    /// <summary>
    /// The talent must be enabled before it is applied. The base is zero, so the whole chance of a
    /// fall comes from ApplyTalent.
    /// </summary>
    PrecNumber GetFallRate()
    {
        m_player.EnableTalent(TalentType.CrossDown);
        return m_player.ApplyTalent(SkillSpecParam.eCrossOver_crossed_falldown_rate, PrecNumber.zero);
    }

    /// <summary>
    /// Success is counted whether or not the defender reacts. A defender with DefendPose skips the
    /// fall and the stagger, and only JudgeInWindow can bring him here, as the draw never lets him
    /// lose.
    /// </summary>
    void Beat(SkillInstance skill, Player defender, PrecNumber fallRate)
    {
        defendedCount++;
        var statistics = m_player.mStatistics;
        if (!HasDefendPose(defender))
        {
            if (m_match.m_random.precValue < fallRate)
            {
                if (defender.m_StateMachine.GetState(State.eCrossedDown) is PlayerState_CrossedDown down)
                {
                    down.left = m_crossDir == CrossDir.Right;
                    defender.m_StateMachine.SetState(down);
                }
                m_player.SetPlayerEvent(Player.EventType.Converse);
                statistics.data.knock_down++;
                statistics.SetTalentMatchSuccessInfo((uint)TalentType.CrossDown, 0);
            }
            else if (defender.m_StateMachine.GetState(State.eCrossed) is PlayerState_Crossed stagger)
            {
                stagger.left = m_crossDir == CrossDir.Right;
                defender.m_StateMachine.SetState(stagger);
            }
            statistics.data.cross_knock_down++;
            m_player.UpdatePlayerMVPScore(m_player);
        }
        crossSucess = true;
        statistics.data.success_cross_times++;
        m_player.NotifyOnShowPartnerAniamtor(PartnerActionCondition.Cross, m_player);
        statistics.SkillUsageSuccess(skill.skill.id, true);
    }

    /// <summary>The defender has read the move: he runs into it, steals the ball, or slides along.</summary>
    void _DoDefenseCross(SkillInstance skill, Player defender)
    {
        if (StepsBack(skill.skill.id))
            return;
        // A fall rules out the steal, because CheckSteal is asked only when this is false. The
        // time noted below stays until a dunk sets it back to zero.
        var falls = DefenseCrossHelper.CheckDefendDown(m_player);
        if (falls)
        {
            m_player.mStatistics.data.knock_down++;
            m_player.crossOverBlockTime = m_match.m_gameTime.leftGameTimeSec;
        }
        else if (DefenseCrossHelper.CheckSteal(m_player, defender))
        {
            StealFromCross(defender);
            return;
        }

        if (defender.m_StateMachine.GetState(State.eDefenseCross) is not PlayerState_DefenseCross follow)
            return;
        SlideAlong(follow);
        // dontFall has to be set before InitState receives falls, which may be true at the same
        // time.
        if (m_player.IsActive(BName.KingStrength))
            follow.dontFall = true;
        follow.InitState(falls);
        defender.m_StateMachine.SetState(follow);
    }

    void StealFromCross(Player defender)
    {
        if (defender.m_StateMachine.GetState(State.eDefenseCrossStealBall) is PlayerState_DefenseCrossStealBall steal)
        {
            steal.Left = m_crossDir == CrossDir.Right;
            SlideAlong(steal);
            steal.InitState();
            defender.m_StateMachine.SetState(steal);
        }
        defender.m_buffSystem.ApplyTalentBuffCout(BName.DefenseCrossSteal);
        if (defender.HasBuff(BName.DefenseCrossSteal))
            defender.mStatistics.success_steal_times++;
    }
}
