namespace Courtlark.Client;

/// <summary>Plays staged moments one after the other, each with its camera path and its poses.</summary>
public sealed class TrackPlayer(MatchView _matchView)
{
    float m_curTime;
    readonly List<Track> m_tracks = [];
    Track? m_curTrack;
    int m_curTrackIdx;

    /// <summary>One track was chosen; no other follows.</summary>
    bool m_bSpecifiedIdx;

    public bool m_play { get; set; }

    public void LoadTrack(SceneObject? template)
    {
        if (template == null)
            return;
        foreach (var child in Track.In(template))
            m_tracks.Add(new()
            {
                poses = child.AllBelow<UResultPose>(inactive: true),
                trackPath = child.GetBelow<Route>(inactive: true),
                time = child.Get<UTrack>()?.time ?? 0,
                lookAt = GameUtils.FindChildRecursive(child, "LookAt"),
            });
    }

    public void Play() => Play(0, only: false);
    public void Play(int trackIdx) => Play(trackIdx, only: true);

    void Play(int trackIdx, bool only)
    {
        m_play = true;
        m_curTime = 0;
        m_curTrackIdx = 0;
        if (m_tracks.Count == 0)
            return;
        Start(m_tracks[Math.Min(trackIdx, m_tracks.Count - 1)]);
        m_bSpecifiedIdx = only;
    }

    void Start(Track track)
    {
        m_curTime = 0;
        m_curTrack = track;
        if (_matchView.m_camFollowPath is { } follower)
        {
            follower.Stop();
            _matchView.m_cam?.Enabled = false;
            follower.Enabled = true;
            follower._path = track.trackPath;
            follower.lookAt = track.lookAt;
            follower.time = track.time;
            follower.onComplete = "OnComplete";
            follower.Move();
        }
        foreach (var pose in track.poses)
            Track.Play(pose, _matchView);
    }

    public void Update(float deltaTime)
    {
        if (!m_play)
            return;
        m_curTime += deltaTime;
        if (m_curTrack == null || m_curTime <= m_curTrack.time)
            return;
        if (!m_bSpecifiedIdx && ++m_curTrackIdx < m_tracks.Count)
            Start(m_tracks[m_curTrackIdx]);
        else
            m_play = false;
    }
}
