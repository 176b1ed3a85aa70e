namespace Courtlark.Match;

/// <summary>
/// One match. It is built from match data and advanced in fixed steps, one a turn; every copy of it that is given the
/// same turns does the same. The modes derive from it and replace its hooks.
/// </summary>
public abstract partial class GameMatch : GameScene.IListener
{
    /// <summary>A team's role in the current attack.</summary>
    public enum MatchRole
    {
        eNone = 0,
        eDefense = 1,
        eOffense = 2,
    }

    /// <summary>The difficulty of a game mode.</summary>
    public enum Level
    {
        None = 0,
        Easy = 1,
        Normal = 2,
        Hard = 3,
    }

    public const int GAME_UPDATE_PER_TURN = 1;
    public const int MAX_ACCOUNTS = 6;

    static readonly Number SHORT_SCORE_TIME = 30;

    /// <summary>Where classes keep what they share within this match.</summary>
    readonly MatchValues values = new();

    /// <summary>Who is going for a tipped rebound.</summary>
    public Player? m_ReboundingBallPlayer;
    public bool destroyed;
    public bool running;

    /// <summary>The match has ended, by its clock or otherwise: what is left is to report the result.</summary>
    public bool over;

    public GameTime m_gameTime { get; private set; }
    public uint isFinalWatchGame;
    public PlayerManager playerMgr { get; }
    public ReboundJudgment reboundJudgment { get; }
    public uint m_maxBallCount = 1;
    public Team m_homeTeam { get; private set; }
    public Team m_awayTeam { get; private set; }
    public GameScene mCurScene { get; private set; }

    /// <summary>The account whose input is at each position of a turn.</summary>
    public readonly string?[] _accIDList = new string?[MAX_ACCOUNTS];
    public Scene sceneInfo { get; }
    public int openingShowIndex { get; }
    public GameRuler m_ruler { get; private set; }
    public MatchStateMachine m_stateMachine { get; private set; }
    public RoadPathManager m_RoadPathManager { get; private set; }
    public Config m_config { get; private set; }
    public GameMode? gameMode { get; private set; }
    public GameMatchContext m_context { get; private set; }

    /// <summary>The number of the current step.</summary>
    public int curGameUpdateID { get; private set; }
    public int curTurnID { get; private set; }

    /// <summary>The length of a step in seconds.</summary>
    public Number deltaTime { get; }

    /// <summary>Turns between two comparisons of the devices' states.</summary>
    public int turnCheckInterval { get; private set; }
    readonly MatchCoroutineCenter coCenter = new();
    public Random m_random { get; }
    public MatchTracer tracer { get; }

    /// <summary>More than one while this copy catches up.</summary>
    public int gameUpdateNumPerLoop = 1;
    readonly CallbackList<Action> onJudgement = new();

    protected GameMatch(Config config)
    {
        values.Enter();
        tracer = config.tracer;
        tracer.match = this;
        tracer.SetDetailData(config.matchData);
        m_config = config;
        m_random = config.random;

        // The playing phase listens to the clock.
        m_gameTime = new GameTime(this);
        m_stateMachine = new MatchStateMachine(this);
        m_RoadPathManager = new RoadPathManager();
        playerMgr = new PlayerManager();
        m_homeTeam = new Team(Team.Side.eHome);
        m_awayTeam = new Team(Team.Side.eAway);

        var tables = ConfigManager.Instance;
        gameMode = tables.GetConfig<GameModeConfig>().GetGameMode(config.gameModeID);
        m_gameTime.NoOverTime();
        m_gameTime.InitTime();
        m_context = new GameMatchContext();
        deltaTime = (Number)config.turnLength / 1000;

        Point4PosConfig = Points.Point4Pos;
        triggerConditions = tables.GetConfig<GoalShowConfig>().GetTriggerCondition();
        sceneInfo = tables.GetConfig<SceneConfig>().GetConfig(config.sceneId)!;
        openingShowIndex = m_random.Range(0, sceneInfo.openingShows.Count);
        tracer.Log(TraceType.OpeningShowIndex, (int)config.sceneId, openingShowIndex);

        mCurScene = new GameScene(this);
        mCurScene.AddListener(this, 0);
        m_ruler = new GameRuler(this);
        reboundJudgment = new ReboundJudgment(this);
        if (!tables.GetConfig<ShootSolutionManager>().LoadShootSolutionSet(false))
            Debug.LogError("Failed to load shoot solution set.");
        BuildSectors();
        Debugger.Instance.Reset();

        var basket = mCurScene.mBasket;
        basket.onGoal += OnGoal;
        basket.onRimCollision += OnRimCollision;
        basket.onNoGoal += OnNoGoal;
    }

