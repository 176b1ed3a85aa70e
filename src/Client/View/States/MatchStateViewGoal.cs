namespace Courtlark.Client;

/// <summary>
/// Shows the basket from where the play was, then a close-up of the scorer and whoever comes to him, then the court, where all go to
/// their places. An ordinary basket has no close-up; after one that wins the match the close-up stays.
/// After a last basket that doesn't save the scorer's team, the winners cheer.
/// </summary>
public sealed class MatchStateViewGoal : MatchView.IMatchStateView
{
    enum Picture { Basket, Scorer, Court }

    const string BURST = "Prefab/Effect/GoalBurst";

    /// <summary>Seconds until the close-up: at least, for the ball to fall through the net; after the scorer's landing; and at most if he hasn't landed.</summary>
    const float NET_TIME = 0.65f, LANDING_TIME = 0.25f, LATEST = 1.2f;

    /// <summary>Seconds after the landing, and at most, when there is no close-up: the scorer is already on his way back.</summary>
    const float JOY_TIME = 0.5f, LATEST_JOY = 1.5f;

    /// <summary>Metres that the camera jumps towards the basket: usually, for a three, and for a dunk or a decisive basket.</summary>
    const float KICK = 3, FAR_KICK = 3.2f, HARD_KICK = 4.5f;

    /// <summary>What has to stay in the picture of the scorer's way: metres back, or before a close-up seconds in which he runs on.</summary>
    const float RUN_BACK = 2, RUN_OUT = 0.4f;

    /// <summary>Seconds in which the jump's swing dies down, and its radians a second.</summary>
    const float KICK_TIME = 0.12f, KICK_PACE = 17;

    /// <summary>Seconds that the camera stays near the ring, and for its way back: before a close-up, and with a scorer who already runs back.</summary>
    const float KICK_STAY = 0.25f, KICK_BACK = 0.5f, SLOW_BACK = 1.4f;

    /// <summary>Baskets in a row that earn a player a close-up.</summary>
    const int STREAK = 3;

    /// <summary>Seconds left on the clock in which the others can hardly answer a basket any more.</summary>
    const float LAST_SECONDS = 3;

    /// <summary>Seconds for which a decisive ball drops through the net in slow motion, and its pace at first.</summary>
    const float SLOW_TIME = 1.2f, SLOW_PACE = 0.3f;

    /// <summary>Seconds of the close-up after a decisive basket when the match still goes on.</summary>
    const float CLUTCH_TIME = 1.7f;

    MatchView _matchView = null!;
    PlayerView? m_goalOwnerViewer;
    Company company = null!;
    QuickJoy joy = null!;
    CloseUp closeUp = null!;
    WayBack wayBack = null!;
    Picture picture;
    string[] clips = [];

    float time, landed;
    bool isLast, isGreat;

    /// <summary>It turns the match in its last seconds.</summary>
    bool isClutch;

    /// <summary>The match ends, and the scorer has lost it.</summary>
    bool isInVain;

    public MatchView matchView
    {
        set
        {
            _matchView = value;
            company = new(value);
            joy = new(company);
        }
    }

    public MatchState.State state => MatchState.State.eGoal;

    UCamZoomMgr? Eye => _matchView.m_cam?.m_Zoom;

    /// <summary>Seconds of the scorer's close-up.</summary>
    float ScorerTime => isClutch ? CLUTCH_TIME : Eye?.m_zoomParam[(int)ZoomType.eGoal].m_timeZoomStay ?? 0;

    /// <summary>The match ends with this basket.</summary>
    bool Ends => _matchView.match is { IsDraw: false } match && (match.m_gameTime.m_bOverTime || match.IsDecided || IsAfterHorn);

    /// <summary>A shot that was in the air may fall before the match has counted its time as up.</summary>
    bool IsAfterHorn => _matchView.match.m_gameTime is { m_gameMatchCountEnable: true } clock && clock.remainingTime <= Number.zero;

    /// <summary>The basket ties the match in its last minute, or comes as a clock runs out.</summary>
    bool Counts => _matchView.match.m_gameTime is var clock && (clock.m_b24TimeUp || clock.m_bTimeUp
        || _matchView.match.IsDraw && clock.m_gameMatchCountEnable && (float)clock.remainingTime < 60);

    int Points => _matchView.match.GetScore(_matchView.match.mCurScene.mBall?.m_pt ?? 0);

    int LeadOf(Team team)
    {
        var match = _matchView.match;
        return match.GetSideScore(team.m_side) - match.GetSideScore(team.m_side == Team.Side.eHome ? Team.Side.eAway : Team.Side.eHome);
    }

    /// <summary>The scorer's team was behind before this basket.</summary>
    bool TakesLead(Team team) => LeadOf(team) is > 0 and var lead && lead < Points;

    /// <summary>Without this basket the scorer's team would not lead, or would have lost, and the match is all but over.</summary>
    bool IsClutch(Team team) => !Ends && LeadOf(team) is >= 0 and var lead && lead <= Points
        && _matchView.match.m_gameTime is { m_gameMatchCountEnable: true, m_bOverTime: false } clock && (float)clock.remainingTime < LAST_SECONDS;

