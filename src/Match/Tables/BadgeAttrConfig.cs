namespace Courtlark.Match;

public sealed class BadgeAttrBaseConfig
{
    public uint id;
    /// <summary>By attribute id.</summary>
    public OrderedDictionary<uint, uint> addAttr = [];
    public (uint, uint) specAttr;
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

    public BadgeAttrBaseConfig? GetBaseConfig(uint badge_id)
    {
        CheckState();
        return allConfig.Find(badge_id, "没有找到id: {0}对应的数据, from 配置文件[BadgeAttr]");
    }

    public OrderedDictionary<uint, OrderedDictionary<uint, uint>>? GetDadgeLevelInfoByType(uint type) => levelConfig.Find(type);
}
