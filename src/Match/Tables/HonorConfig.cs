namespace Courtlark.Match;

/// <summary>A row of RoleHonor: the honours that a role can earn.</summary>
public sealed class RoleHonor
{
    public uint id;
    public string? slot;
}

/// <summary>A row of RoleHonorDataType: an honour that grows with the successes of some skills. The match counts them.</summary>
public sealed class RoleHonorDateType
{
    /// <summary>The key; match statistics look it up by talent id.</summary>
    public uint roleId;
    public uint type;
    public List<uint> releated_data = [];
    public string? name;
    public string? icon;
    public uint related_id;
    public string? get_des;
}

/// <summary>The honours of the roles, for which the match counts successes.</summary>
public sealed class HonorConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, RoleHonor> roleHoner = [];
    public readonly OrderedDictionary<uint, RoleHonorDateType> roleHonorDate = [];

    public HonorConfig()
    {
        RegisterTable("RoleHonor", row => roleHoner[row.UInt("id")] = new()
        {
            id = row.UInt("id"),
            slot = row.TextOrNull("slots"),
        }, TableOptions.MayBeEmpty);
        RegisterTable("RoleHonorDataType", row => roleHonorDate[row.UInt("id")] = new()
        {
            roleId = row.UInt("id"),
            type = row.UInt("type"),
            releated_data = row.Text("releated_data") == "" ? [] : row.UInts("releated_data", ','),
            name = row.TextOrNull("name"),
            icon = row.TextOrNull("icon"),
            related_id = row.UInt("related_id"),
            get_des = row.TextOrNull("get_des"),
        }, TableOptions.MayBeEmpty);
    }

    public RoleHonor? GetRoleHonorById(uint id) => roleHoner.Find(id);

    public RoleHonorDateType? GetRoleHonorDateTypeById(uint id) => roleHonorDate.Find(id);
}
