namespace Courtlark.Client;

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
