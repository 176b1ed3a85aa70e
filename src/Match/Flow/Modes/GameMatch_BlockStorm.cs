namespace Courtlark.Match;

/// <summary>One defender under the basket against a computer player whose every shot goes in unless it is blocked.</summary>
public class GameMatch_BlockStorm : GameMatch_Storm, PlayerActionEventHandler.IListener
{
    static readonly Vector3 BALL_STORE = new(Number.zero, new Number(0, 200), -5);

    public Player? mainRole { get; private set; }
    public Player? npc { get; private set; }
    MatchUtils.Timer? timerRefresh;

    /// <summary>Blocks in a row.</summary>
    public uint myCombo { get; private set; }
    bool blocked;
    readonly Number specialBallRate;
    readonly int normalBallScore;
    readonly int specialBallScore;

    /// <summary>From a ball's landing to the next attack, in seconds.</summary>
    readonly Number npcAttackInterval;
    public int oneStarScore { get; }
    public int twoStarScore { get; }
    public int threeStarScore { get; }

    public GameMatch_BlockStorm(Config config) : base(config)
    {
        var info = (gameMode?.additionalInfo ?? "").Split('&');
        specialBallRate = ReadNumber(info, 0);
        normalBallScore = ReadInt(info, 1);
        specialBallScore = ReadInt(info, 2);
        var levelInfo = (gameMode?.extraLevelInfo ?? "").Split('&');
        npcAttackInterval = ReadNumber(levelInfo, 0);
        oneStarScore = ReadInt(levelInfo, 1);
        twoStarScore = ReadInt(levelInfo, 2);
        threeStarScore = ReadInt(levelInfo, 3);
    }

    protected override Player? Attacker => npc;

    static Number ReadNumber(string[] cells, int index) => index < cells.Length && Number.TryParse(cells[index], out var value) ? value : Number.zero;
    static int ReadInt(string[] cells, int index) => index < cells.Length && int.TryParse(cells[index], out var value) ? value : 0;

    public override AISystem? CreateAISystem(Player player) => new AISystem_BlockStorm(this, player, AIState.Type.eBlockStorm_Idle, player.AIID);

    public override void OnGameBegin(GameBeginResp resp)
    {
        base.OnGameBegin(resp);
        mainRole = HomePlayer;
        npc = AwayPlayer;
        if (mainRole != null)
        {
            mainRole.operMode = Player.OperMode.Input;
            mainRole.m_StateMachine.SetState(PlayerState.State.eStand, true);
            mainRole.m_alwaysForbiddenPickup = true;
            mainRole.eventHandler.AddListener(this, 0);
        }
        if (npc != null)
        {
            npc.m_StateMachine.ReplaceState(new PlayerState_Knocked_NoHold(npc.m_StateMachine, this));
            npc.operMode = Player.OperMode.AI;
            npc.m_alwaysForbiddenPickup = true;
        }
        m_homeTeam.m_role = MatchRole.eDefense;
        m_awayTeam.m_role = MatchRole.eOffense;
        AssumeDefenseTarget();
        m_awayScore = oneStarScore - 1;
        m_gameTime.m_gameMatchCountStop = true;
        m_gameTime.remainingTime = m_gameTime.matchTime;
        m_stateMachine.SetState(MatchState.State.eShowRule);
        FillQueue();
    }

    public override void ResetPlayerPos()
    {
        var target = mCurScene.mBasket.m_vShootTarget;
        Place(mainRole, new Vector3(target.x, Number.zero, target.z), Vector3.back);
        Place(npc, GetPlace(Points.BlockStormPos.npc_transforms, 2).position, Vector3.forward);
    }

    public override void ConstrainMovementOnBegin(Number fCurTime) => m_ruler.ConstrainMovementOnBegin(fCurTime);

    public override void GameUpdate(Number deltaTime)
    {
        base.GameUpdate(deltaTime);
        timerRefresh?.Update(deltaTime);
    }

    public override bool IsPlayCommand(Command command) => command is Command.Rush or Command.Block;

    public override PrecNumber AdjustShootRate(Player shooter, PrecNumber rate) => PrecNumber.one;

    protected override UBasketball? CreateBall()
    {
        if (mCurScene.CreateBall(m_random.value < specialBallRate) is not { } ball)
            return null;
        ball.onShootGoal += OnShootOver;
        ball.onRebound += OnShootOver;
        ball.onDunk += OnDunk;
        ball.onShoot += OnShoot;
        ball.onHitGround += OnHitGround;
        ball.onGrab += OnGrab;
        ball.SetInitPos(BALL_STORE);
        return ball;
    }

    void OnShoot(UBasketball ball) => blocked = false;

    void OnDunk(UBasketball ball, bool goal)
    {
        blocked = false;
        myCombo = 0;
    }

    void OnShootOver(UBasketball ball)
    {
        if (!blocked)
            myCombo = 0;
    }

    void OnHitGround(UBasketball ball) => RefreshLater();

    void OnGrab(UBasketball ball)
    {
        if (ball.m_owner == mainRole && mainRole?.m_StateMachine.m_curState?.m_eState == PlayerState.State.eBlock)
            RefreshLater();
    }

    void RefreshLater()
    {
        timerRefresh ??= new MatchUtils.Timer(npcAttackInterval, OnRefresh, -1);
        timerRefresh.stop = false;
    }

    void OnRefresh()
    {
        if (mainRole is { m_bWithBall: true })
            mainRole.DropBall(Vector3.zero);
        if (npc is { m_bWithBall: true })
            npc.DropBall(Vector3.zero);
        // Balls are handed out in the order of their creation, so the first is the one in play.
        if (mCurScene.mBall is { } ball)
            mCurScene.DestroyBall(ball);
        FillQueue();
        timerRefresh!.stop = true;
        timerRefresh.Reset();
        blocked = false;
        if (!IsInState(MatchState.State.ePlaying))
            return;
        MoveAttacker(Points.BlockStormPos.npc_transforms);
        FetchBall();
    }

    public void OnEvent(PlayerActionEventHandler.AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent != PlayerActionEventHandler.AnimEvent.eBlock || !IsInState(MatchState.State.ePlaying))
            return;
        myCombo++;
        m_homeScore += AddComboBonus(currBall is { m_special: true } ? specialBallScore : normalBallScore, myCombo);
        sender.mStatistics.success_block_times = (uint)m_homeScore;
        blocked = true;
    }
}
