/*
 * Holds one gift pack, which SpeedUpConfig files both by ID and by file position.
 */
namespace Courtlark.Client;

public sealed class SkillBuyGiftData
{
    public uint ID;
    public string? Name;
    public string? Pic;

    /// <summary>Goods and how many.</summary>
    public OrderedDictionary<uint, uint> Show = [];
    public uint AwardPack;
    public string? Cost;
}
