namespace Courtlark.Match;

/// <summary>What a drawn number means when it falls into [Min, Max).</summary>
public sealed record RangeInterval(Number Min, Number Max, Number Value)
{
    public bool Contains(Number number) => Min <= number && number < Max;
}
