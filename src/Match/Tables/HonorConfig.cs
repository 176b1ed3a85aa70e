namespace Courtlark.Match;

public sealed class RoleHonor
{
    public uint id;
    public string? slot;
}

/// <summary>An honour that grows with the successes of some skills.</summary>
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

public sealed class HonorConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, RoleHonor> roleHoner = [];
    public readonly OrderedDictionary<uint, RoleHonorDateType> roleHonorDate = [];

    public RoleHonor? GetRoleHonorById(uint id) => roleHoner.Find(id);

    public RoleHonorDateType? GetRoleHonorDateTypeById(uint id) => roleHonorDate.Find(id);
}
