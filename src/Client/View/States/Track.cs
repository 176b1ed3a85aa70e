namespace Courtlark.Client;

/// <summary>A staged moment: a camera path, and the players' poses.</summary>
public sealed class Track
{
    public List<UResultPose> poses = [];
    public SceneObject? lookAt;
    public Route? trackPath;
    public float time;

    /// <summary>The direct children whose names say that they are tracks.</summary>
    public static IEnumerable<SceneObject> In(SceneObject template) => template.Children.Where(child => child.Name.Contains("Track")).ToList();

    /// <summary>Puts the pose's player in place, if there is one.</summary>
    public static void Play(UResultPose pose, MatchView view)
    {
        if (string.IsNullOrEmpty(pose.pose) || pose.idx < 0)
            return;
        var team = pose.side == 0 ? view.match.m_homeTeam : view.match.m_awayTeam;
        if (team.GetMember(pose.idx) is { } player)
            view.GetPlayerView(player.index)?.PlayPose(pose);
    }
}
