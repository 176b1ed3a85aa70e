namespace Courtlark.Match;

/// <summary>Times the jump when a shot comes off the rim.</summary>
public abstract class AI_TimedRebound(AISystem owner, AIState.Type type, AIState.Type jump) : AIState(owner, type)
{
    static readonly Number FLIGHT_TIME_ERROR = -new Number(0, 1);

    ReboundAttr? npcReboundAttr;
    ReboundAttr? playerReboundAttr;

    /// <summary>The ball that the player listens to. Balls come back into play, so he goes on listening to earlier ones.</summary>
    UBasketball? targetBall;
    MatchUtils.Timer? timerRebound;

    protected abstract UBasketball? Ball { get; }

    /// <summary>The skill whose clip the timing goes by.</summary>
    protected virtual SkillInstance? Jump => m_player.FirstBasicSkill(Command.Rebound);

    protected abstract void Move(UBasketball? ball);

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
        var ball = Ball;
        if (ball != null && ball != targetBall)
        {
            targetBall = ball;
            ball.onRebound += OnRebound;
            ball.onGrab += OnGrab;
        }
        Move(ball);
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
        if (time < FLIGHT_TIME_ERROR)
            Debug.LogError("Ball fly time error.");
        var delay = Math.Max(time - AIUtils.GetReboundGrabTime(m_player, Jump), Number.zero);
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
        Propose(jump);
    }
}
