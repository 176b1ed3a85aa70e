namespace Courtlark.Match;

/// <summary>A row of RoleImprove: what a role becomes at a level above 1. Position, gender, body and recruiting stay those of its base row.</summary>
public sealed class RoleImprove : RoleBaseData
{
    public string? need;
    public string? need_icon;
    public uint level;
}

/// <summary>The levels of the playable roles.</summary>
public sealed class RoleImproveConfig : ConfigBase
{
    const string NO_ROLE = "不存在ID：{0}对应的角色, from 配置文件[RoleBase]";

    /// <summary>By role id, then level.</summary>
    public readonly OrderedDictionary<uint, OrderedDictionary<uint, RoleImprove>> roleBaseDatas = [];

    public RoleImproveConfig() => RegisterTable("RoleImprove", row =>
    {
        var role = new RoleImprove
        {
            id = row.Int("id"),
            level = row.UInt("level"),
            need = row.TextOrNull("needs"),
            need_icon = row.TextOrNull("need_icon"),
        };
        role.ReadShared(row);
        roleBaseDatas.AddToMap((uint)role.id, role.level, role);
    }, TableOptions.MayBeEmpty);

    public RoleImprove? GetRoleImproveInfoByID(uint role_id, uint level) => roleBaseDatas.Find(role_id)?.Find(level);

    public RoleImprove? GetConfigData(uint role_id, uint level)
    {
        CheckState();
        return GetRoleImproveInfoByID(role_id, level) is { } role && BaseDataConfig.IsOpen(role) ? role : null;
    }

    public RoleImprove? GetConfigDataAppraisalServer(uint role_id, uint level) => GetConfigData(role_id, level);

    public uint GetAttrValue(uint role_id, uint level, uint attr_id)
    {
        CheckState();
        return BaseDataConfig.GetAttrValue(GetRoleImproveInfoByID(role_id, level), role_id, attr_id);
    }

    public Number GetTalent(uint role_id, uint level) => Find(role_id, level, NO_ROLE)?.talent_value ?? Number.one;

    public int GetIntTalent(uint role_id, uint level) => Find(role_id, level, NO_ROLE)?.talent ?? 1;

    public uint GetRecruitIdByID(uint role_id, uint level) => Find(role_id, level, NO_ROLE)?.recruit_output_id ?? 0;

    public uint GetRecruitValueByID(uint role_id, uint level)
        => Find(role_id, level, "不存在ID：{0}对应的角色,  from 配置文件[RoleBase]")?.recruit_output_value ?? 0;

    public string? GetIcon(uint role_id, uint level) => Find(role_id, level, NO_ROLE)?.icon;

    public string? GetIntro(uint role_id, uint level)
    {
        CheckState();
        return GetRoleImproveInfoByID(role_id, level)?.intro;
    }

    /// <summary>The icons of one role at all its levels.</summary>
    public List<string> GetIconList(uint role_id)
    {
        CheckState();
        var icons = LevelsOf(role_id).Where(BaseDataConfig.IsOpen).Select(role => role.icon).ToList();
        if (icons.Count == 0)
            Debug.LogError("获取到的tempList中没有元素, from 配置文件[RoleBase]");
        return icons;
    }

    public uint GetIDByIcon(string icon, uint role_id)
    {
        CheckState();
        return (uint)(LevelsOf(role_id).FirstOrDefault(role => role.icon == icon)?.id ?? 0);
    }

    IEnumerable<RoleImprove> LevelsOf(uint role_id) => roleBaseDatas.Find(role_id)?.Values ?? Enumerable.Empty<RoleImprove>();

    RoleImprove? Find(uint role_id, uint level, string missing)
    {
        CheckState();
        var role = GetRoleImproveInfoByID(role_id, level);
        if (role == null)
            Debug.LogErrorFormat(missing, role_id);
        return role;
    }
}
