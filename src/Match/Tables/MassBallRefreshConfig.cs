namespace Courtlark.Match;

/// <summary>A row of MassBallRefresh: a drop of balls onto the court.</summary>
public struct MassBallRefreshInfo
{
    /// <summary>Seconds to wait before it.</summary>
    public Number interval;

    public uint special;
    public uint normal;
}

/// <summary>The drops of the mass-ball mode in their order.</summary>
public sealed class MassBallRefreshConfig : ConfigBase
{
    readonly List<MassBallRefreshInfo> refresh_infos = [];

    public MassBallRefreshConfig() => RegisterTable("MassBallRefresh", row => refresh_infos.Add(new()
    {
        interval = row.Number("interval"),
        special = row.UInt("special_num"),
        normal = row.UInt("normal_num"),
    }), TableOptions.LineFeeds | TableOptions.MayBeEmpty);

    public MassBallRefreshInfo GetRefreshInfo(int index) => refresh_infos[index];

    public int GetRefreshInfoCount() => refresh_infos.Count;
}