    protected static MatchPointsConfig Points => ConfigManager.Instance.GetConfig<MatchPointsConfig>();
    public string?[] accIDList => _accIDList;
    public LeagueType leagueType => m_config.leagueType;
    public MatchType matchType => m_config.matchType;
    public uint turnLength => m_config.turnLength;

    /// <summary>This device only watches.</summary>
    public bool isWatching => !string.IsNullOrEmpty(m_config.watchID);
    public bool isReferee => m_config.view_flag == 1;
    public Level level => gameMode?.level ?? Level.Easy;
    public bool m_isMultPlayerGame => m_homeTeam.GetMemberCount() > 1;
    public Team? m_offenseTeam => GetTeam(MatchRole.eOffense);
    public Team? m_defenseTeam => GetTeam(MatchRole.eDefense);

    /// <summary>On equal terms the home team counts as the strong one, the away team as the weak one.</summary>
    public Team m_strongTeam => m_homeTeam.fightingCapacity >= m_awayTeam.fightingCapacity ? m_homeTeam : m_awayTeam;
    public Team m_weakTeam => m_homeTeam.fightingCapacity < m_awayTeam.fightingCapacity ? m_homeTeam : m_awayTeam;

    public bool IsInState(MatchState.State state) => m_stateMachine.m_curState?.m_eState == state;

    public void StartCoroutine(System.Collections.IEnumerator routine) => coCenter.StartCoroutine(routine);

    /// <summary>Calls back in every step, when the players have moved and before rebounds are judged.</summary>
    public void AddOnJudgedEvent(Action callback) => onJudgement.Add(callback);
    public void RemoveOnJudgedEvent(Action callback) => onJudgement.Remove(callback);

    public void Begin(GameBeginResp resp)
    {
        if (running)
        {
            Debug.Assert(false, "Match has been started.");
            return;
        }
        running = true;
        if (destroyed)
        {
            Debug.LogError("match config data is not exist!Check it Please");
            return;
        }
        values.Prepare();
        turnCheckInterval = (int)resp.sync_check_interval;
        if (m_config.isPVP && !m_gameTime.m_bOverTime)
            m_gameTime.TakeLimits(m_config.matchData);
        if (Debugger.Instance.MatchTime != Number.zero)
            m_gameTime.matchTime = m_gameTime.remainingTime = Debugger.Instance.MatchTime;
        m_gameTime.m_gameMatchCountEnable = HasMatchClock;
        m_gameTime.m_game24CountEnable = HasAttackClock;
        InitPlayerStatus();
        OnGameBegin(resp);
        NotifyOnBegin();
    }

    /// <summary>One step. Without a turn the players go on as they were.</summary>
    public void Update(TurnInfo? turnInfo)
    {
        if (destroyed)
            return;
        values.Enter();
        curGameUpdateID++;
        if (turnInfo != null)
            ProcessTurn(turnInfo);
        GameUpdate(deltaTime);
        GameLateUpdate(deltaTime);
    }

    /// <summary>The order of these calls is part of the match.</summary>
    public virtual void GameUpdate(Number deltaTime)
    {
        if (!running)
            return;
        m_ruler.Update(deltaTime);
        if (Debugger.Instance.EnableTimming)
            m_gameTime.UpdateTime(deltaTime);
        Open4PointPos();
        m_stateMachine.GameUpdate(deltaTime);
        _UpdatePlayerInput(deltaTime);
        _UpdatePlayerAI(deltaTime);
        _UpdatePlayers(deltaTime);
        foreach (var callback in onJudgement.ToCall())
            callback();
        if (mCurScene.mBall is { } ball)
            reboundJudgment.OnGameUpdate(ball);
        RecordShortScores();
        _UpdateBalls(deltaTime);
        mCurScene.mBasket.GameUpdate(deltaTime);
    }

    public virtual void GameLateUpdate(Number deltaTime)
    {
        SweepBalls();
        playerMgr.GameLateUpdate(deltaTime);
        coCenter.Update();
    }

    public virtual void OnDestroy()
    {
        if (destroyed)
            return;
        values.Enter();
        m_stateMachine.m_curState?.OnExit();
        destroyed = true;
        m_homeTeam.Clear();
        m_awayTeam.Clear();
        playerMgr.RemoveAllPlayers();
        reboundJudgment.OnDestroy();
    }

