namespace Courtlark.Client;

/// <summary>The court of a match: basket, balls, spectators, and what the ending needs.</summary>
public sealed class SceneView : ViewBase, GameScene.IListener, MatchStateMachine.IListener
{
    public enum ViewType { Basket, Ball }

    /// <summary>Where the winners and the losers stand at the end, and how the camera gets there.</summary>
    public sealed class Ending
    {
        public UResultPose?[] winPoses = new UResultPose?[3];
        public UResultPose?[] losePoses = new UResultPose?[3];
        public SceneObject? winLookAt;
        public SceneObject? loseLookAt;
        public Route? winPath;
        public Route? losePath;
        public float time;
    }

    const float SHADOW_HEIGHT = 0.04f;

    /// <summary>Seconds that spectators cheer after a basket, and at the end: there, for longer than the winners are in view.</summary>
    const float CHEER_TIME = 3, LAST_CHEER_TIME = 20;

    readonly GameScene _gameScene;
    readonly MatchView _matchView;
    readonly List<SceneObject> _audiences = [];
    SceneObject? _audiencesShadow;
    readonly List<BallView> _ballViews = [];

    public SceneView(GameScene gameScene, MatchView matchView) : base((int)matchView.match.m_maxBallCount + 1)
    {
        (_gameScene, _matchView) = (gameScene, matchView);
        mSceneInfo = matchView.match.sceneInfo;
    }

    public override string name => "SceneView";
    public MatchView matchView => _matchView;
    public List<Ending> m_endings { get; set; } = [];
    public Core.Scene? mSceneInfo { get; set; }
    public bool mDebugDraw { get; set; } = true;
    public BasketView? basketView => GetChild<BasketView>((int)ViewType.Basket);

    public BallView? GetBallView(uint id) => GetChild<BallView>((int)id + (int)ViewType.Ball);
    public BallView? GetBallViewByOwner(Player player) => _ballViews.Find(view => view.ball.m_owner == player);

    protected override void RegisterListeners()
    {
        _gameScene.AddListener(this, 0);
        _matchView.match.m_stateMachine.AddListener(this);
    }

    protected override void UnregisterListeners()
    {
        _matchView.match.m_stateMachine.RemoveListener(this);
        _gameScene.RemoveListener(this);
    }

    protected override void OnEnable() => Init();

    protected override void OnLoadingCompleteImpl() => InitObjects();

    protected override void OnDrawGizmos()
    {
        if (mDebugDraw)
            CourtGizmos.Show(_gameScene, _matchView.match.m_RoadPathManager);
    }

    void Init()
    {
        if (!HasChild((int)ViewType.Basket))
            SetChild((int)ViewType.Basket, new BasketView(_gameScene.mBasket, this));
        foreach (var ball in _gameScene.balls)
            if (!HasChild((int)ball.m_id + (int)ViewType.Ball))
                CreateBallView(ball);
    }

    void CreateBallView(UBasketball ball)
    {
        var view = new BallView(ball, this);
        SetChild((int)ball.m_id + (int)ViewType.Ball, view);
        _ballViews.Add(view);
    }

    /// <summary>Only once the court has loaded: when a match begins anew, the previous court is still there until then.</summary>
    void InitObjects()
    {
        if (mSceneInfo == null || Scenes.Active != mSceneInfo.resourceId)
            return;
        if (m_endings.Count == 0)
        {
            var endings = Scenes.Find("Endings")
                ?? ResourceLoadManager.Instance.LoadPrefab("Prefab/Camera/Endings", ResourceTag.etGameMatch)?.Copy();
            if (endings != null)
                m_endings.Add(ParseEnding(endings));
        }
        Scenes.FindTagged("playground")?.Get<Renderer>()?.SharedMaterial?.Queue = RenderQueue.PlayGround;
        foreach (var line in Scenes.AllTagged("GroundLine"))
            line.Get<Renderer>()?.Material?.Queue = RenderQueue.PlayGroundLine;
        var arriving = _CreateAudiences();
        while (arriving.MoveNext())
            continue;
    }

    static Ending ParseEnding(SceneObject root)
    {
        Ending ending = new()
        {
            winPath = GameUtils.FindChildRecursive(root, "WinPath")?.Get<Route>(),
            winLookAt = GameUtils.FindChildRecursive(root, "WinLookAt"),
            losePath = GameUtils.FindChildRecursive(root, "LosePath")?.Get<Route>(),
            loseLookAt = GameUtils.FindChildRecursive(root, "LoseLookAt"),
            time = root.GetBelow<UPathTime>(inactive: true)?.time ?? 0,
        };
        for (var i = 0; i < ending.winPoses.Length; i++)
        {
            ending.winPoses[i] = _FindResultPose(root, $"WinPos{i + 1}");
            ending.losePoses[i] = _FindResultPose(root, $"LosePos{i + 1}");
        }
        return ending;
    }

