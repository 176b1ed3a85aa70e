namespace Courtlark.Match;

/// <summary>Waits until the player may act.</summary>
public class AI_Init(AISystem owner) : AIState(owner, AIState.Type.eInit)
{
    public override void OnEnter(AIState? lastState) => m_player.m_dir = -1;

    public override void Update(Number fDeltaTime)
    {
        if (m_system.m_enable && (m_player.m_enableAction || m_player.m_enableMovement))
            Propose(Type.eIdle);
    }
}

/// <summary>Where every finished action comes back to: looks at the ball, and at what the player can do about it.</summary>
public class AI_Idle(AISystem owner) : AIState(owner, AIState.Type.eIdle)
{
    static readonly Number FAKE_SHOOT_PAUSE = new(1, 800);

    /// <summary>Filled and read within one decision.</summary>
    readonly List<Player> mates = new(Player.MAX_COUNT);

    /// <summary>The player has just taken a rebound.</summary>
    bool makePolicyImmediately;

    public override void OnEnter(AIState? lastState)
    {
        m_player.m_dir = -1;
        if (lastState?.m_eType == Type.eRebound)
            makePolicyImmediately = true;
    }

    public override void OnTick()
    {
        var takeOver = InTakeOver;
        if (!takeOver && m_player.m_bWithBall && m_match.IsFinalTime(3 - AI.devTime) && !m_match.m_ruler.m_bToCheckBall)
            AIUtils.AttackByPosition(m_player, 100);
        else if (m_ball is { m_owner: null, m_ballState: not (BallState.eUseBall_Pass or BallState.eUseBall_Alleyoop) } ball)
            GoForBall(ball);
        else if (takeOver || m_player.CurState() != PlayerState.State.eHold)
            TakePlace();
        else
            UseBall();
    }

    void GoForBall(UBasketball ball)
    {
        if (AIUtils.ShouldTraceBall(ball, m_player))
            Propose(Type.eTraceBall);
        else if (!m_match.IsInState(MatchState.State.eTipOff))
            Propose(Type.ePositioning);
    }

    void TakePlace()
    {
        if (m_player.m_team.m_role != GameMatch.MatchRole.eOffense)
        {
            Propose(Type.eDefense);
            return;
        }
        if (makePolicyImmediately && m_system.GetState(Type.ePositioning) is AI_Positioning positioning)
        {
            positioning.makePolicyImmediately = true;
            makePolicyImmediately = false;
        }
        Propose(Type.ePositioning);
    }

    void UseBall()
    {
        if (!m_player.m_bMovedWithBall)
        {
            Propose(Type.ePositioning);
            return;
        }
        if (!m_player.IsDefended())
        {
            AIUtils.AttackByPosition(m_player, 100);
            return;
        }

        AIUtils.AttackByPosition(m_player, 15);
        if (m_system.GetState(Type.eFakeShoot) is AI_FakeShoot fake
            && (m_match.curGameUpdateID - fake.lastGameUpdateID) * m_match.deltaTime >= FAKE_SHOOT_PAUSE)
            m_system.SetTransaction(fake, 10, false);
        mates.Clear();
        mates.AddRange(m_player.m_team.m_members);
        mates.Remove(m_player);
        if (AIUtils.GetMostPriorPassTarget(mates, m_player) is { } receiver)
            ProposePass(receiver, 75);
    }
}
