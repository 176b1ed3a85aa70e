/*
 * Holds one grade of the cup as plain fields; text stays null until set, while the list starts
 * empty and ready to fill.
 */
namespace Courtlark.Client;

public sealed class GradeCupGrade
{
    public uint id;
    public string? name;

    /// <summary>The ranked grades that play in it.</summary>
    public List<uint> fit_grade = [];
    public uint is_open;
    public uint player_count;
    public uint round_times;
    public string? desc;
    public string? cup_resource;
    public string? name_resource;
    public string? top_resource;
    public uint awardpack_id;
}
