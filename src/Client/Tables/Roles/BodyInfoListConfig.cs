namespace Courtlark.Client;

/// <summary>A row of BodyInfoList: the model of a body.</summary>
public sealed class BodyInfo
{
    public uint body_id;
    /// <summary>Names the body's model. Outfits have a shape for each.</summary>
    public string type_id = "";
    public string head_id = "";
    public uint complexion;
}

/// <summary>The models of the bodies that roles have; only what draws them asks.</summary>
public sealed class BodyInfoListConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, BodyInfo> configs = [];

    public BodyInfoListConfig() => RegisterTable("BodyInfoList", row => configs[row.UInt("body_id")] = new()
    {
        body_id = row.UInt("body_id"),
        type_id = row.Text("type_id"),
        head_id = row.Text("head_id"),
        complexion = row.UInt("complexion"),
    }, TableOptions.NoSurplusCells);

    public BodyInfo? GetConfig(uint body_id)
    {
        CheckState();
        return configs.Find(body_id);
    }
}
