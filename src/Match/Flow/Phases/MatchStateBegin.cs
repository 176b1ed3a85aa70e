namespace Courtlark.Match;

/// <summary>Places both sides and gives out the ball before a possession.</summary>
public class MatchStateBegin(MatchStateMachine owner) : MatchState(owner, State.eBegin)
{
    public Number m_fCurTime;

    /// <summary>The view plays its snapshot on entry.</summary>
    public bool needShowScreenShotAmin;

    public Number countTime => m_fCurTime;

    public override void OnEnter(MatchState? lastState)
    {
        needShowScreenShotAmin = true;
        var balls = m_match.mCurScene.balls;
        for (var i = 0; i < balls.Count; i++)
            balls[i].m_owner?.DropBall(Vector3.zero);
        foreach (var player in Players)
        {
            ResetAI(player);
            player.m_enableAction = false;
            player.m_enableMovement = false;
            player.m_bMovedWithBall = false;
            SetCatching(player, true);
            player.m_toSkillInstance = null;
            player.m_StateMachine.SetState(PlayerState.State.eStand, true);
            player.m_stamina?.ResetStamina();
            player.m_buffSystem.ResetSystem();
        }
        m_match.InitBallHolder();
        m_match.ResetPlayerPos();

        var clock = m_match.m_gameTime;
        if (m_match.mCurScene.mBall?.m_owner != null && clock.m_game24CountEnable)
        {
            clock.ResetCount24Time();
            clock.StopBoth();
        }
        if (m_match.EnableEnhanceAttr())
            m_match.EnhanceAttr();
        m_match.AssumeDefenseTarget();
        m_match.Update4PointPos();
    }

    public override void GameUpdate(Number fDeltaTime) => _StateGuade(fDeltaTime);

    public virtual void _StateGuade(Number fDeltaTime)
    {
        if (m_match.TimmingOnStarting())
        {
            m_match.ConstrainMovementOnBegin(m_fCurTime);
            var time = m_fCurTime + fDeltaTime;
            if (m_match.m_ruler.prepareTime >= time)
            {
                m_fCurTime = time;
                return;
            }
        }
        m_stateMachine.SetState(State.ePlaying);
    }

    public override void OnExit() => m_fCurTime = Number.zero;

    public override bool IsCommandValid(Command command) => command == Command.Switch;
}
