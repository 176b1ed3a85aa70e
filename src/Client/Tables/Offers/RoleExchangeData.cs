namespace Courtlark.Client;

public sealed class RoleExchangeData
{
    public uint Role_id;
    public uint Intimacy;

    /// <summary>Goods and how many.</summary>
    public List<KeyValueData> Deliver = [];
}
