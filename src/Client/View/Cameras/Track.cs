namespace Courtlark.Client;

/// <summary>Where a player stands in a staged moment, and how: on a marker that faces as he shall.</summary>
public sealed class UResultPose : Component
{
    /// <summary>0 is the home team.</summary>
    [Setting] public int side;
    [Setting] public int idx;

    /// <summary>The clip; empty for no pose.</summary>
    [Setting] public string pose = "";
    [Setting] public bool withBall;
}

/// <summary>Seconds that the camera takes for the path of an ending.</summary>
public sealed class UPathTime : Component
{
    [Setting] public float time;
}

/// <summary>Seconds that a staged moment lasts.</summary>
public sealed class UTrack : Component
{
    [Setting] public float time;

    /// <summary>Takes the last picture of the show.</summary>
    [Setting] public Camera? ScreenShotCam;
}

public sealed class Track
{
    public List<UResultPose> poses = [];
    public SceneObject? lookAt;
    public Route? trackPath;
    public float time;

    /// <summary>The direct children that are tracks say so in their names.</summary>
    public static IEnumerable<SceneObject> In(SceneObject template) => template.Children.Where(child => child.Name.Contains("Track")).ToList();

    /// <summary>Puts a pose's player there, if there is one.</summary>
    public static void Play(UResultPose pose, MatchView view)
    {
        if (string.IsNullOrEmpty(pose.pose) || pose.idx < 0)
            return;
        var team = pose.side == 0 ? view.match.m_homeTeam : view.match.m_awayTeam;
        if (team.GetMember(pose.idx) is { } player)
            view.GetPlayerView(player.index)?.PlayPose(pose);
    }
}
