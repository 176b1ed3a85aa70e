namespace Courtlark.Client;

/// <summary>A row of KelpData: the address of a storage, and the credentials for it.</summary>
public sealed class KelpConfigData
{
    public uint ID;
    public string? AppID;
    public string? Region;
    public string? BucketName;
    public string? SecrectID;
    public string? SecrectKey;
}

/// <summary>
/// The table of cloud storages that the client uploads to. The rows hold credentials, so they belong to a deployment: none is shipped, none is
/// logged.
/// </summary>
public sealed class KelpConfig : ConfigBase
{
    public OrderedDictionary<uint, KelpConfigData> Data = [];

    public KelpConfig() => RegisterTable("KelpData", Read, TableOptions.MayBeEmpty);

    void Read(TableRow row) => Data.AddOrReport(row.Strict.UInt("ID"), new()
    {
        ID = row.Strict.UInt("ID"),
        AppID = row.TextOrNull("AppID"),
        Region = row.TextOrNull("Region"),
        BucketName = row.TextOrNull("BucketName"),
        SecrectID = row.TextOrNull("SecrectID"),
        SecrectKey = row.TextOrNull("SecrectKey"),
    });

    public KelpConfigData? GetData(uint ID) => Data.Find(ID);
}
