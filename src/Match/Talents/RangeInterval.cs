namespace Courtlark.Match;

/// <summary>A stretch of numbers and what a draw that falls into it means.</summary>
public sealed record RangeInterval(Number Min, Number Max, Number Value);
