namespace Courtlark.Match;

/// <summary>Objects that are made before play for what is first needed during it, so that a step allocates nothing.</summary>
public sealed class Spares<T>(int count, Func<T> make)
{
    readonly Stack<T> left = new(Enumerable.Range(0, count).Select(_ => make()));

    public T Take() => left.TryPop(out var spare) ? spare : make();
}
