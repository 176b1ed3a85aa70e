namespace Courtlark.Client;

/// <summary>Announces the tie while everybody catches his breath where he is, and then what decides it, as both teams plan for that.</summary>
public sealed class MatchStateViewOverTime : MatchView.IMatchStateView
{
    const string TRACKS = "Prefab/Camera/OverTime";
    const string RULE = "Prefab/GUI/UIOvertime";

    /// <summary>Seconds until the picture changes to the teams.</summary>
    const float BREATH_TIME = 1.5f;

    /// <summary>Metres from a player within which he had the ball, and the part of the way to the middle of their team that players go.</summary>
    const float IN_HANDS = 1, TOGETHER = 0.4f;

    /// <summary>What players show with their arms meanwhile, in turn.</summary>
    static readonly string[] sighs = ["wipeBrow", "neverMind", "comeOn"];

    MatchView _matchView = null!;
    SceneObject? m_goDrawGameMsg;
    TrackPlayer? m_trackPlayer;
    SceneObject? m_uiOverTime;

    /// <summary>The rule has been shown; once is enough.</summary>
    bool m_bPlayOverTime;

    /// <summary>Seconds since the horn.</summary>
    float time;

    public MatchView matchView { set => _matchView = value; }
    public MatchState.State state => MatchState.State.eOverTime;

    public void Enter()
    {
        if (_matchView.mvpPlayer is { } best)
            _matchView.GetPlayerView(best.index)?.SetCrownState(false);
        time = 0;
        if (_matchView.enabled)
            ShowDraw();
        GiveBackRule();
    }

    void CatchBreath()
    {
        foreach (var team in Players.GroupBy(one => one.player.m_team))
        {
            var middle = MiddleOf(team);
            foreach (var one in team)
            {
                one.OnErrand().Go(Vector3.Lerp(Company.Place(one), middle, TOGETHER), Errand.STROLL);
                one.animView?.Gesture(sighs[one.player.index % sighs.Length]);
                one.Mood.Show(Face.BlownCheeks, BREATH_TIME);
            }
        }
        KeepBall();
        _matchView.m_cam?.m_Zoom?.Approach(MiddleOf(Players));
    }

    IEnumerable<PlayerView> Players => _matchView.match.playerMgr.m_Players.Select(player => _matchView.GetPlayerView(player.index)).OfType<PlayerView>().Where(one => one.gameObject != null);

    static Vector3 MiddleOf(IEnumerable<PlayerView> players) => players.Aggregate(Vector3.Zero, (sum, one) => sum + Company.Place(one)) / players.Count();

    /// <summary>In the match nobody has the ball any more, but whoever had it still holds it.</summary>
    void KeepBall()
    {
        if (_matchView.ballView is not { gameObject: { } ball } view)
            return;
        var holder = Players.MinBy(one => GameUtils.HorizonalDistance(one.Feet, view.SeenAt));
        if (holder == null || GameUtils.HorizonalDistance(holder.Feet, view.SeenAt) > IN_HANDS)
            return;
        view.GiveTo(holder);
        ball.Active = true;
        holder.animView?.Gesture(null);
        holder.OnErrand().Pose = "standWithBallLR";
        holder.OnErrand().Go(Company.Place(holder), 0);
    }

    void ShowTeams()
    {
        foreach (var player in Players)
            player.EndErrand();
        _matchView.ballView?.TakeBack();
        _matchView.m_cam?.m_Zoom?.ReleaseZoom();
        PlayTrack();
        ShowRule();
    }

    void ShowDraw()
    {
        m_goDrawGameMsg = UIManager.Instance?.CreateUI("msg/Msg_DrawGame", null, ResourceTag.etGameMatch);
        if (m_goDrawGameMsg == null)
            return;
        m_goDrawGameMsg.Get<Widget>("Sprite")?.Alpha = 0;
        m_goDrawGameMsg.Active = true;
        m_goDrawGameMsg.Get<ClipPlayer>()?.Restart("Msg_Draw");
        UIManager.Instance?.BringPanelForward(m_goDrawGameMsg);
    }

    /// <summary>The tracks go back to the pool at once, as paths work on inactive objects, too.</summary>
    void PlayTrack()
    {
        var tracks = _matchView.TryGetObject(TRACKS);
        if (tracks == null)
            Log.Error("can not find goOverTime prefab.");
        else
        {
            ObjectPoolManager.ResetParent(tracks, null);
            tracks.Active = true;
        }
        m_trackPlayer = new(_matchView);
        m_trackPlayer.LoadTrack(tracks);
        m_trackPlayer.Play(_matchView.mainRole?.m_team.m_side == Team.Side.eHome ? 0 : 1);
        if (tracks != null)
            _matchView.ReleaseObject(tracks, TRACKS);
    }

    public void Update(float deltaTime)
    {
        // Not on entry: the ball's own view hears of it later, and hides the ball.
        if (time == 0)
            CatchBreath();
        time += deltaTime;
        if (m_trackPlayer == null && time >= BREATH_TIME)
            ShowTeams();
        m_trackPlayer?.Update(deltaTime);
    }

    void ShowRule()
    {
        m_goDrawGameMsg?.Destroy();
        if (m_bPlayOverTime)
            return;
        m_bPlayOverTime = true;
        m_uiOverTime = _matchView.TryGetObject(RULE);
        if (m_uiOverTime == null)
            return;
        ObjectPoolManager.ResetParent(m_uiOverTime, UIManager.Instance?.m_uiRootBasePanel, Vector3.Zero, Vector3.One);
        m_uiOverTime.Active = true;
        UIManager.Instance?.BringPanelForward(m_uiOverTime);
    }

    public void Exit()
    {
        GiveBackRule();
        m_trackPlayer = null;
        if (m_goDrawGameMsg != null)
            m_goDrawGameMsg.Destroy();
    }

    void GiveBackRule()
    {
        if (m_uiOverTime != null)
            _matchView.ReleaseObject(m_uiOverTime, RULE);
        m_uiOverTime = null;
    }
}
