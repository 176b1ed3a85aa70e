namespace Courtlark.Client;

/// <summary>A row of RoleExchange: a role that can be had in exchange, and what is given for it.</summary>
public sealed class RoleExchangeData
{
    public uint Role_id;
    public uint Intimacy;

    /// <summary>Goods and how many.</summary>
    public List<KeyValueData> Deliver = [];
}

/// <summary>The intimacy and the goods for which a role can be had in exchange.</summary>
public sealed class RoleExchangeConfig : ConfigBase
{
    public readonly Dictionary<uint, RoleExchangeData> roleExchangeDatas = [];
    public readonly List<uint> roleIdList = [];

    public RoleExchangeConfig() => RegisterTable("RoleExchange", row => Read(row.Strict), TableOptions.StoredAfterEveryCell | TableOptions.MayBeEmpty);

    public RoleExchangeData? GetRoleExchangeData(uint role_id) => roleExchangeDatas.GetValueOrDefault(role_id);
    public List<uint> GetAllRoleListDate() => roleIdList;

    void Read(TableRow row)
    {
        KeyValueData Pair(string piece) => piece.Split(':') is [var id, var count] ? new() { id = row.ToUInt(id), value = row.ToUInt(count) } : new();

        var exchange = new RoleExchangeData
        {
            Role_id = row.UInt("role_id"),
            Intimacy = row.UInt("intimacy"),
            Deliver = [.. row.List("deliver", '&').Select(Pair)],
        };
        foreach (var key in row.Keys("role_id"))
            if (roleExchangeDatas.TryAdd(key, exchange))
                roleIdList.Add(key);
    }
}
