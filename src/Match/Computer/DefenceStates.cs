namespace Courtlark.Match;

using State = PlayerState.State;

/// <summary>Stands between the opponent and the basket, and looks for the moment to steal or to block.</summary>
public class AI_Defense(AISystem owner) : AIState(owner, AIState.Type.eDefense)
{
    static readonly Number BACK_IN_DISTANCE = new(2, 200);
    static readonly Number BASKET_DISTANCE = new(2, 100);
    const int HOLD_REACTION_TIME = 2;
    const int STANCE_DISTANCE = 2;
    const int HELP_DISTANCE = 3;

    /// <summary>Metres in front of the opponent.</summary>
    readonly Number m_fDefenseDist = new(1, 500);
    readonly Number m_blockTimingRatio = Number.zero;
    Number m_devBlockTime;
    bool m_bToBlock;

    /// <summary>Each situation is reacted to once: a shot being prepared, a back-in, a standing holder, a chance to block.</summary>
    bool m_decidedOnPrepareShoot;
    bool m_decidedOnBackToBack;
    bool m_decidedOnHold;
    bool m_decidedToBlock;

    /// <summary>Seconds since the reaction to a standing holder.</summary>
    Number m_decidedOnHoldTime;
    SkillInstance? m_toSkillInstance;

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        m_player.m_toSkillInstance = m_toSkillInstance;
    }

    public override void OnTick()
    {
        m_toSkillInstance = null;
        m_decidedOnHoldTime += AI.delay;
        if (m_player.m_defenseTarget is not { } target || m_match.mCurScene.mBall is not { } ball)
            return;
        var holder = ball.m_owner;
        ForgetReactions(holder?.CurState());

        if (AIUtils.ShouldTraceBall(ball, m_player))
        {
            Propose(Type.eIdle);
        }
        else if (m_player.m_team.m_role != GameMatch.MatchRole.eDefense)
        {
            Propose(Type.ePositioning);
        }
        else
        {
            MoveToGuardSpot(target);
            if (!React(target, ball))
                DecideOnBlock(target, holder, ball);
        }
    }

    void ForgetReactions(State? holderState)
    {
        if (holderState != null)
        {
            if (holderState != State.ePrepareToShoot)
                m_decidedOnPrepareShoot = false;
            if (holderState != State.eBackToBackForward)
                m_decidedOnBackToBack = false;
        }
        if (holderState is not (null or State.eHold or State.eStand) || m_decidedOnHoldTime > HOLD_REACTION_TIME)
            m_decidedOnHold = false;
    }

    void MoveToGuardSpot(Player target)
    {
        var basket = m_basket.m_vShootTarget;
        var way = basket - target.position;
        way.y = Number.zero;
        var length = way.magnitude;
        way.Normalize();
        var spot = target.position + way * m_fDefenseDist;
        if (MatchUtils.HorizonalDistance(basket, spot) <= BASKET_DISTANCE)
            spot = basket - way * Math.Min(BASKET_DISTANCE, length - PlayerMoveCollider.MIN_DIST);
        PlayerTryMoveToTarget(spot);
    }

    /// <summary>True when the opponent's situation has already decided this tick.</summary>
    bool React(Player target, UBasketball ball)
    {
        var distance = m_player.GetDistToOther(target);
        var state = target.CurState();
        if (state == State.eBackToBackForward && distance <= BACK_IN_DISTANCE)
        {
            if (m_decidedOnBackToBack)
                return false;
            Propose(Type.eDefenseBack, m_player.m_position switch
            {
                PositionType.PT_SF => 80,
                PositionType.PT_C or PositionType.PT_PG => 150,
                _ => 50,
            });
            Propose(Type.eDefense, 50, force: true);
            m_decidedOnBackToBack = true;
            return true;
        }
        if (target.m_bWithBall && state is State.eHold or State.eStand)
        {
            if (m_decidedOnHold)
                return false;
            ProposeSteal(AIUtils.GetStealRate(m_player, target, m_match));
            m_decidedOnHoldTime = Number.zero;
            m_decidedOnHold = true;
            return true;
        }
        if (ball.m_ballState != BallState.eLoseBall && distance < STANCE_DISTANCE
            && Vector3.Angle(m_player.forward, target.forward) > Math.QTR_CIRCLE)
            m_player.m_toSkillInstance = m_toSkillInstance = m_player.FirstBasicSkill(Command.Defense);
        return false;
    }

    void ProposeSteal(Number rate)
    {
        if (rate > Number.zero)
            Propose(Type.eSteal, rate * 100);
        Propose(Type.eDefense, (1 - rate) * 100);
    }

    void DecideOnBlock(Player target, Player? holder, UBasketball ball)
    {
        if (holder == null || holder != target && !HelpsAgainst(holder) || !AIUtils.IsAttacking(holder))
        {
            m_decidedToBlock = false;
            return;
        }
        if (!m_decidedToBlock)
        {
            m_devBlockTime = AI.devTimeBlock;
            m_bToBlock = m_match.m_random.value < Number.half;
            Debug.LogFormat("{0}Block time dev:{1} To block rate: {2} value {3}", m_player.m_name, m_devBlockTime, Number.half, m_bToBlock);
            m_decidedToBlock = true;
        }

        if (holder.m_AOD.GetStateByPlayer(m_player) == AOD.Zone.eInvalid)
        {
            PlayerTryMoveToTarget(holder.position + holder.forward * m_fDefenseDist);
            Propose(Type.eDefense);
        }
        else if (holder.CurState() == State.ePrepareToShoot && !m_decidedOnPrepareShoot && !m_bToBlock)
        {
            if (target == holder)
            {
                var rate = AIUtils.GetStealRate(m_player, holder, m_match);
                Debug.LogFormat("{0} Steal rate: {1}", m_player.m_name, rate);
                ProposeSteal(rate);
            }
            m_decidedOnPrepareShoot = true;
        }

        if (m_bToBlock && m_player.m_StateMachine.m_curState?.IsCommandValid(Command.Block) == true
            && AIUtils.CanBlock(m_player, holder, m_devBlockTime, m_blockTimingRatio, ball))
            Propose(Type.eBlock);
    }

    /// <summary>Whether the player leaves his opponent to help against the ball's holder.</summary>
    bool HelpsAgainst(Player holder)
    {
        var rate = m_player.m_position switch
        {
            PositionType.PT_SF => new Number(0, 600),
            PositionType.PT_PG or PositionType.PT_SG => new Number(0, 400),
            PositionType.PT_PF or PositionType.PT_C => new Number(0, 750),
            _ => Number.zero,
        };
        return m_match.m_random.value < rate && m_player.GetDistToOther(holder) < HELP_DISTANCE;
    }
}

