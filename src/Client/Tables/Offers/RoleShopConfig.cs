/*
 * Reads RoleShop into one dictionary, keyed by role id and kept in the order of the rows. The
 * reader is the lambda passed to RegisterTable; it copies most cells as they are and splits
 * recruit_output into an id and a value. The getters serve single roles, the recruit numbers or a
 * list of all rows.
 */
namespace Courtlark.Client;

/// <summary>A row of RoleShop: a role on offer, its times and its prices.</summary>
public sealed class RoleShopData
{
    public uint role_id;

    /// <summary>Seconds since 1970, like the next two.</summary>
    public long start_time;
    public long discount_start;
    public long discount_end;
    public string? discount_price;
    public string? recruit_consume;
    public string? recruit_output;
    public uint create_deadline;
    public string? discount_price2;
    /// <summary>
    /// This and the next field are parsed from recruit_output, and stay 0 unless it has exactly two
    /// parts.
    /// </summary>
    public uint recruit_output_id;
    public uint recruit_output_value;
    public List<uint> corps_ranking_unlock = [];
    public string? price_show;
    public string? get_path;
}

/// <summary>The roles on offer, with their release times and prices.</summary>
public sealed class RoleShopConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, RoleShopData> configs = [];

    public RoleShopConfig() => RegisterTable("RoleShop", row =>
    {
        var role = new RoleShopData
        {
            role_id = row.UInt("ID"),
            start_time = row.Time("start_time"),
            discount_start = row.Time("discount_start"),
            discount_end = row.Time("discount_end"),
            discount_price = row.TextOrNull("discount_price"),
            recruit_consume = row.TextOrNull("recruit_consume"),
            recruit_output = row.TextOrNull("recruit_output"),
            create_deadline = row.UInt("create_deadline"),
            discount_price2 = row.TextOrNull("discount_price2"),
            price_show = row.TextOrNull("price_show"),
            get_path = row.TextOrNull("get_path"),
        };
        // "12:5" sets the id to 12 and the value to 5. A missing cell or another number of parts
        // is passed over, and the raw text stays in recruit_output either way.
        if (role.recruit_output?.Split(':') is [var id, var value])
        {
            role.recruit_output_id = row.ToUInt(id);
            role.recruit_output_value = row.ToUInt(value);
        }
        // A cell that IsValidID turns down leaves the list empty, not null.
        if (Utils.IsValidID(row.Text("corps_ranking_unlock")))
            role.corps_ranking_unlock = row.UInts("corps_ranking_unlock", ',', parsedOnly: true);
        // Add throws on a repeated role id, so ids must be unique in the table.
        configs.Add(role.role_id, role);
    });

    public RoleShopData? GetConfig(uint id) => configs.GetValueOrDefault(id);

    /// <summary>
    /// 0 stands both for an unknown role, which is logged, and for a role without a recruit pair.
    /// </summary>
    public uint GetRecruitIdByID(uint id) => configs.FindOrLog(id, "不存在ID：{0}对应的角色, from 配置文件[RoleShop]")?.recruit_output_id ?? 0;
    public uint GetRecruitValueByID(uint id) => configs.FindOrLog(id, "不存在ID：{0}对应的角色,  from 配置文件[RoleShop]")?.recruit_output_value ?? 0;

    /// <summary>All rows, in the order of the file.</summary>
    public List<RoleShopData> GetRoleShopConfig()
    {
        CheckState();
        if (configs.Count == 0)
            Log.Error("获取到的tempList中没有元素, from 配置文件[RoleShop]");
        // A new list, so callers may sort or shorten it without touching configs; the rows in it
        // are shared.
        return [.. configs.Values];
    }
}
