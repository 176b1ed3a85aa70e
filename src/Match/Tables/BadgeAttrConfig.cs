namespace Courtlark.Match;

/// <summary>A row of BadgeAttr: what one badge adds to a role.</summary>
public sealed class BadgeAttrBaseConfig
{
    public uint id;
    /// <summary>By attribute id.</summary>
    public OrderedDictionary<uint, uint> addAttr = [];
    public KeyValuePair<uint, uint> specAttr;
    public uint level;
    public uint groupId;
}

/// <summary>What badges add to a role, and what a type of badge grants at each level.</summary>
public sealed class BadgeAttrConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, BadgeAttrBaseConfig> allConfig = [];
    /// <summary>Type, level, attribute id.</summary>
    public readonly OrderedDictionary<uint, OrderedDictionary<uint, OrderedDictionary<uint, uint>>> levelConfig = [];
    /// <summary>Group, level; gives the badge.</summary>
    public readonly OrderedDictionary<uint, OrderedDictionary<uint, uint>> groupConfig = [];

    public BadgeAttrConfig()
    {
        RegisterTable("BadgeAttr", ReadBadge);
        RegisterTable("BadgeLevel", ReadLevels);
    }

    public BadgeAttrBaseConfig? GetBaseConfig(uint badge_id)
    {
        CheckState();
        return allConfig.Find(badge_id, "没有找到id: {0}对应的数据, from 配置文件[BadgeAttr]");
    }

    public OrderedDictionary<uint, OrderedDictionary<uint, uint>>? GetDadgeLevelInfoByType(uint type) => levelConfig.Find(type);

    void ReadBadge(TableRow row)
    {
        var badge = new BadgeAttrBaseConfig
        {
            id = row.UInt("id"),
            level = row.UInt("level"),
            groupId = row.Strict.UInt("groupid"),
        };
        if (row.Text("addn_attr") is not "" and var attrs)
            badge.addAttr = TableCells.UIntMap(attrs);
        if (row.Text("spec_attr") is not "" and var special)
            badge.specAttr = TableCells.UIntPair(special);
        allConfig.Add(badge.id, badge);
        // The XML form has no groups.
        if (row.IsXml)
            return;
        if (!groupConfig.TryGetValue(badge.groupId, out var levels))
            groupConfig[badge.groupId] = levels = [];
        if (!levels.TryAdd(badge.level, badge.id))
            Debug.LogErrorFormat("this level is already exit badgeId:{0}", badge.id);
    }

    /// <summary>The column lv_3 holds what level 3 grants.</summary>
    void ReadLevels(TableRow row)
    {
        var levels = new OrderedDictionary<uint, OrderedDictionary<uint, uint>>();
        foreach (var (title, text) in row.Cells)
            if (title.Contains("lv_") && Utils.IsValidID(text))
                levels.Add(uint.Parse(title.Split('_')[1]), TableCells.UIntMap(text));
        levelConfig.Add(row.Strict.UInt("type"), levels);
    }
}
