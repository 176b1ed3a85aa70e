/*
 * Holds a server area's id and its name, possibly null.
 */
namespace Courtlark.Client;

public sealed class RegionInfo
{
    public uint id;
    public string? name;
}
