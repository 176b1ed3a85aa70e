namespace Courtlark.Match;

/// <summary>A contest: maps how two values compare to a rate between a lowest and a highest result.</summary>
public sealed class HedgingHelper
{
    public readonly string name;
    public readonly Number resultMin;
    public readonly Number resultMax;

    /// <summary>The result of an even contest.</summary>
    public readonly Number resultDefault;

    public readonly Number factorMin;
    public readonly Number factorMax;

    public HedgingHelper(string func, string? subFunc = null) => name = func;

    public Number Calc(Number value1, Number value2, GameMatch? match) => default;

    /// <summary>The same curve with the caller's results.</summary>
    public Number CalcSpecialHedging(Number value1, Number value2, Number valueDefault, Number valuaMin, Number valuaMax,
        GameMatch? match) => default;
}
