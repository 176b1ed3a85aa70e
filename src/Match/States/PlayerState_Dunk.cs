/*
 * Carries a dunk from take-off to the release of the ball in three steps. OnEnterSkill prepares
 * the jump and registers onJudged with the match; OnDunkJudged then fixes the base rate, starts
 * the clip and clears eventHandled; and Update calls _OnDunk once m_time has passed eventDunkTime.
 * There the last adjustments are made, one draw decides, and ball, talents and counters follow
 * from it. OnExit takes back what a finished or broken-off dunk leaves on the player and the
 * match.
 */
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>A dunk from the drive. Its rate is fixed once all players have moved in the step of the entry.</summary>
public class PlayerState_Dunk : PlayerState_DunkAction
{
    /// <summary>How near a rival must be to be knocked over, in metres.</summary>
    static readonly Number m_collideThreshold = new(0, 800);

    static readonly BName[] ignoreBlockOnDunkTalents =
        [BName.FlyingAttacker, BName.TruthOfAttack, BName.SuicideTime, BName.BasketExpert];

    /// <summary>
    /// Applied in AdjustRate under eShoot_rate, whereas the two talents before them there are asked
    /// for eDunk_rate.
    /// </summary>
    static readonly BName[] rateTalents =
    [
        BName.PowerOfStrength, BName.FeedBack_Corvalt, BName.InstantCrossOver, BName.FeedBackBuff_Demoralize,
        BName.FeedBackBuff_MisalignmentExpert, BName.CardSage, BName.AccumulatePowerHit,
        BName.FeedBackBuff_AccumulatePowerHit, BName.FightingBloodline_One,
    ];

    /// <summary>
    /// Count raises these four when the ball is released, and nothing in this class sets them back.
    /// </summary>
    public uint roundplayerdunkcount;
    public uint roundplayerdunkhitcount;
    public uint roundplayerdunkinterferehitcount;
    public uint roundplayerdunkblockhitcount;
    public bool underBlockState;
    public bool hasDistrub;
    /// <summary>
    /// Holds the action id from the entry, not the id of the skill.
    /// </summary>
    uint dunkSuccessSkillId;
    /// <summary>
    /// False only between the judgment and the release. While it is true, Update releases nothing
    /// and OnExit leaves the ball's state alone.
    /// </summary>
    bool eventHandled;

    readonly Action onJudged;

    public PlayerState_Dunk(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match, missedUpwardSpeed: new(4, 800))
    {
        m_eState = State.eDunk;
        onJudged = OnDunkJudged;
    }

    /// <summary>A pass out of the dunk; no dunk has one so far.</summary>
    public SkillInstance? passSkillInstance => null;

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        Debug.LogFormat("Dunk:Action:{0},Id:{1}", m_curAction, skill.curActionId);
        m_player.CheckOn4PointPos();
        dunkSuccessSkillId = skill.curActionId;
        // The area of the take-off is kept because the player moves on during the dunk. Attempt,
        // contest and ending talents go by it, while CreditTalents reads the area at the release.
        m_skillArea = m_player.area;
        ResetEasing();
        ClearIgnoreBlock();

