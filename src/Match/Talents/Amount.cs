namespace Courtlark.Match;

/// <summary>
/// A change by a talent as its row writes it: "5" is added, "1.2%" multiplies. The number before the "%" is the factor
/// itself, not hundredths.
/// </summary>
public readonly record struct Amount(Number Value, bool IsFactor)
{
    /// <summary>An empty text changes nothing.</summary>
    public static Amount Parse(string text) => text == "" ? default : new(Number.Parse(text.TrimEnd('%')), text.Contains('%'));

    public PrecNumber Apply(PrecNumber value) => IsFactor ? value * Value : value + Value;
}
