namespace Courtlark.Client;

/// <summary>Goods and how many.</summary>
public sealed class CorpsSignInfo
{
    public uint id;
    public uint num;
}
