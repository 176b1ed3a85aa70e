namespace Courtlark.Client;

/// <summary>The view of drills and courses, which reach the screen only through it.</summary>
public sealed partial class MatchView_Practise : MatchView, InputManager.IListener
{
    const string ZONES = "Prefab/Indicator/Zone1";
    const int ZONE_COUNT = 30;

    /// <summary>The shooting drill; the other rows of its group show zones.</summary>
    const uint SHOOTING_GROUP = 10004;

    readonly GameMatch_Practise _match;
    public TrackPlayer2 trackPlayer;
    SceneObject? _goOpening;
    ZoneIndicator? zoneIndicator;

    public MatchView_Practise(GameMatch_Practise match) : base(match)
    {
        _match = match;
        num = match.practise.awards.LastOrDefault(award => award.Key != 0).Value;
        trackPlayer = new(this);
    }

    public override bool EnablePlayerTips => false;
    public override bool EnableAssistTips => false;
    public override bool EnableScreenShotAnim => false;
    public override bool EnableAODView => false;
    protected override bool EnableLoadingCards => false;
    protected override bool HasDisplayAhead => false;

    static Client Client => GameSystem.Instance.mClient!;
    PractiseData Practise => _match.practise;
    PractiseBehaviour Course => _match.practise_behaviour;
    bool ShowsZones => Practise is { group: SHOOTING_GROUP, ID: not SHOOTING_GROUP };

    static SceneObject? LoadTemplate(string path) => ResourceLoadManager.Instance.LoadPrefab(path, ResourceTag.etGameMatch);

    protected override void InitPreloadList(ref OrderedDictionary<string, int>? list)
    {
        base.InitPreloadList(ref list);
        if (ShowsZones)
            (list ??= [])[ZONES] = 1;
    }

    protected override void OnLoadingCompleteImpl()
    {
        base.OnLoadingCompleteImpl();
        if (ShowsZones && zoneIndicator == null && TryGetObject(ZONES) is { } marks)
            zoneIndicator = new(marks, ZONE_COUNT);
    }

    protected override void RegisterListeners()
    {
        base.RegisterListeners();
        _match.m_onCatchBall += OnCatchBall;
    }

    protected override void UnregisterListeners()
    {
        base.UnregisterListeners();
        _match.m_onCatchBall -= OnCatchBall;
    }

    void OnCatchBall(int zone, int owner)
    {
        if (owner is 0 or 1)
            zoneIndicator?[zone]?.Enabled = owner == 1;
    }

    protected override void OnBegin()
    {
        CreateGUI();
        Client.mInputManager.AddListener(this);
    }

    protected override void CreateUIController()
    {
        base.CreateUIController();
        if (m_uiController is { } controller)
            Course.OnCreateUIController(controller);
    }

    protected override void CreateCustomGUI()
    {
        if (Course.EnableMatchUI())
            base.CreateCustomGUI();
        if (Course.EnablePractiseUI())
        {
            if (_ui_practise != null)
                return;
            CreatePanel();
        }
        Course.OnCreateUIMatch();
        Course.SetTutorialClick();
    }

    protected override void EnterState(MatchState.State state)
    {
        base.EnterState(state);
        // Like the display of other matches, so that nothing lies over the closing scene.
        if (state == MatchState.State.eOver)
            _ui_practise?.Active = false;
    }

    protected override void OnUpdate(float deltaTime)
    {
        base.OnUpdate(deltaTime);
        trackPlayer.Update(deltaTime);
        UpdateTouchGuide();
        if (Course.TotalGameTimeSec > 0)
            _ui_time_count?.Text = FormatClock(Course.LeftGameTimeSec);
    }

    /// <summary>Late updates run while the match is paused, too.</summary>
    protected override void OnLateUpdate(float deltaTime)
    {
        base.OnLateUpdate(deltaTime);
        UpdateTip();
    }

    public void PlayTrack(string trackId)
    {
        _goOpening = LoadTemplate($"Prefab/Camera/{trackId}")?.Copy();
        if (_goOpening == null)
            Log.Error("can not find opening prefab.");
        else
            trackPlayer.LoadTrack(_goOpening);
        trackPlayer.Play();
    }

    public void StopTrack()
    {
        _goOpening?.Destroy();
        _goOpening = null;
        trackPlayer.Stop();
        m_cam?.Enabled = true;
    }

    void InputManager.IListener.OnPress(int touchId, Vector2 point, bool down, ref bool passThrough) => passThrough = true;
    void InputManager.IListener.OnDrag(int touchId, Vector2 point, Vector2 delta, ref bool passThrough) => passThrough = true;
    void InputManager.IListener.OnDragEnd(int touchId) { }

    /// <summary>A tap skips a camera track.</summary>
    void InputManager.IListener.OnClick(int touchId, Vector2 point, ref bool passThrough)
    {
        passThrough = true;
        if (trackPlayer.m_play)
            trackPlayer.onFinish?.Invoke();
    }

    protected override void OnDestroy()
    {
        RestoreController();
        _ui_practise?.Destroy();
        base.OnDestroy();
        GiveBack(zoneIndicator?.Object, ZONES);
        GameSystem.Instance.mClient?.mInputManager.RemoveListener(this);
    }
}
