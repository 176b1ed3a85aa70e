namespace Courtlark.Client;

/// <summary>The scream meter of a sub-grade; it fills during ranked play.</summary>
public sealed class ScreamScore
{
    /// <summary>From this value on, the meter protects against dropping a sub-grade.</summary>
    public uint score_protect;

    /// <summary>The full meter, which earns a star.</summary>
    public uint score_addStar;

    /// <summary>The share card's background as "atlas@sprite"; empty for none.</summary>
    public string stageshare = "";
}
