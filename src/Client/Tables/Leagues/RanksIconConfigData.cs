/*
 * Ties an id and type to an icon and description.
 */
namespace Courtlark.Client;

public sealed class RanksIconConfigData
{
    public uint id;
    public uint type;
    public string? icon;
    public string? des;
}