    public void Enter()
    {
        if (_matchView.match.m_stateMachine.m_curState is not MatchStateGoal { m_goalOwner: { } scorer })
            return;
        m_goalOwnerViewer = _matchView.GetPlayerView(scorer.index);
        clips = m_goalOwnerViewer?.GoalClips() ?? [];
        picture = Picture.Basket;
        time = landed = 0;
        isInVain = Ends && scorer.m_team == _matchView.GetLoseTeam();
        isLast = Ends && !isInVain;
        isGreat = isClutch = false;
        if (isInVain)
        {
            company.BeginEnd();
            Kick(KICK);
            return;
        }
        if (isLast && _matchView.match.m_gameTime.m_bOverTime)
            _matchView.tipView?.ShowFinalGoalTip("OVERTIME");
        var ball = _matchView.match.mCurScene.mBall;
        isClutch = IsClutch(scorer.m_team);
        var isHard = isLast || isClutch || Counts || ball is { m_isDunk: true };
        var isFar = ball?.m_pt >= CoreConst.PT_3;
        isGreat = isHard || isFar || TakesLead(scorer.m_team) || scorer.mStatistics.continueGoal >= STREAK;
        _matchView.ShowsScorer = isGreat;
        if (m_goalOwnerViewer != null)
        {
            wayBack = new(_matchView, company, isCut: isGreat);
            company.Begin(m_goalOwnerViewer, isLast, staysFar: !isGreat, isGreat ? null : wayBack.SetOff);
            joy.Begin();
            if (company.IsLayup)
                _matchView.Honour(m_goalOwnerViewer);
        }
        if (isHard || isFar || company.IsLayup)
            _matchView.ShowEffect(BURST, _matchView.Ring);
        Kick(isHard ? HARD_KICK : isFar ? FAR_KICK : KICK);
        if ((isLast || isClutch) && !TurnController.Instance.RunsBy)
            _matchView.m_cam?.Object.Get<UCamSlowMotionMgr>()?.SetSlowMotionSimple(SLOW_TIME, SLOW_PACE, smoothFade: true);
    }

    /// <summary>The camera jumps towards the ring and swings back a little, with the scorer still in the picture.</summary>
    void Kick(float metres)
    {
        if (_matchView.m_cam is not { Object: var eye, m_Zoom: { } zoom } camera)
            return;
        var from = eye.Position;
        var way = camera.NearerTo(m_goalOwnerViewer, isGreat ? RUN_OUT * (m_goalOwnerViewer?.Velocity ?? default) : RUN_BACK * -Vector3.UnitZ, metres) - from;
        zoom.Show(time => from + way * (1 - MathF.Exp(-time / KICK_TIME) * MathF.Cos(time * KICK_PACE)) * StillNear(time), eye.Forward);

        float StillNear(float time)
        {
            var back = Math.Clamp((time - KICK_STAY) / (isGreat ? KICK_BACK : SLOW_BACK), 0, 1);
            return 1 - Move.Smooth(back);
        }
    }

    public void Update(float deltaTime)
    {
        if (isInVain)
        {
            company.React(deltaTime);
            return;
        }
        if (m_goalOwnerViewer is not { } viewer || clips.Length == 0)
            return;
        time += deltaTime;
        landed = viewer.player.m_bOnGround ? landed + deltaTime : 0;
        if (!isGreat)
        {
            joy.Update(deltaTime);
            wayBack.Update();
        }
        switch (picture)
        {
            case Picture.Basket:
                company.React(deltaTime);
                if (time < NET_TIME || landed < (isGreat ? LANDING_TIME : JOY_TIME) && time < (isGreat ? LATEST : LATEST_JOY))
                    break;
                if (isGreat)
                    ShowScorer(viewer);
                else
                    ShowCourt();
                break;
            case Picture.Scorer when !isLast:
                closeUp.Update(deltaTime);
                if (time >= ScorerTime)
                    ShowCourt();
                break;
            case Picture.Court when isGreat:
                wayBack.Update();
                break;
        }
    }

    void ShowScorer(PlayerView viewer)
    {
        picture = Picture.Scorer;
        time = 0;
        ShowMarks(false);
        _matchView.EndGhosts();
        Log.Warning($"进球秀第一个动作是：{company.Celebration(viewer)}");
        closeUp = new(company, _matchView.Ring, ScorerTime, isDecisive: isLast || isClutch);
        closeUp.Begin();
        Eye?.Show(closeUp.EyeAt, closeUp.Forward);
        _matchView.tipView?.EndPoints();
        if (isLast)
            _matchView.ShowEffect(MatchStateViewOver.CONFETTI, Company.Place(viewer));
        else if (isClutch)
            _matchView.tipView?.ShowClutchTip((float)_matchView.match.m_gameTime.remainingTime);
    }

    void ShowCourt()
    {
        picture = Picture.Court;
        _matchView.ShowsScorer = false;
        if (isGreat)
            ShowMarks(true);
        if (isClutch)
            _matchView.tipView?.EndGoalTip();
        Eye?.ReleaseZoom();
        _matchView.ShowsNextPlay = wayBack.Begin() || !isGreat;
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
        if (picture == Picture.Scorer && !isLast)
            ShowMarks(true);
        if (!isLast)
        {
            Eye?.ReleaseZoom();
            company.End();
        }
        m_goalOwnerViewer = null;
        _matchView.ShowsScorer = false;
    }
}
