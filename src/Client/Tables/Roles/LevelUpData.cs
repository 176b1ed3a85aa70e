/*
 * Holds one row of SpeedUp, which SpeedUpConfig files by ID.
 */
namespace Courtlark.Client;

public sealed class LevelUpData
{
    public uint ID;
    public string? Name;
    public string? Pic;
    public uint Level;
    public uint CostId;
    public uint Ratio;
}
