using System.Runtime.CompilerServices;

namespace Courtlark.Match;

/// <summary>Players in some order, as a value: asking for it during play allocates nothing.</summary>
public struct PlayerOrder
{
    [InlineArray(Player.MAX_COUNT)]
    struct Places
    {
        Player first;
    }

    public struct Enumerator(PlayerOrder order)
    {
        int index = -1;
        public readonly Player Current => order[index];
        public bool MoveNext() => ++index < order.Count;
    }

    Places places;

    public int Count { get; private set; }
    public readonly Player this[int index] => places[index];
    public readonly Enumerator GetEnumerator() => new(this);

    public void Insert(int index, Player player)
    {
        for (var i = Count++; i > index; i--)
            places[i] = places[i - 1];
        places[index] = player;
    }
}
