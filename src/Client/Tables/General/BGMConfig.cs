namespace Courtlark.Client;

/// <summary>A row of UIBgm: a track by its name.</summary>
public sealed class BGMData
{
    public uint id;
    public string name = "";
    public string? path;

    public uint Id => id;
    public string Name => name;
    public string? Path => path;

    public override string ToString() => $"Id: {id}, Name: {name}, Path: {path}";
}

/// <summary>The background music of the hall's screens, by name.</summary>
public sealed class BGMConfig : ConfigBase
{
    public OrderedDictionary<string, BGMData> m_bgmDict = [];

    public BGMConfig() => RegisterTable("UIBgm", Read, TableOptions.NoSurplusCells);

    void Read(TableRow row) => m_bgmDict[row.Text("name")] = new() { id = row.UInt("id"), name = row.Text("name"), path = row.TextOrNull("path") };
}
