/*
 * Registers two tables at construction; ReadPrivilege and ReadLink turn their rows into objects
 * keyed by id, which the two getters look up. Both readers store through Replace, so a repeated id
 * is logged and the later row wins. A malformed piece of a list cell is logged and left out, while
 * the rest of its row is kept.
 */
namespace Courtlark.Client;

/// <summary>A row of PlatformPrivilege: a platform, and what its players get.</summary>
public sealed class PlatformPrivilegeData
{
    public uint ID;
    public string? Name;
    public string? Icon;
    public string? Image;
    public List<KeyValuePair<uint, uint>> Additions = [];
    public HashSet<MatchType> Matchs = [];
    public uint Novice;
    public uint Renew;
    public string? Link;
}

/// <summary>A row of PlatfromLink: an address where a privilege is explained.</summary>
public sealed class PlatformLinkData
{
    public uint ID;
    public string? Link;
}

/// <summary>What some platforms give to their own players, and the addresses where that is explained.</summary>
public sealed class PlatformPrivilegeConfig : ConfigBase
{
    public const string loginName = "PlatformPrivilege";
    public const string linkName = "PlatfromLink";

    public OrderedDictionary<uint, PlatformPrivilegeData> platformLoginDatas = [];
    public OrderedDictionary<uint, PlatformLinkData> platformLinkDatas = [];

    public PlatformPrivilegeConfig()
    {
        RegisterTable(loginName, ReadPrivilege, TableOptions.MayBeEmpty);
        RegisterTable(linkName, ReadLink, TableOptions.MayBeEmpty);
    }

    void ReadPrivilege(TableRow row)
    {
        var privilege = new PlatformPrivilegeData
        {
            ID = row.UInt("id"),
            Name = row.TextOrNull("name"),
            Icon = row.TextOrNull("icon"),
            Image = row.TextOrNull("image"),
            Novice = SecondOfTwo(row, "novice"),
            Renew = SecondOfTwo(row, "renew"),
            Link = row.TextOrNull("link"),
        };
        // A cell "3:50&4:20" gives the pairs (3, 50) and (4, 20), in that order and with repeated
        // ids kept. A piece needs exactly one colon and a number on both sides, or it is logged
        // and skipped.
        foreach (var entry in row.List("additions", '&'))
            if (entry.Split(':') is [var first, var second] && TableCell.TryUInt(first, out var id) && TableCell.TryUInt(second, out var value))
                privilege.Additions.Add(new(id, value));
            else
                Log.Error($"{loginName} Additions Error At Row : {row.Line - 1}");
        // Being a set, Matchs holds a repeated type once.
        foreach (var entry in row.List("matchs", '&'))
            if (TableCell.TryUInt(entry, out var type))
                privilege.Matchs.Add((MatchType)type);
            else
                Log.Error($"{loginName} Matchs Error At Row : {row.Line - 1}");
        Replace(platformLoginDatas, privilege.ID, privilege, loginName);
    }

    /// <summary>
    /// Takes a cell of exactly two parts: "7&amp;30" gives 30, while "30" or "7&amp;30&amp;1" gives
    /// 0 without a log entry here.
    /// </summary>
    static uint SecondOfTwo(TableRow row, string title) => row.List(title, '&') is [_, var second] ? row.ToUInt(second) : 0;

    void ReadLink(TableRow row) => Replace(platformLinkDatas, row.UInt("id"), new() { ID = row.UInt("id"), Link = row.TextOrNull("link")?.Trim() }, linkName);

    static void Replace<T>(OrderedDictionary<uint, T> rows, uint id, T row, string file)
    {
        if (rows.ContainsKey(id))
            Log.Error($"{file} Had Contain Key : {id}");
        // The indexer, unlike Add, doesn't throw on a known id; the new row takes the old one's
        // position.
        rows[id] = row;
    }

    public PlatformPrivilegeData? GetPlatformPrivilegeDataByID(uint id) => platformLoginDatas.Find(id, "PlatformPrivilegeData Not Exist : {0}");

    public PlatformLinkData? GetPlatformLinkDataByID(uint id) => platformLinkDatas.Find(id, "PlatfromLink Not Exist : {0}");
}
