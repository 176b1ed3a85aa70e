namespace Courtlark.Client;

/// <summary>From the loading screen to the first picture.</summary>
public partial class MatchView
{
    const int SCREEN_PANEL_DEPTH = 10;

    readonly Dictionary<int, UCamCtrl_MatchNew> m_camSetting = [];
    readonly int m_currentCameraIndex = 1;
    int m_curIdx = 1;
    SceneObject? ghostShootCam;
    UGhostCamCtrl? ghostCtrl;
    bool initializedOnLoadingComplete;
    SceneObject? matchLoading;

    /// <summary>Read while the match loads, for its end. Held here, it stays in memory until then.</summary>
    public List<EngineObject?> ResultAssets { get; set; } = [];

    /// <summary>What the ball skins in this match show: at the ball, and over the court after a goal.</summary>
    readonly Dictionary<uint, string> _skinFxBallIdDictionary = [];
    readonly Dictionary<uint, string> _skinSceneDictionary = [];

    public string GetSkinBallName(uint id) => _skinFxBallIdDictionary.GetValueOrDefault(id, "");

    public void StartLoading()
    {
        GameSystem.Instance.mClient?.curClientState = Client.State.gameLoading;
        GameSystemSateManager.GameState = GameSystemSateManager.GameSystemSate.GAME_STATE_LOAD_MATCH;
        enabled = true;
        SetChild((int)ViewType.Scene, new SceneView(_match.mCurScene, this));
        SetChild((int)ViewType.Sound, new MatchSoundView(this));
        FirstCalls.Prepare();
        Assets.ReadAhead(_match.playerMgr.m_Players.SelectMany(PlayerModel.FilesOf).Concat(sceneView!.AudienceFiles));
        SceneManager.Instance.ChangeScene(GlobalConst.SCENE_LOADING, unload: true, async: true, ShowLoading);
    }

    /// <summary>The loading screen does the rest: court, players, pool, and then the match begins.</summary>
    void ShowLoading()
    {
        matchLoading = UIManager.Instance?.CreateUI("UIChallengeLoading_1", null, ResourceTag.etUIChallengeLoading);
        matchLoading?.Get<UIMatchLoading>()?.Refresh(IsReplay || !EnableLoadingCards);
    }

    protected override void OnLoadingCompleteImpl()
    {
        if (initializedOnLoadingComplete)
            return;
        Log.Info("MatchView.OnLoadingComplete");
        SetChild((int)ViewType.GameTime, new GameTimeView(_match.m_gameTime, this));
        m_shadowEffect = ResourceLoadManager.Instance.LoadPrefab("prefab/effect/shadow", ResourceTag.etGameMatch);
        CreatePanels();
        StartMusic();
        InitCamera();

        m_goRebPlacementTip = TryGetObject(REBOUND_MARK);
        if (m_goRebPlacementTip != null)
        {
            GameUtils.SetRenderQueue(m_goRebPlacementTip, RenderQueue.IndicatorRings);
            m_goRebPlacementTip.Active = false;
            ObjectPoolManager.ResetParent(m_goRebPlacementTip, null, Vector3.Zero, new(0.5f));
        }
        TakeExchangeBall();
        initializedOnLoadingComplete = true;
    }

    void CreatePanels()
    {
        m_screenPanel = CreatePanel("screenPanel");
        m_screenPanel.Get<Panel>()!.Depth = SCREEN_PANEL_DEPTH;
        m_screenNode = new("screenNode", m_screenPanel) { Layer = m_screenPanel.Layer };

        var info = CreatePanel("inGameInfoPanel");
        info.Add<UIManagedPanel>();
        m_uiInGamePanel = info.Get<Panel>();
    }

    static SceneObject CreatePanel(string name)
    {
        SceneObject panel = new(name, UIManager.Instance?.m_uiRootBasePanel) { Layer = Layers.Number("GUI") };
        panel.Add<Panel>();
        return panel;
    }

    void StartMusic()
    {
        var audio = AudioManager.Instance;
        var music = new BGMPlayer(BGMPlayer.PlaySequence.eRandom);
        var sounds = sceneView?.mSceneInfo?.bgSound;
        foreach (var track in sounds?.trackSrc ?? [])
            music.m_tracks.Add(new() { name = track.Contains("Bg", StringComparison.Ordinal) ? track : $"Bg/{track}", interval = sounds!.interval });
        audio.m_bgmPlayer = music;
        var common = GameSystem.Instance.CommonConfig;
        audio.m_BgmChannel?.volume = common.GetFloat("gMatchBGMVolume");
        audio.m_matchEffectChannel?.volume = common.GetFloat("gMatchEffectVolume");
        audio.m_narratorChannel?.volume = common.GetFloat("gNarrateVolume");
        if (!music.m_playing)
            music.Play(BGMPlayer.PlaySequence.eRandom);
    }

