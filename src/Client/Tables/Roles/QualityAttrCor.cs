/*
 * Holds one quality step, which QualityAttrCorConfig finds by roleId and quality together.
 */
namespace Courtlark.Client;

public sealed class QualityAttrCor
{
    public int roleId;
    public int quality;
    public int symbol;
    public OrderedDictionary<uint, uint> consume = [];
    public float factor;
}
