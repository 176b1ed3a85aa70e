namespace Courtlark.Client;

/// <summary>A row of FreeLimitTime: a free offer, and the leagues and scores in which it holds.</summary>
public sealed class FreeLimitTimeData
{
    public uint id;
    public List<uint> leagueTypes = [];
    public uint minLimit;
    public uint maxLimit;
}

/// <summary>The leagues and the range of scores in which a free limited-time offer holds.</summary>
public sealed class FreeLimitTimeConfig : ConfigBase
{
    public OrderedDictionary<uint, FreeLimitTimeData> cfgDict = [];

    public FreeLimitTimeConfig() => RegisterTable("FreeLimitTime", Read, TableOptions.LineFeeds | TableOptions.MayBeEmpty);

    void Read(TableRow row)
    {
        var offer = new FreeLimitTimeData { id = row.UInt("id"), leagueTypes = row.UInts("league_types", '&') };
        if (row.UInts("scores", '&') is [var least, var most])
            (offer.minLimit, offer.maxLimit) = (least, most);
        cfgDict[offer.id] = offer;
    }

    public FreeLimitTimeData? GetCfg(uint id) => Checked(cfgDict).Find(id);
}
