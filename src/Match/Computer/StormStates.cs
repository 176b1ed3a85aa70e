namespace Courtlark.Match;

using State = PlayerState.State;

public class AI_ReboundStorm_Idle(AISystem owner) : AIState(owner, AIState.Type.eReboundStorm_Idle)
{
    public override void OnEnter(AIState? lastState) => m_player.m_dir = -1;

    public override void Update(Number fDeltaTime)
    {
        if (m_match is GameMatch_ReboundStorm { currBall: not null })
            Propose(Type.eReboundStorm_Positioning);
    }
}

public class AI_ReboundStorm_ShooterIdle(AISystem owner) : AIState(owner, AIState.Type.eReboundStorm_ShooterIdle)
{
    public override void OnEnter(AIState? lastState) => m_player.m_dir = -1;

    public override void Update(Number fDeltaTime)
    {
        if (m_player.m_bWithBall)
            Propose(Type.eReboundStorm_Shoot);
    }
}

public class AI_ReboundStorm_Shoot(AISystem owner)
    : AI_PartyShoot(owner, AIState.Type.eReboundStorm_Shoot, AIState.Type.eReboundStorm_ShooterIdle);

/// <summary>Waits under the basket, and times the jump when a shot comes off the rim.</summary>
public class AI_ReboundStorm_Positioning(AISystem owner) : AIState(owner, AIState.Type.eReboundStorm_Positioning)
{
    static readonly Number FlightTimeError = -new Number(0, 1);

    ReboundAttr? npcReboundAttr;
    ReboundAttr? playerReboundAttr;

    /// <summary>The ball that the player listens to. Balls come back into play, so he goes on listening to earlier ones.</summary>
    UBasketball? targetBall;
    MatchUtils.Timer? timerRebound;

    public override void OnEnter(AIState? lastState)
    {
        npcReboundAttr = GetReboundAttr(m_player);
        playerReboundAttr = GetReboundAttr(m_player.rivalTeam.GetMember(0));
    }

    static ReboundAttr? GetReboundAttr(Player? player)
    {
        var attr = player == null ? null : ConfigManager.Instance.GetConfig<ReboundAttrConfig>().GetReboundAttr(player.m_position);
        if (attr == null)
            Debug.LogError("Rebound height config error.");
        return attr;
    }

    public override void Update(Number fDeltaTime)
    {
        var ball = (m_match as GameMatch_ReboundStorm)?.currBall;
        if (ball != null && ball != targetBall)
        {
            targetBall = ball;
            ball.onRebound += OnRebound;
            ball.onGrab += OnGrab;
        }
        if (ball?.m_ballState != BallState.eRebound)
            PlayerTryMoveToTarget(m_basket.m_vShootTarget.xz.x0z);
        base.Update(fDeltaTime);
        timerRebound?.Update(fDeltaTime);
    }

    void OnRebound(UBasketball ball)
    {
        if (npcReboundAttr == null || playerReboundAttr == null)
            return;
        var curve = ball.CompleteLastCurve();
        var height = AIUtils.GetNPCReboundBallHeight(npcReboundAttr.maxHeight, playerReboundAttr.maxHeight, curve.GetHighestPosition().y,
            GameMatch_ReboundStorm.npcHeightScale, GameMatch_ReboundStorm.playerHeightScale, GameMatch_ReboundStorm.ballHeightScale);
        curve.GetTimeByHeight(height, out _, out var time);
        if (time < FlightTimeError)
            Debug.LogError("Ball fly time error.");
        var delay = Math.Max(time - AIUtils.GetReboundGrabTime(m_player), Number.zero);
        timerRebound ??= new(delay, DoRebound, -1);
        timerRebound.SetTimer(delay);
        timerRebound.stop = false;
    }

    void OnGrab(UBasketball ball)
    {
        if (ball.m_owner != m_player)
            timerRebound?.stop = true;
    }

    void DoRebound()
    {
        timerRebound!.stop = true;
        Propose(Type.eReboundStorm_Rebound);
    }
}

public class AI_ReboundStorm_Rebound(AISystem owner)
    : AI_Action(owner, AIState.Type.eReboundStorm_Rebound, Command.Rebound, State.eRebound, AIState.Type.eReboundStorm_Positioning)
{
    /// <summary>The plain jump, whatever the player could do.</summary>
    public override void OnEnter(AIState? lastState)
    {
        if (m_player.FirstBasicSkill(Command.Rebound) is { } skill)
            m_player.m_toSkillInstance = skill;
    }
}

public class AI_BlockStorm_Idle(AISystem owner) : AIState(owner, AIState.Type.eBlockStorm_Idle)
{
    public override void OnEnter(AIState? lastState) => m_player.m_dir = -1;

    public override void Update(Number fDeltaTime)
    {
        if (m_player.m_bWithBall)
            Propose(Type.eBlockStorm_Positioning);
    }
}

/// <summary>Goes to the basket and finishes there.</summary>
public class AI_BlockStorm_Positioning(AISystem owner) : AIState(owner, AIState.Type.eBlockStorm_Positioning)
{
    static readonly Number FinishDistance = new(2, 400);

    Vector3 basketCenter;

    public override void OnEnter(AIState? lastState)
    {
        basketCenter = m_basket.m_vShootTarget.xz.x0z;
        PlayerTryMoveToTarget(basketCenter);
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (MatchUtils.HorizonalDistance(m_player.position, basketCenter) > FinishDistance)
            return;
        Propose(Type.eBlockStorm_Layup, 50);
        Propose(Type.eBlockStorm_Dunk, 50);
    }
}

public class AI_BlockStorm_Layup(AISystem owner)
    : AI_Action(owner, AIState.Type.eBlockStorm_Layup, Command.Layup, State.eLayup, AIState.Type.eBlockStorm_Idle);

public class AI_BlockStorm_Dunk(AISystem owner)
    : AI_Action(owner, AIState.Type.eBlockStorm_Dunk, Command.Dunk, State.eDunk, AIState.Type.eBlockStorm_Idle);
