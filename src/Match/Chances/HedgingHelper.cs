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

    public HedgingHelper(string func, string? subFunc = null)
    {
        var hasSub = !string.IsNullOrEmpty(subFunc);
        name = hasSub ? $"{func}({subFunc})" : func;
        var table = ConfigManager.Instance.GetConfig<HedgingConfig>();
        resultMin = table.GetAttribute("resultMin", func);
        resultMax = table.GetAttribute("resultMax", func);
        resultDefault = table.GetAttribute("resultDefault", hasSub ? func + "/" + subFunc : func);
        factorMin = table.factorMin;
        factorMax = table.factorMax;
        Debug.LogFormat("Hedging, {0}, resultMin:{1} resultMax:{2}  resultDefault:{3} factorMin:{4} factorMax:{5}",
            name, resultMin, resultMax, resultDefault, factorMin, factorMax);
    }

    /// <summary>The result of value1 against value2. A match gets a trace entry.</summary>
    public Number Calc(Number value1, Number value2, GameMatch? match) =>
        CalcSpecialHedging(value1, value2, resultDefault, resultMin, resultMax, match);

    /// <summary>The result of value1 against value2, between the caller's own least, usual and greatest one.</summary>
    public Number CalcSpecialHedging(Number value1, Number value2, Number valueDefault, Number valuaMin, Number valuaMax,
        GameMatch? match)
    {
        var ratio = value1 / value2;
        var result = ratio > Number.one
            ? valueDefault + (valuaMax - valueDefault) * (ratio - 1) / (factorMax - 1)
            : valuaMin + (valueDefault - valuaMin) * (ratio - factorMin) / (1 - factorMin);
        result = Math.Clamp(result, valuaMin, valuaMax);

        if (Debug.logEnabled)
            Debug.LogFormat("Hedging calc, {0}, {1}, {2}, {3}", name, value1, value2, result);
        match?.tracer.Log(TraceType.Hedging, value1, value2, result, valueDefault, valuaMin, valuaMax, factorMin, factorMax);
        return result;
    }
}
