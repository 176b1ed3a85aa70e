namespace Courtlark.Match;

/// <summary>A row of RoleHall: what a role adds to others when it stands in the role hall.</summary>
public sealed class RoleHall
{
    public uint id;
    /// <summary>For each grade from 0 on, joined by ";", a list "attribute:value&amp;attribute:value".</summary>
    public string? add_attr;
    public uint add_times;
    /// <summary>Talent ids, joined by ";".</summary>
    public string? add_talent;

    /// <summary>Attribute id to value at a grade.</summary>
    internal OrderedDictionary<uint, uint> GetAttrs(uint grade)
    {
        var attrs = new OrderedDictionary<uint, uint>();
        var grades = (add_attr ?? "").Split(';');
        if (grade >= grades.Length)
        {
            Debug.LogErrorFormat("[RoleHall] id:{0} add_attr has no grade {1}", id, grade);
            return attrs;
        }
        foreach (var item in grades[grade].Split('&'))
            if (item.Split(':') is [var attr, var value] && uint.TryParse(attr, out var attrId) && uint.TryParse(value, out var added))
                attrs[attrId] = added;
            else
                Debug.LogErrorFormat("[RoleHall] id:{0} add_attr, grade {1}: \"{2}\" is no attribute and value", id, grade, item);
        return attrs;
    }

    /// <summary>The talent at a place from 0 on, 0 for none.</summary>
    internal uint GetTalent(int place)
    {
        if (string.IsNullOrEmpty(add_talent))
            return 0;
        if (TableCell.TryUInt(add_talent.Split(';').ElementAtOrDefault(place) ?? "", out var talent))
            return talent;
        Debug.LogErrorFormat("[RoleHall] id:{0} add_talent has no talent {1}", id, place);
        return 0;
    }
}

/// <summary>A row of RoleHallConsume: what a step in the role hall costs.</summary>
public sealed class RoleHallConsume
{
    public uint id;
    public uint value;
}

/// <summary>The role hall: what the roles in it add to a role on the court, and what its steps cost.</summary>
public sealed class CareerThoryConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, RoleHall> roleHallConfig = [];
    public readonly OrderedDictionary<uint, RoleHallConsume> roleHallConsumeConfig = [];

    public CareerThoryConfig()
    {
        RegisterTable("RoleHall", row => roleHallConfig.TryAdd(row.UInt("id"), new()
        {
            id = row.UInt("id"),
            add_attr = row.NonEmptyText("add_attr"),
            add_times = row.UInt("add_times"),
            add_talent = row.NonEmptyText("add_talent"),
        }), TableOptions.MayBeEmpty);
        RegisterTable("RoleHallConsume", row => roleHallConsumeConfig.TryAdd(row.UInt("id"), new()
        {
            id = row.UInt("id"),
            value = row.UInt("value"),
        }), TableOptions.MayBeEmpty);
    }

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
