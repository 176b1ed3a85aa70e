namespace Courtlark.Match;

using State = PlayerState.State;

/// <summary>Waits while a human steers his player himself, and hands over to the state that his command asks for.</summary>
public class AI_Assist_Init(AISystem owner) : AIState(owner, AIState.Type.eAssistInit)
{
    public Type nextState = Type.eAssistInit;

    public override void OnEnter(AIState? lastState) => m_player.m_dir = -1;

    public override void Update(Number fDeltaTime)
    {
        if (m_system.m_enable)
            Propose(nextState);
        nextState = Type.eAssistInit;
    }
}

/// <summary>What the states that help a human share: they steer his stick, and end with his command.</summary>
public abstract class AI_Assist(AISystem owner, AIState.Type type) : AIState(owner, type)
{
    protected static readonly Number Arrived = new(0, 100);

    protected AISystem_Assist Assist => (AISystem_Assist)m_system;

    protected void SteerTowards(Vector3 way)
    {
        MatchUtils.AngleToDir(Vector3.FromToAngle(Vector3.forward, way.normalized), out var dir);
        m_player.m_dir = dir;
        m_player.m_moveType = MoveType.eMT_Run;
    }
}

/// <summary>Steals for a human: walks his player to where the attacker can be stolen from.</summary>
public class AI_Assist_Steal(AISystem owner) : AI_Assist(owner, AIState.Type.eAssistSteal)
{
    static readonly Number AUTO_DISTANCE = 3;

    SkillInstance? cachedSkill;
    bool arrived;

    /// <summary>Near enough to walk there.</summary>
    public static bool InAutoPosition(Player player, UBasketball? ball)
    {
        if (ball?.m_owner == null)
            return false;
        var distance = MatchUtils.HorizonalDistance(player.position, ball.position);
        if (distance <= AUTO_DISTANCE)
            return true;
        Debug.LogFormat("Steal distance: {0} greater than {1}", distance, AUTO_DISTANCE);
        return false;
    }

    public override void OnEnter(AIState? lastState)
    {
        if (!InAutoPosition(m_player, m_ball))
        {
            m_player.m_toSkillInstance = Assist.toSkillInstance;
            m_player.m_StateMachine.SetState(State.eSteal);
            Assist.Disable();
            return;
        }
        cachedSkill = Assist.toSkillInstance;
        arrived = !PlayerTryMoveToTarget(PlayerState_Steal.GetStealPosition(m_ball!.m_owner!, cachedSkill));
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_ball?.m_owner == null || m_player.m_team.m_role == GameMatch.MatchRole.eOffense)
        {
            Assist.Disable();
            return;
        }
        m_player.m_toSkillInstance = null;
        if (m_player.CurState() != State.eStand || !arrived && !PlayerState_Steal.InStealPosition(m_player, m_ball, cachedSkill))
            return;
        m_player.m_cachedSkillInstance = null;
        m_player.m_toSkillInstance = cachedSkill;
        m_player.m_StateMachine.SetState(State.eSteal);
        if (m_player.CurState() == State.eSteal)
            Assist.Disable();
    }

    public override void ArriveAtMoveTarget() => arrived = true;
}

/// <summary>Defends for a human: keeps his player between the attacker and the basket, and a hand in the attacker's shot.</summary>
public class AI_Assist_Defense(AISystem owner) : AI_Assist(owner, AIState.Type.eAssistDefense)
{
    /// <summary>The attacker's distance to the basket for each metre that the player stands in front of him.</summary>
    static readonly Number DISTANCE_SHARE = new(3, 500);

    public override void Update(Number fDeltaTime)
    {
        if (Assist.curCommand != Command.Defense)
            Assist.Disable();
        if (m_player.m_defenseTarget is not { } target)
        {
            Assist.Disable();
            return;
        }

        var distance = MatchUtils.HorizonalDistance(target.position, m_basket.m_vShootTarget);
        var spot = target.position + target.dirToBasket * Math.Max(distance / DISTANCE_SHARE, Number.half);
        var way = spot - m_player.position;
        if (way.magnitude < Arrived)
        {
            m_player.m_dir = -1;
            m_player.m_moveHelper.StopMove(MoveType.eMT_Defense);
        }
        else
        {
            SteerTowards(way);
        }

        if (target.m_AOD.m_zone == AOD.Zone.eInvalid)
            m_player.m_toSkillInstance = null;
        else if (m_player.m_inputDispatcher is { _autoDefTakeOver.InTakeOver: true } && AIUtils.IsAttacking(target)
            && m_player.m_StateMachine.m_curState is not (PlayerState_Skill or { m_eState: State.eDisturb or State.eDunkHitFall })
            && target.m_blockable.blockable)
            m_player.m_StateMachine.SetState(State.eDisturb);
    }
}

/// <summary>Runs a human's player to the ball.</summary>
public class AI_Assist_TraceBall(AISystem owner) : AI_Assist(owner, AIState.Type.eAssistTraceBall)
{
    public override void Update(Number fDeltaTime)
    {
        if (m_ball is not { } ball || ball.m_ballState == BallState.eUseBall || Assist.curCommand != Command.TraceBall)
            Assist.Disable();
        if (m_ball == null)
            return;
        var way = m_ball.position - m_player.position;
        way.y = Number.zero;
        if (way.magnitude >= Arrived)
        {
            SteerTowards(way);
            return;
        }
        m_player.m_dir = -1;
        m_player.m_moveType = MoveType.eMT_Stand;
    }
}
