using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>The defender who holds his position against a back-down.</summary>
public sealed class PlayerState_BackBlock : PlayerState
{
    /// <summary>A steal that is possible while he holds.</summary>
    const uint BACK_STEAL_SKILL = 3013;

    /// <summary>The attacker; set by his state.</summary>
    public Player? m_competor;
    Vector3 dirAttackerToBasket;

    public PlayerState_BackBlock(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eBackBlock;
        if (HasSkill(Command.Steal, BACK_STEAL_SKILL))
            Accept(Command.Steal);
        m_animType = AnimType.N_TYPE_0;
        m_mapAnimType.Add(AnimType.N_TYPE_0, "clutchBlockL");
        m_mapAnimType.Add(AnimType.N_TYPE_1, "clutchBlockR");
    }

    bool IsWinner => m_match.m_context.m_backToBackWinnerIndex == m_player.index;

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        m_match.playerMgr.IsolateCollision(m_player, true);
        if (m_player.m_defenseTarget is { } attacker)
        {
            dirAttackerToBasket = attacker.dirToBasket;
            m_animType = attacker.m_eHandWithBall switch
            {
                Player.HandWithBall.eLeft => AnimType.N_TYPE_0,
                Player.HandWithBall.eRight => AnimType.N_TYPE_1,
                _ => m_animType,
            };
            m_player.position = attacker.position + dirAttackerToBasket * m_player.GetDistToOther(attacker);
        }
        m_curAction = m_mapAnimType[m_animType];
        if (Debug.logEnabled)
            Debug.LogFormat("BackBlock: {0} m_match.m_context.m_backToBackWinnerId: {1} roomPosId:{2} m_player.name = {3}",
                IsWinner, m_match.m_context.m_backToBackWinnerIndex, m_player.index, m_player.m_name);
        m_player.forward = -dirAttackerToBasket;
        m_player.animMgr.Play(m_curAction, false);
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        var skill = m_player.m_toSkillInstance;
        if (skill?.skill.id == BACK_STEAL_SKILL && !m_stateMachine.IsInParallelState)
        {
            _UpdatePassiveStateTransaction(skill);
            return;
        }
        if (!IsWinner)
            m_player.Move(fDeltaTime, dirAttackerToBasket * GetMovement(PlayerMovement.Type.eBackToBackRun).m_initSpeed);
        if (m_player.m_defenseTarget?.CurState() != State.eBackCompete)
            m_stateMachine.SetState(State.eStand);
    }

    public override void OnExit()
    {
        base.OnExit();
        Debug.LogFormat("PlayerState_BackBlock OnExit m_player.name = {0}", m_player.m_name);
        m_match.playerMgr.IsolateCollision(m_player, false);
    }
}

/// <summary>Knocked down by a back-down, a rush or a dunk.</summary>
public sealed class PlayerState_BackDown : PlayerState_Reaction
{
    /// <summary>This one fall comes from a big hit.</summary>
    public bool IsBigHitDown;
    readonly bool HasFastGetUpSkill;

    public PlayerState_BackDown(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eBackDown;
        HasFastGetUpSkill = m_player.HasSkill(GameConst.FAST_GETUP_SKILL_ID);
        RefreshClips(front: true);
    }

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        RefreshClips(IsHitFromFront());
        var type = IsBigHitDown ? AnimType.N_TYPE_1 : AnimType.N_TYPE_0;
        IsBigHitDown = false;
        PlayAction(DrawFastGetUp(HasFastGetUpSkill) ? AnimType.B_TYPE_0 : type, rootMotion: true);
        if (Debug.logEnabled && m_player.m_defenseTarget is { } rival)
            Debug.LogFormat("Enter BackDown, {0} oppo dist:{1},m_curAction:{2}", m_player, m_player.GetDistToOther(rival), m_curAction);
    }

    void RefreshClips(bool front)
    {
        if (HasFastGetUpSkill)
            m_mapAnimType[AnimType.B_TYPE_0] = front ? "qishenkuai" : "qishenkuai2";
        m_mapAnimType[AnimType.N_TYPE_0] = front ? "clutchdao" : "fallingBack";
        m_mapAnimType[AnimType.N_TYPE_1] = "fallFiskel";
    }

    /// <summary>Only a rush can come from behind.</summary>
    bool IsHitFromFront()
    {
        if (m_player.m_defenseTarget == null)
            return true;
        foreach (var rival in m_player.rivalTeam.GetSortedPlayersByDistance(m_player, true))
            if (rival.CurState() == State.eRush && rival.m_buffSystem.ApplyTalentBuff(BName.RushHit))
                return Vector3.Angle(m_player.GetDirToOther(rival), m_player.forward) <= 90;
        return true;
    }
}

