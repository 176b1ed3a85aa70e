namespace Courtlark.Client;

/// <summary>A row of RegionConfig: a server area and its name.</summary>
public sealed class RegionInfo
{
    public uint id;
    public string? name;
}

/// <summary>The names of the server areas.</summary>
public sealed class RegionConfig : ConfigBase
{
    public OrderedDictionary<uint, RegionInfo> DataDic = [];

    public RegionConfig() => RegisterTable("RegionConfig", ParseFileTxt, TableOptions.LineFeeds | TableOptions.MayBeEmpty);

    public string? GetNameById(uint id)
    {
        if (DataDic.TryGetValue(id, out var region))
            return region.name;
        Log.Info($"{id} 没有大区名字，检查配置");
        return "";
    }

    /// <inheritdoc cref="TableCell.Time"/>
    public long parseTime(string stime) => TableCell.Time(stime);

    void ParseFileTxt(TableRow row) => DataDic.Add(row.UInt("id"), new() { id = row.UInt("id"), name = row.TextOrNull("name") });
}
