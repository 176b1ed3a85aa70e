namespace Courtlark.Client;

public sealed class CorpsIconInfo
{
    public uint id;
    public string? icon;
    public uint type;

    /// <summary>The club rankings that unlock it.</summary>
    public List<uint> corps_ranking_unlock = [];
}
