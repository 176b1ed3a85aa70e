namespace Courtlark.Client;

public sealed class CorpsLevelInfo
{
    public uint level;
    public uint exp;

    /// <summary>The level's bonus as it is shown.</summary>
    public string? adds;
}
