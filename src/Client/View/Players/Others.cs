namespace Courtlark.Client;

/// <summary>Everybody on the court except one player. Enumerating them allocates nothing, as players look around in every frame.</summary>
public readonly struct Others(PlayerView view)
{
    public Enumerator GetEnumerator() => new(view);

    public struct Enumerator(PlayerView view)
    {
        int next;

        public PlayerView Current { get; private set; } = null!;

        public bool MoveNext()
        {
            while (next < Player.MAX_COUNT)
                if (view.matchView.GetPlayerView(next++) is { gameObject.ActiveInScene: true } other && other != view)
                {
                    Current = other;
                    return true;
                }
            return false;
        }
    }
}
