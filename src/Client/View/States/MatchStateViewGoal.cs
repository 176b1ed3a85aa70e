namespace Courtlark.Client;

/// <summary>
/// The basket is seen from where the play was, then the scorer from near with whoever comes to him, then the court, where all go to
/// their places.
/// </summary>
public sealed class MatchStateViewGoal : MatchView.IMatchStateView
{
    enum Picture { Basket, Scorer, Court }

    /// <summary>Seconds: for the ball to fall through the net, from the scorer's landing on, and until the camera no longer waits for that.</summary>
    const float NET_TIME = 0.65f, LANDING_TIME = 0.25f, LATEST = 1.2f;

    /// <summary>Metres a second that the camera goes back before him, more slowly than he comes.</summary>
    const float DRIFT = 1.1f;

    MatchView _matchView = null!;
    PlayerView? m_goalOwnerViewer;
    MatchStateGoal? goal;
    Company company = null!;
    GoalShot shot = null!;
    Picture picture;
    string[] clips = [];
    float time, landed;

    public MatchView matchView
    {
        set
        {
            _matchView = value;
            company = new(value);
        }
    }

    public MatchState.State state => MatchState.State.eGoal;

    public void Enter()
    {
        goal = _matchView.match.m_stateMachine.m_curState as MatchStateGoal;
        if (goal?.m_goalOwner is not { } scorer)
            return;
        m_goalOwnerViewer = _matchView.GetPlayerView(scorer.index);
        clips = m_goalOwnerViewer?.GoalClips() ?? [];
        picture = Picture.Basket;
        time = landed = 0;
        if (m_goalOwnerViewer != null)
            company.Begin(m_goalOwnerViewer);
    }

    public void Update(float deltaTime)
    {
        if (m_goalOwnerViewer is not { animView: { } animation } viewer || clips.Length == 0)
            return;
        time += deltaTime;
        landed = viewer.player.m_bOnGround ? landed + deltaTime : 0;
        switch (picture)
        {
            case Picture.Basket:
                company.React(deltaTime);
                if (time >= NET_TIME && (landed >= LANDING_TIME || time >= LATEST))
                    ShowScorer(viewer);
                break;
            case Picture.Scorer:
                company.Slap(shot, deltaTime);
                if (_matchView.m_cam?.m_Zoom is not { m_bZoomState: true })
                    ShowCourt();
                break;
        }
    }

    void ShowScorer(PlayerView viewer)
    {
        picture = Picture.Scorer;
        ShowMarks(false);
        shot = new(viewer.gameObject!.Position, IM.Utils.Convert(_matchView.match.mCurScene.mBasket.m_vShootTarget));
        Log.Warning($"进球秀第一个动作是：{clips[0]}");
        company.Pose(shot, clips[0]);
        _matchView.tipView?.StandPointsBeside(shot.IsRingRight);
        _matchView.m_cam?.m_Zoom?.Cut(shot.Eye, shot.Forward, -DRIFT * shot.Ahead, ZoomType.eGoal);
    }

    void ShowCourt()
    {
        picture = Picture.Court;
        ShowMarks(true);
        company.GoOn();
        _matchView.ShowsNextPlay = true;
    }

    void ShowMarks(bool shown)
    {
        foreach (var player in _matchView.match.playerMgr.m_Players)
            if (_matchView.GetPlayerView(player.index) is { } one)
            {
                one.infoVisualizer?.SetActive(shown);
                if (!shown)
                    one.HideIndicator();
                else if (player == _matchView.mainRole)
                    one.ShowIndicator(GlobalConst.YELLOW, true);
            }
    }

    public void Exit()
    {
        if (picture == Picture.Scorer)
            ShowMarks(true);
        _matchView.m_cam?.m_Zoom?.ReleaseZoom();
        m_goalOwnerViewer = null;
    }
}
