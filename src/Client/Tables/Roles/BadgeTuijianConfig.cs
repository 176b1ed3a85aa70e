namespace Courtlark.Client;

/// <summary>A named set of recommended badges.</summary>
public sealed class BadgeTuijianConfig
{
    public uint tuijian_id;
    public string? name;
}
