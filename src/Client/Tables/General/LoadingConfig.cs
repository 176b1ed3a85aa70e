namespace Courtlark.Client;

/// <summary>A row of Loading: backgrounds of the loading screen after sign-in, and their season.</summary>
public sealed class LoadingData
{
    public uint ID;
    /// <summary>Backgrounds as "atlas/name", joined by "&amp;".</summary>
    public string? spriteName;
    /// <summary>Seconds since 1970.</summary>
    public long startTime;
    public long endTime;
    public string? effectName;
    public string? channels;
}

/// <summary>The backgrounds of the loading screen after sign-in, and when they are in season.</summary>
public sealed class LoadingConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, LoadingData> addLoadingDic = [];

    public LoadingConfig() => RegisterTable("Loading", row => addLoadingDic[row.UInt("ID")] = new()
    {
        ID = row.UInt("ID"),
        spriteName = row.TextOrNull("sprite"),
        startTime = row.Time("start_time"),
        endTime = row.Time("end_time"),
        effectName = row.Text("effect") is not "" and var effect ? effect : null,
        channels = row.Text("channels") is not "" and var channels ? channels : null,
    }, TableOptions.MayBeEmpty);

    public OrderedDictionary<uint, LoadingData> GetLoadingConfig()
    {
        CheckState();
        return addLoadingDic;
    }

    public LoadingData GetLoadingConfigByID(uint id)
    {
        CheckState();
        return addLoadingDic[id];
    }

    public long parseTime(string stime) => TableCell.Time(stime);
}
