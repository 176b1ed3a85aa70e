/*
 * Moves a guided player as the course's current step prescribes and picks his next state. Idle
 * polls Prescribed in each update and proposes the matching state; the others steer the player and
 * hand back by proposing Idle. Arriving does not end the step: as long as it prescribes the same,
 * Idle sends him off again.
 */
using Task = Courtlark.Client.PractiseStepBehaviourType;

namespace Courtlark.Client;

public sealed class AI_PractiseGuide_Idle(AISystem_PractiseGuide system) : AI_PractiseGuide_Base(system, Type.ePractiseGuide_Idle)
{
    public override void OnEnter(AIState? lastState) => m_player.m_moveHelper.StopMove(Core.MoveType.eMT_Stand);

    public override void Update(Number fDeltaTime)
    {
        if (Choose() is { } next)
            Propose(next);
    }

    /// <summary>
    /// The guard on the second arm covers both tasks, so he sets off only for a ball in eLoseBall.
    /// Tasks that need the ball yield null without it; he then stays idle and asks again in the
    /// next update.
    /// </summary>
    Type? Choose() => Prescribed switch
    {
        Task.Face2Mate => Type.ePractiseGuide_Face2Mate,
        Task.PickRun2Target or Task.PickBall when m_ball?.m_ballState == BallState.eLoseBall => Type.ePractiseGuide_TraceBall,
        Task.Run2WayPoint => Type.ePractiseGuide_Run2Pos,
        Task.Run2Basket => Type.ePractiseGuide_Positioning,
        Task.Layup when m_player.m_bWithBall => Type.ePractiseGuide_Layup,
        Task.Dunk when m_player.m_bWithBall => Type.ePractiseGuide_Dunk,
        Task.Defense => Type.ePractiseGuide_Defense,
        Task.Shoot when m_player.m_bWithBall => Type.ePractiseGuide_Shoot,
        Task.RequireBall => Type.ePractiseGuide_RequireBall,
        Task.Pass when m_player.m_bWithBall => Type.ePractiseGuide_Pass,
        Task.Block => Type.ePractiseGuide_Block,
        Task.Rebound => Type.ePractiseGuide_Rebound,
        _ => null,
    };
}

public sealed class AI_PractiseGuide_Face2Mate(AISystem_PractiseGuide system) : AI_PractiseGuide_Base(system, Type.ePractiseGuide_Face2Mate)
{
    Player? mate;

    public override void OnEnter(AIState? lastState)
    {
        m_player.m_dir = -1;
        m_player.m_moveType = Core.MoveType.eMT_Stand;
        // Keeps the mate found earlier when the team now has none.
        mate = Mate ?? mate;
    }

    public override void Update(Number fDeltaTime)
    {
        if (mate != null)
            m_player.forward = m_player.GetDirToOther(mate);
        IdleIf(Prescribed != Task.Face2Mate);
    }
}

/// <summary>Fetches a loose ball; with it, he may walk up to his defender or pass.</summary>
public sealed class AI_PractiseGuide_TraceBall(AISystem_PractiseGuide system) : AI_PractiseGuide_Base(system, Type.ePractiseGuide_TraceBall)
{
    /// <summary>
    /// With the ball in hand he leaves this state only for a pass; under PickRun2Target he keeps
    /// heading for a point two metres from the defender, worked out anew as that one moves.
    /// </summary>
    public override void Update(Number fDeltaTime)
    {
        if (!m_player.m_bWithBall)
            Chase();
        else if (Prescribed == Task.PickRun2Target && m_player.m_defenseTarget is { } defender)
            PlayerTryMoveToTarget(defender.position + MatchUtils.HorizonalNormalized(m_player.position, defender.position) * Number.two);
        else if (Prescribed == Task.Pass)
            Propose(Type.ePractiseGuide_Pass);
    }

    void Chase()
    {
        // The chase ends as soon as somebody owns the ball or there is no ball; Idle then judges
        // the step afresh.
        if (m_ball is { m_owner: null } ball)
            PlayerTryMoveToTarget(ball.position);
        else
            Propose(Type.ePractiseGuide_Idle);
    }

    public override void OnPlayerCollided(Player colPlayer)
    {
        // Positioning runs on only under Run2Basket, so unless the step has changed by then, its
        // first update hands on to Idle.
        if (Prescribed == Task.None)
            Propose(Type.ePractiseGuide_Positioning);
    }
}

/// <summary>Runs to the basket.</summary>
public sealed class AI_PractiseGuide_Positioning(AISystem_PractiseGuide system) : AI_PractiseGuide_Base(system, Type.ePractiseGuide_Positioning)
{
    IM.Vector3 shootTarget;

    public override void OnEnter(AIState? lastState) => shootTarget = m_basket.m_vShootTarget;

    public override void Update(Number fDeltaTime)
    {
        if (Prescribed == Task.Run2Basket)
            PlayerTryMoveToTarget(shootTarget);
        else
            Propose(Type.ePractiseGuide_Idle);
    }

    public override void ArriveAtMoveTarget() => Propose(Type.ePractiseGuide_Idle);
}

public sealed class AI_PractiseGuide_Run2WayPoint(AISystem_PractiseGuide system) : AI_PractiseGuide_Base(system, Type.ePractiseGuide_Run2Pos)
{
    /// <summary>
    /// Has to be set before the state is entered: OnEnter reads it once, and a later change does
    /// not alter the run.
    /// </summary>
    public IM.Vector3 targetPos;

    public override void OnEnter(AIState? lastState) => PlayerTryMoveToTarget(targetPos);
    /// <summary>
    /// The step is not looked at on the way; arrival ends the run.
    /// </summary>
    public override void Update(Number fDeltaTime) { }
    public override void ArriveAtMoveTarget() => Propose(Type.ePractiseGuide_Idle);
}

/// <summary>Stays two metres from his man, on the way to the basket.</summary>
public sealed class AI_PractiseGuide_Defense(AISystem_PractiseGuide system) : AI_PractiseGuide_Base(system, Type.ePractiseGuide_Defense)
{
    public override void Update(Number fDeltaTime)
    {
        if (Prescribed != Task.Defense || m_player.m_defenseTarget is not { } target)
        {
            Propose(Type.ePractiseGuide_Idle);
            return;
        }
        var guardPoint = target.position + target.dirToBasket * Number.two;
        // The half metre of slack keeps him from starting a new run at each small move of his man.
        // With the man six metres from the basket, the guard point is four metres from it.
        if (MatchUtils.HorizonalDistance(guardPoint, m_player.position) > Number.half)
            PlayerTryMoveToTarget(guardPoint);
        else
            m_player.m_moveHelper.StopMove(Core.MoveType.eMT_Defense);
        ChooseBasic(Command.Defense);
    }

    public override void OnExit() => ClearSkill();
}
