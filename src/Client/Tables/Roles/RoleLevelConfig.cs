namespace Courtlark.Client;

/// <summary>A row of RoleLevel: a level of a role.</summary>
public sealed class RoleLevel
{
    public uint level;

    /// <summary>The experience that fills this level.</summary>
    public uint exp;

    /// <summary>Multiplies the role's attributes.</summary>
    public float factor;
    public List<uint> skill_limit = [];
    public uint role_quality_limit;
}

/// <summary>The levels of a role, as the hall shows them.</summary>
public sealed class RoleLevelConfig : ConfigBase
{
    public OrderedDictionary<uint, RoleLevel> RoleLevelDatas = [];

    public RoleLevelConfig() => RegisterTable("RoleLevel", row => RoleLevelDatas.TryAdd(row.UInt("Level"), new()
    {
        level = row.UInt("Level"),
        exp = row.UInt("Exp"),
        factor = row.Float("factor"),
        skill_limit = [.. row.Cells.Where(cell => cell.Title.Contains("passive_skill_limit")).Select(cell => row.ToUInt(cell.Text))],
    }), TableOptions.LineFeeds | TableOptions.MayBeEmpty);

    public float GetFactor(uint level) => Find(level)?.factor ?? 1;
    public uint GetMaxExp(uint level) => Find(level)?.exp ?? (uint)short.MaxValue;

    RoleLevel? Find(uint level) => Checked(RoleLevelDatas).Find(level, "【配置问题】没有找到 level ：{0}对应的RoleLevel信息, 配置文件[RoleLevel]");
}
