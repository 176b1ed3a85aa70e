namespace Courtlark.Engine;

/// <summary>Clips and state animators pose their objects; the events of the clips fire.</summary>
static class Poses
{
    public static readonly Members<ClipPlayer> Players = new();
    public static readonly Members<StateAnimator> Animators = new();
    public static readonly Members<Ride> Rides = new();

    public static void Advance()
    {
        foreach (var player in Players)
            player.Advance();
        foreach (var animator in Animators)
            animator.Advance();
        foreach (var ride in Rides)
            ride.Advance();
    }
}