    static UResultPose? _FindResultPose(SceneObject root, string name) => GameUtils.FindChildRecursive(root, name)?.Get<UResultPose>();

    /// <summary>
    /// Spectators are slow to build, so the loading screen spreads this over frames; <see cref="InitObjects"/> builds the rest at once.
    /// </summary>
    public IEnumerator<Wait> _CreateAudiences()
    {
        if (Scenes.Find("Points") is not { } points)
            yield break;
        _audiencesShadow ??= new("audiencesShadow");
        Slice slice = new();
        foreach (var seat in points.Children)
        {
            if (!seat.Active || seat.Children.Count > 0)
                continue;
            if (slice.IsOver)
            {
                yield return Wait.Frame;

                // The match may have been left meanwhile, and the court with it.
                if (points == null)
                    yield break;
                slice = new();
            }
            if (!uint.TryParse(seat.Name, out var point))
            {
                Log.Error($"A seat's name is its number in the scene table; \"{seat.Name}\" is none.");
                continue;
            }
            if (mSceneInfo!.audiences.Find(audience => audience.pointId == point) is not { } audience
                || LoadSpectator(audience.id) is not { } template)
                continue;
            var figure = template.Copy();
            GameUtils.RepalceToonShader(figure, false, false);
            GameUtils.AdjustAnimationCullingType(figure);
            foreach (var part in figure.Children)
                part.Layer = Layers.Number("points");
            AddShadow(seat, _audiencesShadow);
            figure.Parent = seat;
            figure.LocalPosition = Vector3.Zero;
            figure.LocalRotation = Quaternion.Identity;
            _audiences.Add(figure);
        }
    }

    /// <summary>Model files of the spectators' bodies, heads and clothes.</summary>
    public IEnumerable<string> AudienceFiles =>
        mSceneInfo?.audiences.SelectMany(audience => LoadSpectator(audience.id)?.AllBelow<Spectator>(inactive: true).SelectMany(one => one.Files) ?? []) ?? [];

    static SceneObject? LoadSpectator(uint id) => ResourceLoadManager.Instance.LoadPrefab($"Prefab/DynObject/Audience/{id}", ResourceTag.etGameMatch);

    static void AddShadow(SceneObject seat, SceneObject shadows)
    {
        if (ResourceLoadManager.Instance.LoadPrefab("prefab/effect/shadow", ResourceTag.etGameMatch) is not { } template)
            return;
        var shadow = template.Copy();
        shadow.Position = seat.Position + new Vector3(0, SHADOW_HEIGHT, 0);
        shadow.SetParent(shadows, keepWorld: true);
    }

    public void ShowAudiences(bool isShow)
    {
        foreach (var audience in _audiences)
            audience.Active = isShow;
    }

    public void ShowAudiencesShadows(bool isShow)
    {
        if (_audiencesShadow != null)
            _audiencesShadow.Active = isShow;
    }

    void GameScene.IListener.OnBallCreated(UBasketball ball) => CreateBallView(ball);

    void GameScene.IListener.OnBallDestroyed(UBasketball ball)
    {
        if (GetBallView(ball.m_id) is { } view)
        {
            view.Destroy();
            _ballViews.Remove(view);
        }
        SetChild((int)ball.m_id + (int)ViewType.Ball, null);
    }

    void MatchStateMachine.IListener.OnEnterState(MatchState? last, MatchState state)
    {
        switch (state.m_eState)
        {
            case MatchState.State.eOpening:
                SetShadows(false);
                break;
            case MatchState.State.eGoal or MatchState.State.eGoalSpecial:
                Cheer(CHEER_TIME);
                break;
            case MatchState.State.eOver:
                Cheer(LAST_CHEER_TIME);
                break;
            case MatchState.State.eBegin or MatchState.State.eTipOff or MatchState.State.eFreeThrowStart:
                SetShadows(true);
                break;
        }
    }

    void Cheer(float seconds)
    {
        foreach (var audience in _audiences)
            audience.Get<Spectator>()?.Cheer(seconds);
    }

    void SetShadows(bool shown)
    {
        foreach (var ball in _gameScene.balls)
            GetBallView(ball.m_id)?.SetShadow(shown);
    }
}
