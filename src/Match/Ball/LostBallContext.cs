namespace Courtlark.Match;

/// <summary>Where and how fast a ball starts that was knocked out of a player's hands.</summary>
public struct LostBallContext
{
    public Vector3 vInitPos;
    public Vector3 vInitVel;
}
