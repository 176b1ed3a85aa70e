namespace Courtlark.Client;

/// <summary>A troop that was placed in a season of the super league.</summary>
public sealed class OffSeasonData
{
    public uint season_id;
    public uint rank_idx;
    public string? team_name;
    public string? team_icon;
    public string? area;
    public uint teamID;

    /// <summary>Under "captain" and "members1" to "members4": the member's "name", "icon" and "accid".</summary>
    public OrderedDictionary<string, OrderedDictionary<string, string>> member = [];
}
