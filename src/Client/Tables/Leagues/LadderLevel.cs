/*
 * Describes one band of ladder scores in plain fields, without logic.
 */
namespace Courtlark.Client;

public sealed class LadderLevel
{
    public uint level;
    public string? name;

    /// <summary>Both included.</summary>
    public uint score_start, score_end;
    public string? icon;
    public string? iconSmall;
}