        // No outcome until the judgment has set a rate.
        eventHandled = true;
        // Without preparation no judgment is registered, so eventHandled stays true and the clip
        // runs out with no attempt, draw or release.
        if (!PrepareDunk())
        {
            m_player.animMgr.Play(m_curAction, false);
            return;
        }
        m_bMoveForward = false;
        m_match.AddOnJudgedEvent(onJudged);
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_curExecSkill is not { } skill)
            return;
        m_player.m_blockable.Update(m_time);
        AdvanceEasing(fDeltaTime, Number.zero);
        if (m_time > eventDunkTime && !eventHandled)
        {
            // Set before _OnDunk, so that a change of state inside it cannot release the ball
            // twice or make OnExit treat the dunk as broken off.
            eventHandled = true;
            _OnDunk(skill);
        }
    }

    public override void OnExit()
    {
        // Needed when the state is left before the judgment; otherwise OnDunkJudged would run for
        // a dunk that is already over.
        m_match.RemoveOnJudgedEvent(onJudged);

        // Stopped on the way up: the ball is only held again.
        if (!eventHandled && m_player.m_ball is { m_ballState: BallState.eUseBall_Shoot } ball)
            ball.m_ballState = BallState.eUseBall;
        base.OnExit();
        // Count reads both flags at the release, so they may be cleared only here and not during
        // the dunk.
        underBlockState = false;
        hasDistrub = false;
        IsolateCollision(false);
        CountFrames();
        ClearIgnoreBlock();
    }

    protected override string _OnIntepretAction(string lHandActionId, string rHandActionId)
    {
        // In the special area the side of the court decides, with x = 0 counted as right;
        // elsewhere it is the hand that holds the ball.
        var right = m_player.area == Area.eSpecial
            ? m_player.position.x >= Number.zero
            : m_player.m_eHandWithBall == Player.HandWithBall.eRight;
        return right ? rHandActionId : lHandActionId;
    }

    /// <summary>
    /// Runs on entry and on exit. RollIgnoreBlock only adds to the first two flags with |=, so a
    /// value left from an earlier dunk would stay true.
    /// </summary>
    void ClearIgnoreBlock()
    {
        m_player.m_IgnoreBlock = false;
        m_player.m_IgnoreBlockOnDunk = false;
        m_player.m_IgnoreBlockBack = false;
    }

    void OnDunkJudged()
    {
        m_match.RemoveOnJudgedEvent(onJudged);
        if (m_curExecSkill is not { } skill)
            return;
        // Comes before CalcDunkRate, so that the rate is worked out after the rivals in the way
        // have been pushed.
        _CalcDunkHedging(skill);
        DunkHelper.CalcDunkRate(m_player, out m_dunkRate);
        m_player.m_ball?.OnBeginDunk(m_player);
        m_player.mStatistics.ReadyToCountShoot();
        IsolateCollision(true);
        m_blendMode = false;
        m_player.animMgr.Play(m_curAction, true);
        if (m_player.CheckIn4Point() && m_skillArea is Area.eMiddle or Area.eNear or Area.eSpecial)
            m_player.mStatistics.data.comm_chance_shoot++;
        CountAttempt(m_skillArea);
        // From here on Update may release the ball, since m_dunkRate now belongs to this dunk.
        eventHandled = false;
        RollIgnoreBlock();
    }

    void RollIgnoreBlock()
    {
        const SkillSpecParam ignoreBlock = SkillSpecParam.eIgnore_Block;
        var chance = m_player.ApplyBuffs(ignoreBlock, Number.zero, ignoreBlockOnDunkTalents);
        // The base chance is zero, so without a talent the strict comparison fails. Both draws are
        // taken even then.
        m_player.m_IgnoreBlockOnDunk |= m_match.m_random.value < chance;
        chance = m_player.ApplyBuff(BName.SuperStar, ignoreBlock, Number.zero);
        m_player.m_IgnoreBlock |= m_match.m_random.value < chance;

        if (m_player.Buff<TalentBuff_SolitaryGallbladderBuckle>() is { } talentBack)
            m_player.m_IgnoreBlockBack = talentBack.GetActiveRate();
    }

    /// <summary>One skill pushes the rivals in its way, as in a box-out.</summary>
    void _CalcDunkHedging(SkillInstance skill)
    {
        if (skill.skill.id != GameConst.PUSHING_FINISH || m_player.m_defenseTarget == null)
            return;
        foreach (var rival in m_player.m_defenseTarget.m_team.GetSortedPlayersByDistance(m_player, true))
        {
            if (m_player.GetDistToOther(rival) > m_collideThreshold
                || rival.CurState() is not (State.eStand or State.eRun or State.eBackBlock)
                || BoxoutPush.IsProtected(m_player, rival)
                || !BoxoutPush.IsCoolDown(rival))
                continue;
            // A rival to the side ends the whole search and is not merely skipped, so nobody
            // farther away is pushed either.
            if (BoxoutPush._CalcDir(m_player, rival) is EDirection.eLeft or EDirection.eRight)
                return;
            if (!BoxoutPush._CalcFallDown(m_player, rival, m_player.Attribute("strength")))
            {
                BoxoutPush.Knock(rival, BoxoutPush._InverseDir(BoxoutPush._CalcDir(rival, m_player)), push: false,
                    m_player.IsActive(BName.BoxoutPush));
            }
        }
    }

    void _OnDunk(SkillInstance skill)
    {
        m_player.eventHandler.NotifyPreEvent(AnimEvent.eDunk, m_player);
        EndStretch();
        // Without a ball the event still goes out as a miss, but nothing is drawn or counted.
        if (m_player.m_ball is not { } ball)
        {
            m_player.Raise(AnimEvent.eDunk, false);
            return;
        }

        ShootHitFallDownHelper.ShootHitCheck(m_player);
        var value = m_match.m_random.value;
        AdjustRate();
        // With a rate of 0.75 and a contest loss of 0.10, a draw of 0.70 misses, because 0.65 is
        // what it is compared with.
        var made = value < m_dunkRate;
        var velocity = CalcBallVelocity(made);
        if (made)
            CreditTalents();
        else
            CreditDisturbers();
        // PlayerState_CrossOver notes the remaining game time here; a released dunk clears it,
        // made or missed.
        m_player.crossOverBlockTime = Number.zero;
        LetGo(ball, skill, made, velocity);
        EndTalents(m_skillArea, made);
        _CalcHitDown();
        Count(made);
        m_player.Raise(AnimEvent.eDunk, made);
    }

    /// <summary>What match, talents and a roaring blocker do to the rate at the last moment.</summary>
    void AdjustRate()
    {
        m_dunkRate = m_match.AdjustShootRate(m_player, m_dunkRate);
        Debug.LogFormat("pre 盖帽天赋衰减命中:{0}", m_dunkRate);
        m_dunkRate = (Number)m_player.ApplyBuff(BName.FeedBack_BlockFail, SkillSpecParam.eDunk_rate, m_dunkRate);
        Debug.LogFormat("after 盖帽天赋衰减命中:{0}", m_dunkRate);
        m_dunkRate = (Number)m_player.ApplyBuff(BName.AtAnyTime, SkillSpecParam.eDunk_rate, m_dunkRate);
        m_dunkRate = m_player.ApplyBuffs(SkillSpecParam.eShoot_rate, m_dunkRate, rateTalents);

        var contest = m_skillArea switch
        {
            Area.eMiddle => "BlockDunkMiddle",
            Area.eSpecial => "BlockDunkSpec",
            Area.eNear => "BlockDunkNear",
            _ => null,
        };
        // The loss is subtracted last, so no talent above changes it. The rate may fall below
        // zero, which simply means a miss.
        if (contest != null)
            m_dunkRate -= GrowlBlock.CalcRateLoss(m_player, contest);
        Debug.LogFormat("扣篮命中:{0}", m_dunkRate);
    }

    void CreditTalents()
    {
        var statistics = m_player.mStatistics;
        if (m_player.m_id == 1062)
            statistics.SetTalentMatchSkillCuccessInfo(2058, 0);
        if (m_player.m_IgnoreBlockOnDunk)
            m_player.m_buffSystem.ApplyTalentBuffCout(BName.FlyingAttacker);
        if (m_player.area == Area.eNear && m_player.m_id == 1008)
            statistics.SetTalentMatchSkillCuccessInfo(5001, 0);
        if (m_player.area == Area.eNear && m_player.m_id == 1058)
            statistics.SetTalentMatchSkillCuccessInfo(2046, 0);
        if (m_player.isBeBlockLayUpDunk)
            m_player.m_buffSystem.ApplyTalentBuffCout(BName.UnbendingLayUpShot);
        m_player.CreditTeamgeist();
        m_player.CreditKingStrength();
    }

    void CreditDisturbers()
    {
        foreach (var rival in m_player.rivalTeam.m_members)
        {
            if (rival.HasBuff(BName.ReduceShootRate) && rival.GetDistToOther(m_player) < TalentBuff_ReduceShootRate.workDistance)
                rival.mStatistics.SetTalentMatchSkillCuccessInfo((uint)BName.FeedBack_ReduceShootRate, 0);
        }
    }

    /// <summary>A talent knocks over the nearest rival between the dunker and the basket.</summary>
    void _CalcHitDown()
    {
        if (m_player.Buff<TalentBuff_FlyAttacker>() is not { HitDown: true }
            || !m_player.m_IgnoreBlockOnDunk || m_player.m_defenseTarget == null)
            return;
        foreach (var rival in m_player.m_defenseTarget.m_team.GetSortedPlayersByDistance(m_player, true))
        {
            // The rivals come nearest first, and the first who passes all the tests falls alone.
            // The dot product must be positive: a rival at 45 degrees to the basket line
            // qualifies, one exactly beside the dunker gives 0 and does not.
            if (rival.CurState() is not (State.eStand or State.eRun or State.eRush or State.eDefense or State.eDisturb
                    or State.eCoverBack or State.eBlock or State.eBlockFail)
                || Vector3.Dot(m_player.GetDirToOther(rival), m_player.dirToBasket) <= Number.zero
                || m_player.GetDistToOther(rival) >= m_collideThreshold
                || rival.m_StateMachine.GetState(State.eDunkHitFall) is not PlayerState_DunkHitFall fall)
                continue;
            Debug.Log("Dunk Hit Down");
            fall.Attacker = m_player;
            rival.m_StateMachine.SetState(fall);
            return;
        }
    }

    void Count(bool made)
    {
        roundplayerdunkcount++;
        if (!made)
            return;
        roundplayerdunkhitcount++;
        // The two flags are tested separately, so one made dunk that was both disturbed and
        // contested by a block raises both counters. A miss raises only the total.
        if (hasDistrub)
            roundplayerdunkinterferehitcount++;
        if (underBlockState)
            roundplayerdunkblockhitcount++;
        m_player.mStatistics.SetTalentMatchSkillCuccessInfo(dunkSuccessSkillId, 0);
        m_player.m_buffSystem.ApplyTalentBuffCout(BName.FeedBack_EnlargeReboundArea);
    }
}
