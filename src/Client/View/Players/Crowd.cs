namespace Courtlark.Client;

/// <summary>Moves the players on the court apart, pair by pair.</summary>
abstract class Crowd<TBody>(MatchView view) where TBody : struct
{
    protected const int MOST = MatchView.ViewType.Scene - MatchView.ViewType.Player0;

    readonly TBody[] bodies = new TBody[MOST];

    /// <returns>Whether anybody has moved.</returns>
    protected delegate bool Pair(ref TBody one, ref TBody other);

    protected abstract TBody Measure(PlayerView player);

    protected Span<TBody> Gather()
    {
        var count = 0;
        for (var i = 0; i < bodies.Length; i++)
            if (view.GetPlayerView(i) is { model.root.ActiveInScene: true } player)
                bodies[count++] = Measure(player);
        return bodies.AsSpan(0, count);
    }

    /// <summary>Making room for one player may bring another too close, so this repeats until nobody moves, or for so many rounds.</summary>
    protected static void ForPairs(Span<TBody> seen, int rounds, Pair separate)
    {
        var isMoving = true;
        for (var round = 0; round < rounds && isMoving; round++)
        {
            isMoving = false;
            for (var one = 0; one < seen.Length; one++)
                for (var other = one + 1; other < seen.Length; other++)
                    isMoving |= separate(ref seen[one], ref seen[other]);
        }
    }
}
