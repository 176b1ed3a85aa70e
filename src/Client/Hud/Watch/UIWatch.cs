namespace Courtlark.Client;

/// <summary>What a spectator, a referee or the viewer of a replay has in place of the controls: the followed player's figures and the play bar.</summary>
public sealed class UIWatch : Component
{
    const string PLAY_BAR = "Prefab/GUI/WatchPlaybar";
    const string DETAIL_PANEL = "Prefab/GUI/UIWatchDetailPanel";

    /// <summary>Why the server has given up a watched match.</summary>
    const uint ALL_DISCONNECTED = 1, TIME_OVER = 2;

    SceneObject _canHideArea = null!, _barNode = null!;
    Button _hideToggleBtn = null!;
    Label _watchRoleNameLabel = null!, _scoreLabel = null!, _assistLabel = null!, _reboundLabel = null!, _blockLabel = null!;
    Sprite _watchRolePosIcon = null!;
    bool _isShowing = true;
    bool _isDetalPanelOpen;
    MatchView? _matchView;

    /// <summary>A referee has none.</summary>
    UIWatchPlayBar? _watchBarScript;

    /// <summary>Taken from the pool at the first press.</summary>
    UIWatchDetailDataPanel? _detailPanelScript;
    Routine? waitForLastTurn;

    /// <summary>Where the display puts its exit button.</summary>
    public SceneObject ButtonBackNode { get; private set; } = null!;

    static MsgHandler? Platform => GameSystem.Instance.mNetworkManager?.m_platMsgHandler;

    protected override void OnCreated()
    {
        _canHideArea = Object.Need("CanHideArea");
        ButtonBackNode = _canHideArea.Need("TopLeft/ButtonBack");
        _barNode = _canHideArea.Need("Buttom/BarNode");
        var board = _canHideArea.Need("TopRight/Node/Board");
        _watchRoleNameLabel = board.Need<Label>("PlayerInfo/Name");
        _watchRolePosIcon = board.Need<Sprite>("PlayerInfo/Icon");
        _scoreLabel = board.Need<Label>("DataDetail/Info/Score/Num");
        _assistLabel = board.Need<Label>("DataDetail/Info/Assist/Num");
        _reboundLabel = board.Need<Label>("DataDetail/Info/Rebound/Num");
        _blockLabel = board.Need<Label>("DataDetail/Info/Block/Num");
        _hideToggleBtn = Object.Need<Button>("ButtomLeft/Hide");
        _hideToggleBtn.Object.On.Click = OnClickHide;
        Object.Need("ButtomLeft/RoleBtn").On.Click = OnClickChangeRole;
        _canHideArea.Need("TopRight/Node/Detail").On.Press = OnPressDetail;
        Platform?.RegisterHandler(MsgID.NotifyWatchExceptionID, OnWatchException);
    }

    /// <summary>A preloaded copy listens too, and its match may end before there is a display to call <see cref="Destory"/>.</summary>
    protected override void OnDestroyed() => StopListening();

    public void Init(GameMatch match, MatchView view)
    {
        _matchView = view;
        view.MainRoleChanged += OnMainRoleChanged;
        SetWatchRole(view.mainRole);
        if (match.isReferee)
            return;
        _watchBarScript = view.TakePart(PLAY_BAR, _barNode)!.Need<UIWatchPlayBar>();
        WatchManager.Instance.Init(match, view);
        _watchBarScript.OnPlayChange += WatchManager.Instance.PlayStatusChanged;
        _watchBarScript.OnChangeSpeed += ChangeSpeed;
    }

    static void ChangeSpeed(int speed)
    {
        if (TurnController.Instance.playMode == TurnController.PlayMode.Replay)
            MatchReplayer.Instance.PlaySpeedChanged(speed);
        else
            WatchManager.Instance.PlaySpeedChanged(speed);
    }

    public void SetWatchRole(Player? player)
    {
        if (player == null)
        {
            Log.Error("The player is null !");
            return;
        }
        _watchRoleNameLabel.Text = player.ShownName();
        _watchRolePosIcon.Image = $"Skilled_{WatchDetailItem.PositionOf(player)}";
        UpdateGameData();
    }

    public void UpdateGameData()
    {
        if (_matchView?.mainRole is not { mStatistics: var figures } followed)
            return;
        _scoreLabel.Text = $"{followed.Points()}";
        _reboundLabel.Text = $"{figures.success_rebound_times}";
        _assistLabel.Text = $"{figures.secondary_attack}";
        _blockLabel.Text = $"{figures.success_block_times}";
        if (_isDetalPanelOpen)
            _detailPanelScript?.Refresh();
    }

    void OnClickChangeRole(SceneObject go) => _matchView?.ChangeWatchRole();
    void OnMainRoleChanged(Player? previous, Player current) => SetWatchRole(current);

    void OnClickHide(SceneObject go)
    {
        _canHideArea.Active = _isShowing = !_isShowing;
        _hideToggleBtn.NormalImage = _isShowing ? "watch_button1" : "watch_button2";
        _hideToggleBtn.Object.Get<Label>("Text")?.Text = CommonFunction.GetConstString(_isShowing ? "STR_WATCH_HIDE" : "STR_WATCH_SHOW");
    }

    void OnPressDetail(SceneObject go, bool isPressed)
    {
        if (_matchView == null)
            return;
        if (_detailPanelScript == null)
        {
            _detailPanelScript = _matchView.TakePart(DETAIL_PANEL, null)!.Need<UIWatchDetailDataPanel>();
            _detailPanelScript.Init(_matchView);
        }
        _detailPanelScript.Object.Active = _isDetalPanelOpen = isPressed;
        if (isPressed)
            _detailPanelScript.Refresh();
    }

    void OnWatchException(Pack pack)
    {
        var reason = pack.Deserialize<NotifyWatchException>().reason;
        Log.Info($"比赛异常结束:{reason}");

        // Not on this object: the display is hidden during the opening and after the final whistle.
        waitForLastTurn = EngineFramework.Instance.Run(AnnounceAfterLastTurn(reason));
    }

    static IEnumerator<Wait> AnnounceAfterLastTurn(uint reason)
    {
        while (TurnController.Instance.turnManager != null && !WatchManager.Instance.HasMoreDataForPlay)
            yield return Wait.Frame;
        var text = reason switch
        {
            ALL_DISCONNECTED => CommonFunction.GetConstString("STR_WATCH_OVER_FOR_ALL_PLAYER_DISCONNECT"),
            TIME_OVER => CommonFunction.GetConstString("STR_WATCH_OVER_FOR_GAME_TIME_OVER"),
            _ => "",
        };
        CommonFunction.ShowPopupMsg(text, null, _ => MatchMsgCenter.SendWatchGameExit(true), null, CommonFunction.GetConstString("BUTTON_OK"));
    }

    public void Destory()
    {
        if (_watchBarScript is { } bar)
        {
            _matchView!.ReleaseObject(bar.Object, PLAY_BAR);
            bar.OnChangeSpeed -= ChangeSpeed;
            bar.OnPlayChange -= WatchManager.Instance.PlayStatusChanged;
            bar.Destory();
        }
        if (_detailPanelScript is { } table)
        {
            _matchView!.ReleaseObject(table.Object, DETAIL_PANEL);
            table.Destory();
        }
        _matchView?.MainRoleChanged -= OnMainRoleChanged;
        (_matchView, _watchBarScript, _detailPanelScript) = (null, null, null);
        StopListening();
    }

    void StopListening()
    {
        waitForLastTurn?.Stop();
        Platform?.UnregisterHandler(MsgID.NotifyWatchExceptionID, OnWatchException);
    }
}