    void InitCamera()
    {
        var camera = Scenes.Find("MatchCamera")
            ?? ResourceLoadManager.Instance.LoadPrefab("Prefab/Camera/MatchCamera", ResourceTag.etGameMatch)?.Copy();
        if (camera == null)
            return;
        InitCameraSeetting();
        ghostShootCam = camera.Copy(camera);
        ghostShootCam.Active = false;
        ghostShootCam.Tag = "";
        ghostShootCam.LocalPosition = Vector3.Zero;
        ghostShootCam.LocalRotation = Quaternion.Identity;

        m_cam = camera.GetOrAdd<UCamCtrl_MatchNew>();
        SwitchCamera(m_currentCameraIndex);
        if (mainRole is { } role)
            _UpdateCamera(role);
        m_camFollowPath = camera.GetOrAdd<UCamCtrl_FollowPath>();
        if (!enabled)
            m_cam.Enabled = false;

        ghostCtrl = camera.GetOrAdd<UGhostCamCtrl>();
        ghostCtrl.GhostShootCam = ghostShootCam.Get<Camera>();
        if (ghostCtrl.GhostShootCam is { } trail)
        {
            trail.Clear = Clear.Color;
            trail.Background = default;

            // It draws when the trail asks for a picture, not in every frame.
            trail.Enabled = false;
        }
        ghostCtrl.Enabled = false;
    }

    /// <summary>Camera settings, keyed by the numbers that their objects are named with.</summary>
    void InitCameraSeetting()
    {
        foreach (var setting in Loader.CLoaderHelper.Instance.LoadAllAssets<SceneObject>("Prefab/MatchCameraSetting") ?? [])
            if (int.TryParse(setting.Name, out var index) && setting.Get<UCamCtrl_MatchNew>() is { } camera)
                m_camSetting[index] = camera;
    }

    public void SwitchCamera(int index)
    {
        if (m_camSetting.TryGetValue(index, out var setting))
            m_cam?.Set(setting);
    }

    /// <summary>Cycles to the next camera setting and returns its index; 0 when it is missing.</summary>
    public int SwitchCamera()
    {
        if (++m_curIdx > m_camSetting.Count)
            m_curIdx = 1;
        if (!m_camSetting.ContainsKey(m_curIdx))
            return 0;
        SwitchCamera(m_curIdx);
        return m_curIdx;
    }

    void _UpdateCamera(Player? role)
    {
        if (m_cam == null)
            return;
        if (role == null)
            m_cam.m_trLook = sceneView?.basketView?.gameObject;
        else if (ViewOf(role) is { } view)
            m_cam.m_trLook = view.gameObject;
    }

    /// <summary>The change-of-possession message; it returns to the pool when its animation ends.</summary>
    SceneObject? TakeExchangeBall()
    {
        var message = m_goExchangeBall = TryGetObject(EXCHANGE_BALL);
        message?.Get<AnimationResp>()?.onFinished = () =>
        {
            ReleaseObject(message, EXCHANGE_BALL);
            m_goExchangeBall = null;
        };
        return message;
    }

    protected override void InitPreloadList(ref OrderedDictionary<string, int>? list)
    {
        list = new()
        {
            [REBOUND_MARK] = 1,
            ["Prefab/Effect/E_Spark1"] = 2,
            ["Prefab/GUI/UIBeginCounter"] = 1,
            [CHECK_BALL_MARK] = 1,
            ["Prefab/Camera/OverTime"] = 1,
            ["Prefab/GUI/UIOvertime"] = 1,
            ["prefab/effect/E_Scoretoboard"] = 3,
            ["prefab/effect/E_Scoretoboard2"] = 3,
            ["Prefab/GUI/ButtonTalk3"] = 2,
            ["Prefab/GUI/ExpressionItem"] = 2,
            ["Prefab/GUI/UIGameOver"] = 1,
            ["Prefab/Effect/Confetti"] = 1,
            [HORN_LIGHT] = 1,
            [EXCHANGE_BALL] = 1,
            ["Prefab/GUI/msg/Msg_double_text_lock"] = 1,
            [CONTROLLER] = 1,
            ["Prefab/GUI/UIMatch"] = 1,
            ["prefab/effect/Hit_1"] = 1,
            ["Prefab/Effect/LeaveGround"] = 3,
            ["prefab/effect/GroundDown"] = 2,
            ["Prefab/DynObject/MatchPoints/Crown"] = 1,
            ["Prefab/GUI/TimerBoard"] = 1,
            ["Prefab/GUI/ScoreBoard"] = 2,
            ["Prefab/GUI/msg/Foul_24"] = 1,
            ["Prefab/GUI/msg/Msg_CheckBall"] = 1,
            ["Prefab/GUI/ButtonPause"] = 1,
            [FOUR_POINT_MARK] = 1,
        };
        if (IsOthersMatch)
        {
            list["Prefab/GUI/WatchUI"] = 1;
            if (_match.isWatching || IsReplay)
                list["Prefab/GUI/WatchPlaybar"] = 1;
            list["Prefab/GUI/UIWatchDetailPanel"] = 1;
            list["Prefab/GUI/WatchDetailItem"] = 6;
        }
        foreach (var player in _match.playerMgr.m_Players)
            AddBallSkin(player.accountInfo?.skin_ball_id ?? 0, list);
    }

    void AddBallSkin(uint id, OrderedDictionary<string, int> list)
    {
        if (id == 0 || GameSystem.Instance.SkinFXBallConfig.GetSkinFXBallDataById(id) is not { SkinFxBall.Length: > 0 } skin)
            return;
        list.TryAdd(skin.SkinFxBall, 1);
        _skinFxBallIdDictionary.TryAdd(id, skin.SkinFxBall);
        if (string.IsNullOrEmpty(skin.EffectGoal))
            return;
        list.TryAdd(skin.EffectGoal, 1);
        _skinSceneDictionary.TryAdd(id, skin.EffectGoal);
    }
}
