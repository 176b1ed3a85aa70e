namespace Courtlark.Match;

/// <summary>What a role adds when it stands in the role hall.</summary>
public sealed class RoleHall
{
    public uint id;
    /// <summary>For each grade from 0 on, joined by ";", a list "attribute:value&amp;attribute:value".</summary>
    public string add_attr = "";
    public uint add_times;
    /// <summary>Talent ids, joined by ";".</summary>
    public string add_talent = "";
}

public sealed class RoleHallConsume
{
    public uint id;
    public uint value;
}

public sealed class CareerThoryConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, RoleHall> roleHallConfig = [];
    public readonly OrderedDictionary<uint, RoleHallConsume> roleHallConsumeConfig = [];

    public RoleHall? GetRoleHallById(uint id)
    {
        if (roleHallConfig.TryGetValue(id, out var hall))
            return hall;
        Debug.LogWarningFormat("【配置问题】配置文件[CareerThory]错误或读取错误, id:{0}", id);
        return null;
    }

    public RoleHallConsume? GetRoleHallConsumeById(uint id) => roleHallConsumeConfig.Find(id);

    public OrderedDictionary<uint, RoleHallConsume> GetRoleHallConsumeConfig()
    {
        CheckState();
        return roleHallConsumeConfig;
    }
}
