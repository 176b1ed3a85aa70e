namespace Courtlark.Client;

/// <summary>A row of PracticePve: a game and what it pays.</summary>
public sealed class PracticePveData
{
    public uint ID;
    public uint gamemode;
    public uint awardpack;
}

/// <summary>Practice games against a team of the computer.</summary>
public sealed class PracticePveConfig : ConfigBase
{
    public OrderedDictionary<uint, PracticePveData> configs = [];

    public int Count => configs.Count;

    public PracticePveConfig() => RegisterTable("PracticePve", row => configs[row.UInt("id")] = new()
    {
        ID = row.UInt("id"),
        gamemode = row.UInt("gamemode"),
        awardpack = row.UInt("awardpack"),
    }, TableOptions.NoSurplusCells);

    public PracticePveData? GetConfig(uint ID) => configs.GetValueOrDefault(ID);

    public IEnumerator<KeyValuePair<uint, PracticePveData>> GetEnumerator() => configs.GetEnumerator();
}