    void ProcessTurn(TurnInfo turn)
    {
        if (turn.turnID != curTurnID + 1)
        {
            Debug.LogErrorFormat("GameMatch.ProcessTurn, turn.frameNum({0}) != curTurnID({1}) + 1", turn.turnID, curTurnID);
            return;
        }
        curTurnID = turn.turnID;
        ApplyInputs(turn.inputs);
        if (m_config.isPVP)
            ApplyClientStates(turn.client_states);
    }

    /// <summary>An account's input reaches each of its players.</summary>
    void ApplyInputs(List<TurnInput> inputs)
    {
        foreach (var player in playerMgr.m_Players)
        {
            if (player.m_inputDispatcher is not { } dispatcher)
                continue;
            for (var i = 0; i < inputs.Count; i++)
            {
                if (!IsAccountIndex(i) || _accIDList[i] != player.m_roleInfo.acc_id)
                    continue;
                dispatcher.dir = inputs[i].dir;
                dispatcher.cmd = inputs[i].cmd;
            }
        }
    }

    void ApplyClientStates(List<TurnClientState> states)
    {
        for (var i = 0; i < states.Count; i++)
        {
            var state = states[i];
            if (!IsAccountIndex(state.index))
                continue;
            var acc_id = _accIDList[state.index];
            if (!Utils.IsValidID(acc_id))
                Debug.LogErrorFormat("acc_id invalid, index:{0}", state.index);
            if (string.IsNullOrEmpty(acc_id))
                continue;
            if (state.state is 0 or 1)
            {
                Debug.LogFormat("client disconnect--acc_id:{0}", acc_id);
                tracer.Log(TraceType.AccountOffline, i, state.state);
                HandleOffline(acc_id);
            }
            else if (state.state == 2)
            {
                Debug.LogFormat("client reconnect--acc_id:{0}", acc_id);
                tracer.Log(TraceType.AccountReconnect, i, 2);
                HandReconnect(acc_id);
            }
        }
    }

    static bool IsAccountIndex(int index)
    {
        if (index is >= 0 and < MAX_ACCOUNTS)
            return true;
        Debug.LogErrorFormat("AccIndex:{0} _accIDList.Count:{1}", index, MAX_ACCOUNTS);
        return false;
    }

    void _UpdatePlayerInput(Number deltaTime)
    {
        foreach (var player in playerMgr.m_Players)
        {
            if (player.operMode == Player.OperMode.Input || player.operMode == Player.OperMode.AI && TakesOverIdlePlayers)
                player.m_inputDispatcher?.Update(deltaTime);
            else
                player.m_dir = -1;
        }
    }

    void _UpdatePlayerAI(Number deltaTime)
    {
        foreach (var player in playerMgr.m_Players)
        {
            if (player.operMode == Player.OperMode.AI)
                player.m_aiMgr?.Update(deltaTime);
            player.m_aiAssist?.Update(deltaTime);
        }
        // The players' steps begin with their collisions, and a screen stops only who moves: their sticks have to be turned by then.
        foreach (var player in playerMgr.m_Players)
            player.m_moveHelper.Update(deltaTime);
    }

    void _UpdatePlayers(Number deltaTime)
    {
        foreach (var player in playerMgr.m_Players)
            player.GameUpdate(deltaTime);
    }

    /// <summary>A ball may be removed from the list while it is updated.</summary>
    void _UpdateBalls(Number deltaTime)
    {
        var balls = mCurScene.balls;
        for (var i = 0; i < balls.Count;)
        {
            var ball = balls[i];
            ball.GameUpdate(deltaTime);
            if (i < balls.Count && balls[i] == ball)
                i++;
        }
    }

    void SweepBalls()
    {
        foreach (var ball in mCurScene.removeBalls)
            mCurScene.balls.Remove(ball);
        mCurScene.removeBalls.Clear();
    }

    void BuildSectors()
    {
        var sectorDistance = new Number(1, 180);
        m_RoadPathManager.BuildSectors(mCurScene.mBasket.m_vShootTarget, mCurScene.mGround.m3PointMaxAngle * 2, 2, 9,
            sectorDistance * 8, sectorDistance, this);
    }

    Team? GetTeam(MatchRole role)
    {
        if (m_homeTeam.m_role != MatchRole.eNone)
            return m_homeTeam.m_role == role ? m_homeTeam : m_awayTeam;
        if (m_awayTeam.m_role != MatchRole.eNone)
            return m_awayTeam;
        return null;
    }
}
