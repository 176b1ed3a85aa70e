/*
 * Runs the pushing contest from the attacker's side, with a new draw of strength after each loop
 * of the clip. A fresh entry draws the first winner and records his index in the match context;
 * OnEnter then copies the outcome to isCompeteWin, and Update moves the player towards the basket
 * while he is winning. When a later draw turns the result, _CalcCompete records the new winner
 * and, short of a big hit, enters the state again. Setting curAnimStep back to 1 is what makes the
 * next entry draw afresh.
 */
namespace Courtlark.Match;

/// <summary>Backs into a set defender. With every loop the two try again.</summary>
public sealed class PlayerState_BackCompete : PlayerState_PostUp
{
    static readonly PerMatch<HedgingHelper> hedging = new(() => new HedgingHelper("BackToBack", ""));

    Vector3 m_dirPlayerToBasket;
    bool isCompeteWin;

    /// <summary>The next round. A contest that is broken off keeps it, and with it the winner.</summary>
    uint curAnimStep = 1;

    public PlayerState_BackCompete(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eBackCompete;
        Accept(Command.BackToBack, Command.Shoot, Command.CrossOver, Command.CrossTurn);
        AcceptBackLayup();
        AddHandClips("clutchAdvanceL", "clutchAdvanceR");
    }

    public bool _Competing(Player attacker, Player defender)
    {
        var mine = attacker.Attribute("strength");
        var his = defender.Attribute("strength");
        var rate = hedging.Value.Calc(mine, his, m_match);
        var random = m_match.m_random.value;
        Debug.LogFormat("MyStrength:{0} Defender strength:{1} Random:{2} Back to back win rate:{3} ", mine, his, random, rate);
        // With a rate of 0.6 a draw of 0.59 wins and one of 0.6 loses. The draw comes from the
        // match's shared random source, so an extra call would shift the draws after it.
        return random < rate;
    }

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        m_dirPlayerToBasket = m_player.dirToBasket;
        // A contest broken off in its first loop is still at 1 and draws again. From 2 on, the
        // clip type and the winner in the context are kept.
        if (curAnimStep == 1)
        {
            if (m_player.m_defenseTarget is { } defender)
                RecordWinner(_Competing(m_player, defender) ? m_player : defender);
            m_animType = m_player.m_eHandWithBall == Player.HandWithBall.eLeft ? AnimType.B_TYPE_0 : AnimType.B_TYPE_1;
        }
        isCompeteWin = m_match.m_context.m_backToBackWinnerIndex == m_player.index;
        if (Debug.logEnabled)
            Debug.LogFormat("BackCompete win: {0} m_backToBackWinnerId: {1} my index:{2} oppo dist:{3}", isCompeteWin,
                m_match.m_context.m_backToBackWinnerIndex, m_player.index, GetDefenderDistance());
        m_curAction = m_mapAnimType[m_animType];
        FaceAsClip(m_dirPlayerToBasket);
        m_player.animMgr.Play(m_curAction, false);
        m_player.m_stamina.m_bEnableRecover = false;
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        var skill = m_player.m_toSkillInstance;
        if (skill != null && skill.skill.action_type != (uint)Command.BackToBack)
        {
            curAnimStep = 1;
            _UpdatePassiveStateTransaction(skill);
            return;
        }
        if (isCompeteWin)
            m_player.Move(fDeltaTime, m_dirPlayerToBasket * GetMovement(PlayerMovement.Type.eBackToBackRun).m_initSpeed);
        if (m_player.m_defenseTarget is { } defender && !IsHeldBy(defender))
        {
            m_stateMachine.SetState(State.eBackToBackForward);
            return;
        }
        // normalizedTime counts the loops played: at 1.02 the step goes from 1 to 2, and the next
        // draw waits until the time passes 2. The return is needed because _CalcCompete may have
        // changed the state.
        if (m_player.animMgr.GetPlayInfo(m_curAction).normalizedTime > curAnimStep)
        {
            curAnimStep++;
            _CalcCompete();
            return;
        }
        var angle = Vector3.Angle(m_dirPlayerToBasket, m_player.moveDirection);
        // Input towards the basket or away from it keeps the contest going, for example at 30 or
        // 150 degrees. At 90 degrees, or without input, it ends unless a BackToBack skill is set.
        var keepsPushing = m_player.moveDirection != Vector3.zero && (angle > 135 || angle < 45);
        if (skill == null && !keepsPushing)
        {
            curAnimStep = 1;
            m_stateMachine.SetState(State.eBackToStand);
        }
        else if (IsAtRim())
        {
            curAnimStep = 1;
            m_stateMachine.SetState(State.eBackToBack, true);
        }
    }

    bool IsHeldBy(Player defender) =>
        defender.CurState() == State.eBackBlock
        && Vector3.Angle(m_dirPlayerToBasket, m_player.GetDirToOther(defender)) <= CoreConst.BACK_TO_BACK_FAN_ANGLE
        && m_player.GetDistToOther(defender) <= CoreConst.BACK_TO_BACK_FAN_RADIUS + Number.half;

    /// <summary>Draws who wins this round of pushing, and whether the defender goes down.</summary>
    void _CalcCompete()
    {
        if (m_player.m_defenseTarget is not { } defender)
            return;
        var win = _Competing(m_player, defender);
        var bigHit = false;
        if (win && DrawBackDown())
        {
            m_player.mStatistics.data.knock_down++;
            bigHit = KnockDown(defender) == BackDownResult.BigHit;
        }
        if (win == isCompeteWin)
            return;
        // Must come before SetState: curAnimStep is at least 2 here, so OnEnter makes no draw and
        // reads the winner from the context.
        RecordWinner(win ? m_player : defender);
        if (bigHit)
            return;
        m_stateMachine.SetState(this, true);
        if (defender.CurState() != State.eBackDown)
            Hold(defender);
    }

    void RecordWinner(Player winner) => m_match.m_context.m_backToBackWinnerIndex = winner.index;

    Number GetDefenderDistance() =>
        m_player.m_defenseTarget is { } defender ? m_player.GetDistToOther(defender) : Number.zero;
}
