namespace Courtlark.Client;

/// <summary>A row of CorpsChampionBox: how many wins and how many matches earn the clubs' championship box, and the award ids of each.</summary>
public sealed class ChampionshipsMsg
{
    public uint winAwardCount;
    public List<uint>? winAward;
    public uint raceAwardCount;
    public List<uint>? raceAward;
}

/// <summary>The box of the club championship. The last row counts.</summary>
public sealed class ChampionshipsMsgConfig : ConfigBase
{
    public ChampionshipsMsg? chamMsg { get; set; }

    public ChampionshipsMsgConfig() => RegisterTable("CorpsChampionBox", row =>
    {
        var box = new ChampionshipsMsg();
        (box.winAwardCount, box.winAward) = ReadAward(row, "win_award");
        (box.raceAwardCount, box.raceAward) = ReadAward(row, "race_award");
        chamMsg = box;
    }, TableOptions.NoSurplusCells | TableOptions.MayBeEmpty);

    /// <summary>"count,id:id"</summary>
    static (uint Count, List<uint>? Ids) ReadAward(TableRow row, string title) => row.List(title, ',') is [var count, var ids]
        ? (row.ToUInt(count), row.ToUInts(ids, ':'))
        : (0, null);
}
