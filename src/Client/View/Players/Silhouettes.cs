namespace Courtlark.Client;

/// <summary>
/// Where the players are in the picture: measured once a frame, after they and the camera have moved. Areas are shares of the picture,
/// from its lower left corner.
/// </summary>
public sealed class Silhouettes(MatchView view)
{
    /// <summary>Half a body's width, as a share of its height.</summary>
    const float HALF_WIDTH = 0.16f;

    /// <param name="Area">From the floor below him to the middle of his head.</param>
    /// <param name="Distance">Metres from the camera, along its view.</param>
    public readonly record struct Silhouette(PlayerView Player, Rect Area, float Distance);

    readonly Silhouette[] all = new Silhouette[Player.MAX_COUNT];
    int count;

    /// <summary>Those on the court, by their index.</summary>
    public ReadOnlySpan<Silhouette> All => all.AsSpan(0, count);

    /// <summary>Null while he isn't shown.</summary>
    public Rect? AreaOf(PlayerView player)
    {
        foreach (var one in All)
            if (one.Player == player)
                return one.Area;
        return null;
    }

    public static bool Touch(Rect one, Rect other) =>
        one.X < other.X + other.Width && other.X < one.X + one.Width && one.Y < other.Y + other.Height && other.Y < one.Y + one.Height;

    internal void Measure(Camera camera)
    {
        count = 0;
        for (var i = 0; i < all.Length; i++)
            if (view.GetPlayerView(i) is { gameObject.ActiveInScene: true, model.head: { } head } player)
            {
                var (low, high) = (camera.WorldToView(player.Feet), camera.WorldToView(head.Position));
                var half = (high.Y - low.Y) * HALF_WIDTH * Device.Height / Device.Width;
                all[count++] = new(player, new(low.X - half, low.Y, half * 2, high.Y - low.Y), low.Z);
            }
    }
}
