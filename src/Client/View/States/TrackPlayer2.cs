namespace Courtlark.Client;

/// <summary>Plays only the poses of a staged moment; the camera stays as it is.</summary>
public sealed class TrackPlayer2(MatchView _matchView)
{
    const int RIVAL = 3;

    float m_time;
    float m_curTime;
    public bool m_play { get; private set; }
    readonly List<UResultPose> poses = [];
    public Action? onFinish;

    public void LoadTrack(SceneObject? template)
    {
        poses.Clear();
        if (template == null)
            return;
        foreach (var child in Track.In(template))
        {
            m_time = child.Get<UTrack>()?.time ?? 0;
            poses.AddRange(child.AllBelow<UResultPose>(inactive: true));
        }
    }

    void Begin()
    {
        m_play = true;
        m_curTime = 0;
        _matchView.m_cam?.Enabled = false;
    }

    public void Play()
    {
        Begin();
        foreach (var pose in poses)
            Track.Play(pose, _matchView);
    }

    public void PlayGoalShow(PlayerView shooter, GoalTrackType type, List<Player> teamMates, List<Player>? defenderTeamMates)
    {
        Begin();
        switch (type)
        {
            case GoalTrackType.withRival:
                Pose(shooter, 0);
                Pose(ViewOf(shooter.player.m_defenseTarget), RIVAL);
                PoseOrHide(teamMates, 1);
                PoseOrHide(defenderTeamMates, RIVAL + 1);
                break;
            case GoalTrackType.withTeamMate:
                Pose(shooter, 0);
                PoseOrHide(teamMates, 1);
                foreach (var rival in shooter.player.m_defenseTarget?.m_team.m_members ?? [])
                    ViewOf(rival)?.Hide();
                break;
            case GoalTrackType.single:
                try
                {
                    Pose(shooter, 0);
                }
                catch (Exception error)
                {
                    Log.Error($"{error}");
                }
                foreach (var player in _matchView.match.playerMgr.m_Players)
                    if (player != shooter.player)
                        ViewOf(player)?.Hide();
                break;
        }
    }

    PlayerView? ViewOf(Player? player) => player == null ? null : _matchView.GetPlayerView(player.index);

    void Pose(PlayerView? view, int index)
    {
        if (index < poses.Count)
            view?.PlayPose(poses[index]);
    }

    void PoseOrHide(List<Player>? players, int first)
    {
        for (var i = 0; i < players?.Count; i++)
            if (first + i < poses.Count && poses[first + i].pose == "")
                ViewOf(players[i])?.Hide();
            else
                Pose(ViewOf(players[i]), first + i);
    }

    public void Update(float deltaTime)
    {
        if (!m_play)
            return;
        m_curTime += deltaTime;
        if (m_curTime >= m_time)
            onFinish?.Invoke();
    }

    public void Stop()
    {
        m_play = false;
        if (GameSystem.Instance.mClient is not { mCurMatch: { } match, mCurMatchView: { } view })
            return;
        for (var i = 0; i < match.playerMgr.GetPlayerCount(); i++)
            view.GetPlayerView(i)?.StopPose();
    }
}
