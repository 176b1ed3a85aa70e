/*
 * Plays the partner in the passing drill, who gets free, calls for the ball, fetches it when loose
 * and passes it back. Idle and Positioning decide by a random timer what to do next; RequireBall
 * leads back to Positioning, TraceBall and Pass to Idle. Once he has the ball the timer no longer
 * decides, and Update deals with the ball instead. Positioning and RequireBall share m_moveTarget,
 * so a run survives a call.
 */
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Client;

/// <summary>A state of the receiver that makes up its mind by a timer, which runs only while the state is current.</summary>
public abstract class AI_PractisePass_Deciding : DrillState<PractiseBehaviourPass>
{
    protected readonly MatchUtils.Timer m_timer;

    /// <summary>
    /// The one second set here is replaced by StartTimer on entry.
    /// </summary>
    protected AI_PractisePass_Deciding(AISystem owner, Type type) : base(owner, type) => m_timer = new(Number.one, _OnTimer, -1);

    protected bool IsPassInFlight => SceneBall is { m_ballState: BallState.eUseBall_Pass or BallState.eUseBall_Alleyoop };

    protected abstract void Decide();

    protected void StartTimer(Number shortest, Number longest)
    {
        m_timer.SetTimer(m_match.m_random.Range(shortest, longest));
        m_timer.stop = false;
    }

    void _OnTimer()
    {
        if (!m_player.m_bWithBall)
            Decide();
    }

    public override void OnExit()
    {
        m_timer.Reset();
        m_timer.stop = true;
    }
}

public sealed class AI_PractisePass_Idle(AISystem owner) : AI_PractisePass_Deciding(owner, Type.ePractisePass_Idle)
{
    /// <summary>
    /// Looks at the first player other than himself; with nobody else there it is false.
    /// </summary>
    bool IsAskedForBall => m_match.playerMgr.m_Players.Find(other => other != m_player)?.CurState() == State.eRequireBall;

    public override void OnEnter(AIState? lastState)
    {
        StartTimer(Number.zero, Number.one);
        m_player.m_dir = -1;
    }

    public override void Update(Number fDeltaTime)
    {
        // A pass in flight has no owner either and is left out, or he would run after a ball that
        // is being passed.
        if (SceneBall is { m_owner: null } && !IsPassInFlight)
        {
            Propose(Type.ePractisePass_TraceBall);
            return;
        }
        // Outside the tutorial he passes as soon as he has the ball; in the tutorial he waits
        // until the other player calls for it.
        if (m_player.m_bWithBall && (!behaviour.in_tutorial || IsAskedForBall))
            Propose(Type.ePractisePass_Pass);
        m_timer.Update(fDeltaTime);
    }

    protected override void Decide()
    {
        // The weights 30 and 70 favour staying where he is.
        Propose(Type.ePractisePass_Positioning, 30);
        Propose(Type.ePractisePass_Idle, 70);
    }
}

/// <summary>Runs from one free spot inside the arc to the next.</summary>
public sealed class AI_PractisePass_Positioning(AISystem owner) : AI_PractisePass_Deciding(owner, Type.ePractisePass_Positioning)
{
    /// <summary>
    /// After a call he resumes the run to his former target; coming from another state he draws a
    /// new spot.
    /// </summary>
    public override void OnEnter(AIState? lastState)
    {
        StartTimer(new(0, 100), Number.half);

        // The user's player gets here too when his system is switched off, and must not run away.
        if (m_player.operMode == Player.OperMode.AI)
            PlayerTryMoveToTarget(lastState is AI_PractisePass_RequireBall ? m_moveTarget : m_match.GenerateIn3PTPosition());
    }

    public override void Update(Number fDeltaTime)
    {
        if (m_player.m_bWithBall)
            Propose(behaviour.in_tutorial ? Type.ePractisePass_Idle : Type.ePractisePass_Pass);
        if (behaviour.in_tutorial)
        {
            Propose(Type.ePractisePass_RequireBall);
            return;
        }
        base.Update(fDeltaTime);
        if (IsPassInFlight)
            m_timer.Update(fDeltaTime);
        else
            Propose(Type.ePractisePass_TraceBall);
    }

    protected override void Decide()
    {
        Propose(Type.ePractisePass_Positioning, 70);
        Propose(Type.ePractisePass_RequireBall, 30);
    }

    public override void ArriveAtMoveTarget()
    {
        // He sets off for a new spot before the choice is made; the weights then favour Idle over
        // running on.
        PlayerTryMoveToTarget(m_match.GenerateIn3PTPosition());
        Propose(Type.ePractisePass_Positioning, 20);
        Propose(Type.ePractisePass_Idle, 80);
    }
}

public sealed class AI_PractisePass_RequireBall(AISystem owner)
    : AI_Action(owner, Type.ePractisePass_RequireBall, Command.RequireBall, State.eRequireBall, Type.ePractisePass_Positioning)
{
    public override void OnEnter(AIState? lastState)
    {
        m_player.m_toSkillInstance = m_player.FirstBasicSkill(Command.RequireBall);
        // Repeats the order for the same target so that he keeps running while he calls.
        if (lastState is AI_PractisePass_Positioning)
            PlayerTryMoveToTarget(m_moveTarget);
    }
}

public sealed class AI_PractisePass_TraceBall(AISystem owner) : DrillState<PractiseBehaviourPass>(owner, Type.ePractisePass_TraceBall)
{
    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        // The target is the ball's point on the floor, since the ball itself may be in the air.
        if (SceneBall is { m_owner: null } ball)
            PlayerTryMoveToTarget(ball.position.xz.x0z);
        else
            Propose(Type.ePractisePass_Idle);
    }
}

public sealed class AI_PractisePass_Pass(AISystem owner) : AI_Action(owner, Type.ePractisePass_Pass, Command.Pass, State.ePass, Type.ePractisePass_Idle)
{
    /// <summary>His own team is the empty away side, so the target has to be named.</summary>
    public override void OnEnter(AIState? lastState)
    {
        m_player.m_passTarget = m_match.m_homeTeam.GetMember(0);
        m_player.m_toSkillInstance = m_player.FirstBasicSkill(Command.Pass);
    }
}
