namespace Courtlark.Match;

/// <summary>The clips that players of a position, or a certain role, play in place of the usual ones.</summary>
public sealed class SpecialActionConfig : ConfigBase
{
    readonly Dictionary<PositionType, Dictionary<string, string>> positionAction = [];
    readonly Dictionary<uint, Dictionary<string, string>> roleAction = [];

    public SpecialActionConfig()
    {
        RegisterTable("PositionAction", row =>
        {
            if (TableCell.TryInt(row.Text("position"), out var position))
                Add(positionAction, (PositionType)position, row);
        });
        RegisterTable("RoleAction", row =>
        {
            if (TableCell.TryUInt(row.Text("role_id"), out var role))
                Add(roleAction, role, row);
        });
    }

    static void Add<TKey>(Dictionary<TKey, Dictionary<string, string>> actions, TKey key, TableRow row) where TKey : notnull
    {
        if (!actions.TryGetValue(key, out var clips))
            actions.Add(key, clips = []);
        clips[row.Text("original_action")] = row.Text("special_action");
    }

    public Dictionary<string, string>? GetPositionActions(PositionType position)
    {
        CheckState();
        if (positionAction.TryGetValue(position, out var clips))
            return clips;
        Debug.LogErrorFormat("【配置问题】没有找到position : {0}对应数据, 配置文件[PositionAction]", position);
        return null;
    }

    public Dictionary<string, string>? GetRoleActions(uint roleID)
    {
        CheckState();
        return roleAction.GetValueOrDefault(roleID);
    }
}
