namespace Courtlark.Client;

/// <summary>A row of SuperLeagueOffSeason: a troop that was placed in a season of the super league.</summary>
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

/// <summary>The winners that are shown between the seasons of the super league. The rows must ascend by season.</summary>
public sealed class SuperLeagueOffSeasonConfig : ConfigBase
{
    static readonly (string Title, string Key)[] memberColumns =
    [
        ("team_members_captain", "captain"),
        ("team_members1", "members1"),
        ("team_members2", "members2"),
        ("team_members3", "members3"),
        ("team_members4", "members4"),
    ];

    readonly List<OffSeasonData> offSeasonDataList = [];

    public SuperLeagueOffSeasonConfig() => RegisterTable("SuperLeagueOffSeason", Read, TableOptions.LineFeeds | TableOptions.MayBeEmpty);

    public List<OffSeasonData> GetList() => offSeasonDataList;

    void Read(TableRow row)
    {
        var troop = new OffSeasonData
        {
            season_id = row.UInt("id"),
            rank_idx = row.UInt("rankidx"),
            team_name = row.TextOrNull("team_name"),
            team_icon = row.TextOrNull("team_icon"),
            area = row.TextOrNull("area"),
            teamID = row.UInt("team_id"),
        };
        foreach (var (title, key) in memberColumns.Where(column => row.Has(column.Title)))
            troop.member[key] = row.List(title, '&') is [var name, var icon, var account, ..]
                ? new() { ["name"] = name, ["icon"] = icon, ["accid"] = account }
                : throw new FormatException($"\"{row.Text(title)}\" is not name&icon&account");
        offSeasonDataList.Add(troop);
    }
}