/// <summary>A defender who has run into a screen.</summary>
public sealed class PlayerState_BePickedAndRolled : PlayerState
{
    static readonly PerMatch<HedgingHelper> pickAndRollHedging = new(() => new HedgingHelper("PickAndRoll", ""));

    bool m_bOnCollide;
    readonly bool HasFastGetUSkill;

    public PlayerState_BePickedAndRolled(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eBePickAndRoll;
        m_mapAnimType.Add(AnimType.N_TYPE_0, "bepickandrollB");
        m_mapAnimType.Add(AnimType.N_TYPE_1, "bepickandrollL");
        m_mapAnimType.Add(AnimType.N_TYPE_2, "bepickandrollR");
        m_mapAnimType.Add(AnimType.N_TYPE_3, "fall");
        m_mapAnimType.Add(AnimType.N_TYPE_4, "fallingBack");
        HasFastGetUSkill = m_player.HasSkill(GameConst.FAST_GETUP_SKILL_ID);
        if (HasFastGetUSkill)
            m_mapAnimType.Add(AnimType.B_TYPE_0, "qishenkuai");
        AddClips("gTolbrandAnim", ("L", AnimType.N_TYPE_5), ("R", AnimType.N_TYPE_6));
    }

    public bool IsFallGround => m_animType is AnimType.B_TYPE_0 or AnimType.N_TYPE_3 or AnimType.N_TYPE_4;

    /// <summary>The collision follows right after the entry and starts the clip.</summary>
    public override void OnEnter(PlayerState? lastState) => m_bOnCollide = false;

    public void OnCollided(Player blockPlayer)
    {
        if (m_bOnCollide || blockPlayer.m_StateMachine.m_curState is not PlayerState_PickAndRoll { m_eState: State.ePickAndRoll } screen)
            return;
        screen.m_bEnablePickAndRoll = false;
        m_bOnCollide = true;
        PlayAction(Contest(blockPlayer), rootMotion: true);
        Credit(blockPlayer);
    }

    public override void Update(Number fDeltaTime)
    {
        if (!m_bOnCollide || !m_player.animMgr.IsPlaying(m_curAction))
            m_stateMachine.SetState(State.eStand);
    }

    AnimType Contest(Player screener)
    {
        var rate = pickAndRollHedging.Value.Calc(m_player.Attribute("strength", "addn_strength"), screener.Attribute("strength", "addn_strength"), m_match);
        rate = screener.ApplyBuff(BName.SwampPickAndRoll, SkillSpecParam.ePickAndRoll_FallDownRange, rate);
        var falls = m_match.m_random.value > rate;
        var toScreener = m_player.GetDirToOther(screener);
        if (Vector3.Angle(toScreener, m_player.forward) > 90)
        {
            // Drawn whether he falls or not.
            var fast = DrawFastGetUp(HasFastGetUSkill);
            return !falls ? AnimType.N_TYPE_0 : fast ? AnimType.B_TYPE_0 : AnimType.N_TYPE_4;
        }
        if (falls)
        {
            screener.mStatistics.data.knock_down++;
            return DrawFastGetUp(HasFastGetUSkill) ? AnimType.B_TYPE_0 : AnimType.N_TYPE_3;
        }

        // The side as he sees it before he turns to the screener.
        var right = Vector3.Cross(m_player.forward, toScreener).y > Number.zero;
        m_player.FaceTo(screener.position);
        if (m_player.HasBuff(BName.FeedBack_Tolbrand))
            return right ? AnimType.N_TYPE_6 : AnimType.N_TYPE_5;
        return right ? AnimType.N_TYPE_2 : AnimType.N_TYPE_1;
    }

    void Credit(Player screener)
    {
        screener.SetPlayerEvent(Player.EventType.GoodPickAndRoll);
        screener.pickUpSuccess = true;
        screener.m_pickUpSccessTiems = Number.zero;
        screener.mStatistics.SetPickAndRollMate();
        var team = screener.m_team.m_members;
        foreach (var mate in team)
            if (mate != screener)
                mate.eventHandler.NotifyOnEvent(PlayerActionEventHandler.AnimEvent.ePickAndRoll, screener);
        if (screener.HasBuff(BName.FeedBack_NewHolvin))
            foreach (var member in team)
                member.Buff<TalentBuff_NewHolvin>()?.ActiveTalent(member, screener);
        screener.Buff<TalentBuff_Tolbrand>()?.ActiveTalent(m_player);
    }
}