/// <summary>Holds against an opponent who backs in, and follows his turn.</summary>
public class AI_DefenseBack(AISystem owner) : AIState(owner, AIState.Type.eDefenseBack)
{
    /// <summary>The chance of meeting the turn from the front instead of guessing a side.</summary>
    static readonly Number FRONT_DEFENSE_RATE = Number.zero;
    static readonly Number CROSSING_DISTANCE = new(1, 500);

    /// <summary>The player walks up to the opponent to hold him back.</summary>
    bool toBlockMoving;

    /// <summary>The player waits between the opponent and the basket.</summary>
    bool toDefenseMoving;

    /// <summary>The player has guessed the side of the turn.</summary>
    bool toBlockCrossing;
    bool toDefenseCrossing;

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_player.m_defenseTarget is not { } target)
        {
            Propose(Type.eDefense);
            return;
        }
        var state = target.CurState();
        switch (state)
        {
            case State.eBackToStand:
                TakeStance();
                break;
            case State.eBackTurnRun:
                DefenseBackCrossing(target);
                break;
            case State.eBackCompete or State.eBackToBack or State.eBackToBackForward:
                DefenseBackMoving(target);
                break;
            default:
                Propose(Type.eDefense);
                break;
        }
        if (state != State.eBackToBackForward)
            toDefenseMoving = false;
        if (state != State.eBackTurnRun)
            toBlockCrossing = toDefenseCrossing = false;
    }

    void TakeStance() => m_player.m_toSkillInstance = m_player.FirstBasicSkill(Command.Defense);

    void DefenseBackMoving(Player target)
    {
        if (m_player.CurState() == State.eBackBlock)
            return;
        if (toDefenseMoving)
        {
            TakeStance();
            PositioningDefense(target);
            return;
        }
        if (!toBlockMoving)
        {
            if (m_match.m_random.value < Number.half)
            {
                toDefenseMoving = true;
                PositioningDefense(target);
                return;
            }
            toBlockMoving = true;
        }
        PlayerTryMoveToTarget(InFrontOf(target, Number.half));
    }

    void PositioningDefense(Player target)
    {
        var spot = InFrontOf(target, 2);
        if (MatchUtils.HorizonalDistance(spot, m_player.position) > 1)
            PlayerTryMoveToTarget(spot);
    }

    static Vector3 InFrontOf(Player target, Number distance) => target.position + target.dirToBasket * distance;

    void DefenseBackCrossing(Player target)
    {
        if (toBlockCrossing)
            return;
        if (toDefenseCrossing)
        {
            TakeStance();
            PlayerTryMoveToTarget(InFrontOf(target, 2));
            return;
        }
        var draw = m_match.m_random.value;
        if (draw < FRONT_DEFENSE_RATE)
        {
            toDefenseCrossing = true;
            return;
        }

        var turnLeft = target.m_StateMachine.m_curState is PlayerState_BackTurnRun { isTurnLeft: true };
        var misread = draw > 1 - AI.devRateDefCross;
        var side = Quaternion.AngleAxis(-Math.QTR_CIRCLE, Vector3.up) * target.dirToBasket * 2;
        PlayerTryMoveToTarget(InFrontOf(target, CROSSING_DISTANCE) + (turnLeft != misread ? side : -side));
        toBlockCrossing = true;
        // He no longer walks up to the opponent, and holds nobody when he arrives.
        toBlockMoving = false;
    }

    public override void ArriveAtMoveTarget()
    {
        if (!toBlockMoving)
            return;
        m_player.m_StateMachine.SetState(State.eBackBlock);
        toBlockMoving = false;
    }

    public override void OnExit() => Debug.Log("Exit defense back.");
}

/// <summary>Closes in on the opponent and grabs for the ball.</summary>
public class AI_Steal(AISystem owner) : AIState(owner, AIState.Type.eSteal)
{
    static readonly Number STEAL_DISTANCE = new(1, 500);

    /// <summary>On: the player never steals.</summary>
    public bool bypass;
    bool stealed;

    public override void OnEnter(AIState? lastState) => stealed = false;

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (bypass || m_player.m_defenseTarget is not { } target || stealed && m_player.CurState() != State.eSteal)
        {
            Propose(Type.eDefense);
            return;
        }
        if (stealed)
            return;
        if (MatchUtils.HorizonalDistance(m_player.position, target.position) * (1 - AI.devDistFront) < STEAL_DISTANCE)
        {
            Cast(Command.Steal, "Steal");
            stealed = true;
        }
        else
        {
            PlayerTryMoveToTarget(target.position);
        }
    }

    public override void OnExit() => m_player.m_toSkillInstance = null;
}

public class AI_Block(AISystem owner) : AI_Action(owner, AIState.Type.eBlock, Command.Block, State.eBlock, AIState.Type.eDefense, "Block")
{
    /// <summary>Other actions take the chosen skill away when they end.</summary>
    public override void OnExit() { }
}
