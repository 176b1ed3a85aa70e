namespace Courtlark.Client;

/// <summary>The client's texts by name.</summary>
public sealed class ConstStringConfig : ConfigBase
{
    public readonly Dictionary<string, string> constStringConfig = [];

    public ConstStringConfig() => RegisterTable("ConstString",
        row => constStringConfig.TryAdd(row.Text("name", null) ?? throw new FormatException("the name is missing"), row.Text("info")),
        TableOptions.RowsFromThirdLine | TableOptions.MayBeEmpty);

    public string GetInfoByName(string name) => constStringConfig.GetValueOrDefault(name, name);

    public bool ContainsString(string name) => constStringConfig.ContainsKey(name);
}
