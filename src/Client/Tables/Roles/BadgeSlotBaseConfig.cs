namespace Courtlark.Client;

/// <summary>A slot of a badge book: its colour, its place on the board and what unlocks it.</summary>
public sealed class BadgeSlotBaseConfig
{
    public uint id;
    public string? name;
    public BadgeCG category;
    public uint requireLevel;
    public float layoutPosx;
    public float layoutPosy;
    public uint unlockCostGoodsId;
    public uint unlockCostGoodsNum;
}
