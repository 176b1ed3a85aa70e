namespace Courtlark.Client;

/// <summary>The scorer celebrates with two clips, one after the other, and the camera comes near.</summary>
public sealed class MatchStateViewGoal : MatchView.IMatchStateView
{
    static readonly Number FADE_TIME = new(0, 200);

    MatchView _matchView = null!;
    PlayerView? m_goalOwnerViewer;
    MatchStateGoal? goal;
    bool isPlaying;
    bool isPlaying2;
    string[] clips = [];

    public MatchView matchView { set => _matchView = value; }
    public MatchState.State state => MatchState.State.eGoal;

    public void Enter()
    {
        goal = _matchView.match.m_stateMachine.m_curState as MatchStateGoal;
        if (goal?.m_goalOwner is not { } scorer)
            return;
        m_goalOwnerViewer = _matchView.GetPlayerView(scorer.index);
        clips = m_goalOwnerViewer?.GoalClips() ?? [];
    }

    public void Update(float deltaTime)
    {
        if (m_goalOwnerViewer is not { animView: { } animation } viewer || clips.Length == 0)
            return;
        if (!isPlaying && goal is { readyForPlay: true })
        {
            isPlaying = true;
            viewer.gameObject?.Forward = -Vector3.UnitZ;
            Log.Warning($"进球秀第一个动作是：{clips[0]}");
            animation.Play(clips[0]);
            if (viewer.model?.head is { } head)
                _matchView.m_cam?.m_Zoom?.SetZoom(head.Position, ZoomType.eGoal);
        }
        else if (isPlaying && !isPlaying2 && clips.Length > 1 && animation.animation?.IsPlaying(clips[0]) != true)
        {
            isPlaying2 = true;
            Log.Warning($"进球秀第第二个动作是：{clips[1]}");
            animation.CrossFade(clips[0], clips[1], FADE_TIME);
        }
    }

    public void Exit()
    {
        _matchView.m_cam?.m_Zoom?.ReleaseZoom();
        isPlaying = isPlaying2 = false;
        m_goalOwnerViewer?.animView?.Stop();
        m_goalOwnerViewer = null;
    }
}
