/*
 * Holds one star of a role, with its costs and its attribute values by id.
 */
namespace Courtlark.Client;

public sealed class StarAttr
{
    public int id;
    public int star;
    public OrderedDictionary<uint, uint> consume = [];
    public OrderedDictionary<uint, uint> attrs = [];

    /// <summary>
    /// An attribute that this star does not grant counts as 0.
    /// </summary>
    public uint GetAttrValue(uint id) => attrs.GetValueOrDefault(id);
}
