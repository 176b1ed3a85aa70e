using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using PrecNumber = IM.PrecNumber;

namespace Courtlark.Client;

/// <summary>
/// The lesson in which a new player meets one opponent. The match notices when a step is reached, bends the odds so that each goes
/// as the lesson needs, and holds the clocks while it waits; its view does the talking.
/// </summary>
public sealed class GameMatch_Guide1ON1(GameMatch.Config config)
    : GameMatch(config), MatchStateMachine.IListener, PlayerStateMachine.IListener, PlayerActionEventHandler.IListener
{
    /// <summary>The steps, in their order.</summary>
    public const uint TIP_OFF = 1, JUMP = 2, BALL_WON = 3, FIRST_SHOT = 4, SCORED = 5, DEFEND = 6, MISSED_SHOT = 7, CHECK_BALL = 8, SECOND_SHOT = 9,
        FREE_PLAY = 10, OVER = 11;

    /// <summary>The guide module whose completion switches the lesson off.</summary>
    const uint LESSON_GUIDE = 10019;

    /// <summary>The clocks stop when the attack clock shows fewer seconds.</summary>
    const int HOLD_BELOW = 4;

    /// <summary>The flight of the opponent's miss.</summary>
    const int MISS_SECTOR = 33, MISS_INDEX = 3;

    /// <summary>What the platform calls each step.</summary>
    static readonly uint[] sub_id = [100190, 100191, 100192, 100193, 100194, 100195, 100199, 100196, 100197, 100200, 100198];

    uint _guideStep;
    public Action<uint>? onStepForward;

    /// <summary>The dialog after the tip-off has been closed.</summary>
    public bool waitingStep4;

    public bool enableGuide { get; set; } = true;
    public Player homePlayer => m_homeTeam.m_members[0];
    public Player? awayPlayer => m_awayTeam.GetMember(0);

    /// <summary>Free play is not reported; the end is, and is then stored as free play.</summary>
    public uint mGuideStep
    {
        get => _guideStep;
        set
        {
            if (value == _guideStep)
                return;
            _guideStep = value;
            // With his own rebound he would stand still, and no steal or block succeeds here.
            awayPlayer?.m_alwaysForbiddenPickup = value == MISSED_SHOT;
            Log.Info($"Set guide step to {value}");
            onStepForward?.Invoke(value);
            if (value == FREE_PLAY)
                return;
            _guideStep = Math.Min(value, FREE_PLAY);
            GuideSystem.SendProgress(sub_id[_guideStep]);
        }
    }

    public override void OnGameBegin(Core.GameBeginResp resp)
    {
        base.OnGameBegin(resp);
        enableGuide = !MainPlayer.Instance.IsGuideCompleted(LESSON_GUIDE);
        if (enableGuide)
            TurnController.Instance.forceNormalSpeed = false;
        var ball = mCurScene.CreateBall(false);
        AssumeDefenseTarget();
        m_homeTeam.m_role = MatchRole.eOffense;
        homePlayer.eventHandler.AddListener(this);
        if (awayPlayer is { } away)
        {
            if (DebuggerEx.Instance is { m_bEnableDefenderAction: false })
                away.m_enableAction = away.m_enableMovement = false;
            m_awayTeam.m_role = MatchRole.eDefense;
            away.eventHandler.AddListener(this);
        }
        m_stateMachine.AddListener(this);
        if (enableGuide)
            ball?.onGrab += OnGrab;
        m_stateMachine.SetState(MatchState.State.eOpening);
    }

    public override void OnReady()
    {
        (awayPlayer?.m_aiMgr?.GetState(AIState.Type.eTraceBall) as AI_TraceBall)?.disableBodyThrowCatch = true;
        (awayPlayer?.m_aiMgr?.GetState(AIState.Type.eSteal) as AI_Steal)?.bypass = true;
        if (homePlayer.m_StateMachine.GetState(PlayerState.State.eDefenseCross) is PlayerState_DefenseCross cross)
            cross.mustCollide = cross.dontFall = true;
        homePlayer.m_StateMachine.AddListener(this, 0);
        awayPlayer?.m_StateMachine.AddListener(this, 0);
        m_stateMachine.SetState(MatchState.State.eTipOff);
    }

    public override void GameUpdate(Number deltaTime)
    {
        base.GameUpdate(deltaTime);
        if (!enableGuide)
            return;
        switch (mGuideStep)
        {
            case TIP_OFF:
                AwaitReboundRange();
                break;
            case BALL_WON when homePlayer.m_bOnGround && waitingStep4:
                mGuideStep = FIRST_SHOT;
                break;
            case MISSED_SHOT when homePlayer.m_bWithBall && homePlayer.CurState() is not (PlayerState.State.ePickup or PlayerState.State.eRebound):
                SkipMissedShot();
                break;
            case CHECK_BALL when m_ruler.toCheckBallTeam == null:
                RunClocks();
                mGuideStep = SECOND_SHOT;
                break;
            case FIRST_SHOT or DEFEND or MISSED_SHOT or CHECK_BALL or SECOND_SHOT when m_gameTime.count24TimeSec < HOLD_BELOW:
                m_gameTime.StopBoth();
                break;
        }
    }

    void AwaitReboundRange()
    {
        var isInRange = ReboundHelper.InReboundRange(homePlayer, null, PlayerState.State.eRebound);
        homePlayer.m_inputDispatcher?.m_enable = isInRange;
        homePlayer.m_defenseTarget?.m_aiMgr?.m_enable = false;
        if (isInRange)
            mGuideStep = JUMP;
    }

    /// <summary>
    /// A talent has stolen the crossover, so there will be no shot.
    /// The steal's own event changes the sides only at its key frame, too late for the next step.
    /// </summary>
    void SkipMissedShot()
    {
        if (m_offenseTeam != m_homeTeam)
            homePlayer.Raise(AnimEvent.eStealGetBall);
        mGuideStep = CHECK_BALL;
    }

    void RunClocks() => m_gameTime.m_count24TimeStop = m_gameTime.m_gameMatchCountStop = false;

    void OnGrab(UBasketball ball)
    {
        if (mGuideStep != JUMP)
            return;
        homePlayer.m_defenseTarget?.m_aiMgr?.m_enable = true;
        mGuideStep = BALL_WON;
    }

    void MatchStateMachine.IListener.OnEnterState(MatchState? lastState, MatchState state)
    {
        if (!enableGuide)
            return;
        mGuideStep = (state.m_eState, mGuideStep) switch
        {
            (MatchState.State.eTipOff, _) => TIP_OFF,
            (MatchState.State.eGoal, FIRST_SHOT) => SCORED,
            (MatchState.State.ePlaying, SCORED) => DEFEND,
            (MatchState.State.eGoal, SECOND_SHOT) => FREE_PLAY,
            (MatchState.State.eOver, _) => OVER,
            _ => mGuideStep,
        };
    }

    void PlayerStateMachine.IListener.OnExitState(PlayerState state)
    {
        if (mGuideStep == DEFEND && state.m_player == awayPlayer && state.m_eState == PlayerState.State.eCrossOver)
            mGuideStep = MISSED_SHOT;
        else if (mGuideStep == SECOND_SHOT && state.m_player == homePlayer && state.m_eState == PlayerState.State.eShoot)
            RunClocks();
    }

    void PlayerActionEventHandler.IListener.OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (mGuideStep == MISSED_SHOT && sender == homePlayer && animEvent is AnimEvent.ePickupBall or AnimEvent.eRebound)
            mGuideStep = CHECK_BALL;
    }

    public override bool IsCommandValid(Command command) =>
        !(enableGuide && command == Command.CrossOver && mGuideStep <= SECOND_SHOT) && base.IsCommandValid(command);

    public override Number AdjustCrossRate(Player crosser, Player? defender, Number rate) =>
        !enableGuide ? base.AdjustCrossRate(crosser, defender, rate) : crosser == homePlayer ? Number.one : Number.zero;

    public override Number AdjustBlockRate(Player shooter, Player blocker, Number rate) => enableGuide ? Number.zero : base.AdjustBlockRate(shooter, blocker, rate);
    public override Number AdjustStealRate(Player stealer, Player target, Number rate) => enableGuide ? Number.zero : base.AdjustStealRate(stealer, target, rate);

    public override PrecNumber AdjustShootRate(Player shooter, PrecNumber rate)
    {
        if (enableGuide && shooter == awayPlayer)
            return PrecNumber.zero;
        return mGuideStep is FIRST_SHOT or SECOND_SHOT ? PractiseBehaviour.SURE_SHOT : base.AdjustShootRate(shooter, rate);
    }

    public override ShootSolution? GetShootSolution(UBasket basket, Core.Area area, Player shooter, PrecNumber rate, ShootSolution.Type type) =>
        mGuideStep == MISSED_SHOT && shooter == homePlayer.m_defenseTarget
            ? ConfigManager.Instance.GetConfig<ShootSolutionManager>().GetShootSolution(MISS_SECTOR, false, MISS_INDEX)
            : base.GetShootSolution(basket, area, shooter, rate, type);

    public override void OnRebound(UBasketball ball) => m_gameTime.ResetCount24Time();
    public override bool HasPracticeRecord => false;
    public override bool EnableTakeOver() => false;
    public override void MatchTimeUp() => GameOver();

    public override void InitBallHolder()
    {
        if (mCurScene.mBall is not { } ball || m_offenseTeam?.GetMember(0) is not { } holder)
            return;
        ball.m_owner?.DropBall(IM.Vector3.zero);
        ball.Reset();
        holder.GrabBall(ball, false);
        holder.m_StateMachine.SetState(PlayerState.State.eHold);
    }
}
