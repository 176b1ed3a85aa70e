namespace Courtlark.Client;

/// <summary>A row of Jump: a link by its number.</summary>
public sealed class JumpItem
{
    public uint jumpID;
    public uint jumpType;
    public string? jumpInfo;
}

/// <summary>Where the links of offers and tasks lead.</summary>
public sealed class JumpConfig : ConfigBase
{
    public OrderedDictionary<uint, JumpItem> jumpConfigs = [];

    public JumpConfig() => RegisterTable("Jump", Read, TableOptions.MayBeEmpty);

    void Read(TableRow row) => jumpConfigs.TryAdd(row.UInt("ID"), new()
    {
        jumpID = row.UInt("ID"),
        jumpType = row.UInt("type"),
        jumpInfo = row.TextOrNull("jump_to"),
    });

    public JumpItem? GetJumpItemConfigByID(uint id) => jumpConfigs.Find(id);
}
