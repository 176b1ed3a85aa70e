namespace Courtlark.Match;

/// <summary>After a count of three the ball goes up between the sides; whoever gets it attacks.</summary>
public class MatchStateTipOff(MatchStateMachine owner) : MatchState(owner, State.eTipOff)
{
    static readonly Number COUNT_TIME = 3;
    public static readonly Number fBallInitHeight = new(4, 200);
    public static readonly Number INIT_VEL = 5;

    MatchUtils.Timer? mTimer;
    bool counterDone;
    public Action? onCounterDone;

    public Number countDownTime => mTimer?.Remaining() ?? Number.zero;

    public override void OnEnter(MatchState? lastState)
    {
        m_match.SetTipoffPos();
        foreach (var player in Players)
        {
            ResetAI(player);
            player.m_enableAction = false;
            player.m_enableMovement = false;
            player.m_bMovedWithBall = false;
            SetCatching(player, true);
            if (player.m_pickupDetector != null)
                player.m_enablePickupDetector = true;
            player.m_toSkillInstance = null;
            player.m_stamina?.ResetStamina();
            player.m_StateMachine.SetState(PlayerState.State.eStand);
        }
        PlaceBall();
        if (m_match.m_gameTime.m_game24CountEnable)
            m_match.m_gameTime.m_gameMatchCountStop = true;
        if (m_match.EnableEnhanceAttr())
            m_match.EnhanceAttr();
        mTimer = new MatchUtils.Timer(COUNT_TIME, _OnCounterDone, 1);
        m_match.m_homeTeam.m_role = m_match.m_awayTeam.m_role = GameMatch.MatchRole.eNone;
        m_match.m_ruler.m_toCheckBallTeam = null;
    }

    public override void GameUpdate(Number fDeltaTime)
    {
        mTimer?.Update(fDeltaTime);
        if (!counterDone || m_match.mCurScene.mBall is not { } ball)
            return;
        if (ball.m_ballState != BallState.eRebound)
            _OnEnableTipOff();
        if (ball.m_owner != null)
            m_stateMachine.SetState(State.ePlaying);
    }

    public override void OnEvent(PlayerActionEventHandler.AnimEvent animEvent, Player sender, object? context)
    {
        if (!IsCurrent)
            return;
        if (animEvent is PlayerActionEventHandler.AnimEvent.ePickupBall or PlayerActionEventHandler.AnimEvent.eRebound && m_match.EnableSwitchRole())
            m_match.m_ruler.SwitchRole();
    }

    public override void OnExit()
    {
        counterDone = false;
        mTimer?.stop = true;
    }

    public override bool IsCommandValid(Command command) => command == Command.Rebound;

    public virtual void _OnCounterDone() => _OnCounterDoneImp();

    protected void _OnCounterDoneImp()
    {
        m_match.mCurScene.mBall?.Tipoff(new Vector3(Number.zero, INIT_VEL, Number.zero));
        foreach (var player in Players)
        {
            player.m_enableAction = true;
            player.m_enableMovement = true;
        }
        counterDone = true;
        onCounterDone?.Invoke();
    }

    public virtual void _OnEnableTipOff()
    {
        if (m_match.mCurScene.mBall?.m_owner != null && m_match.m_gameTime.m_game24CountEnable)
            m_match.m_gameTime.ResetCount24Time();
    }

    /// <summary>Above the middle between the first players of both sides.</summary>
    void PlaceBall()
    {
        if (m_match.mCurScene.mBall is not { } ball)
            return;
        ball.Reset();
        if (m_match.m_homeTeam.GetMember(0) is { } home && m_match.m_awayTeam.GetMember(0) is { } away)
            ball.SetInitPos(new Vector3((home.position.x + away.position.x) * Number.half, fBallInitHeight, home.position.z));
        ball.m_ballState = BallState.eNone;
    }
}
