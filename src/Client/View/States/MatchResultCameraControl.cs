namespace Courtlark.Client;

/// <summary>Takes the camera past the winners or the losers, from its construction on.</summary>
public sealed class MatchResultCameraControl : UCamCtrl_FollowPath.Listener
{
    const string strWinFunc = "OnWinCamMoveComplete";
    const string strLoseFunc = "OnLoseCamMoveComplete";

    readonly MatchView m_matchView;

    public bool m_finished { get; set; }

    public MatchResultCameraControl(MatchView matchView, SceneView.Ending ending, bool win)
    {
        m_matchView = matchView;
        var path = win ? ending.winPath : ending.losePath;
        if (matchView.m_camFollowPath is not { } follower)
        {
            Log.Error("m_camFollowPath == null.");
            m_finished = true;
            return;
        }
        follower.AddListeners(this);
        matchView.m_cam?.Enabled = false;
        follower.Enabled = true;
        follower._path = path;
        follower.lookAt = win ? ending.winLookAt : ending.loseLookAt;
        follower.time = ending.time;
        follower.onComplete = win ? strWinFunc : strLoseFunc;
        follower.Move();

        // Nothing would report the end of a path that isn't there.
        m_finished = path is not { Nodes.Length: > 0 };
    }

    public void OnComplete(UCamCtrl_FollowPath.PathType type)
    {
        m_matchView.m_camFollowPath?.Enabled = false;
        m_finished = true;
        m_matchView.m_cam?.Enabled = true;
    }
}
