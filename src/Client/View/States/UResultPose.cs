namespace Courtlark.Client;

/// <summary>Where a player stands in a staged moment, such as a goal show or the ending, and how. It is on a marker that faces the way he will.</summary>
public sealed class UResultPose : Component
{
    /// <summary>0 is the home team.</summary>
    [Setting] public int side;
    [Setting] public int idx;

    /// <summary>The clip; empty for no pose.</summary>
    [Setting] public string pose = "";
    [Setting] public bool withBall;

    /// <summary>Who stands here now, if anybody does.</summary>
    public PlayerView? player;
}
