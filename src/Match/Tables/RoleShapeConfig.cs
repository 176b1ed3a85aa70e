namespace Courtlark.Match;

/// <summary>A row of RoleShape: the height and body parts of a role.</summary>
public sealed class RoleShape
{
    public uint roleShapeId;
    /// <summary>In centimetres.</summary>
    public uint height;
    public uint body_id;
    public uint hair_id;
    public uint upper_id;
    public uint lower_id;
    public uint shoes_id;
    public uint back_id;
    public uint lhand_id;
    public uint rhand_id;
    public uint face_id;
}

/// <summary>How the roles look without an outfit.</summary>
public sealed class RoleShapeConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, RoleShape> configs = [];

    public RoleShapeConfig() => RegisterTable("RoleShape", row =>
    {
        var shape = new RoleShape
        {
            roleShapeId = row.UInt("role_shape_id"),
            height = row.UInt("height"),
            body_id = row.UInt("body_id"),
            hair_id = row.UInt("hair_id"),
            upper_id = row.UInt("upper_id"),
            lower_id = row.UInt("lower_id"),
            shoes_id = row.UInt("shoes_id"),
            back_id = row.UInt("back_id"),
        };
        configs.TryAdd(shape.roleShapeId, shape);
    }, TableOptions.MayBeEmpty);

    public RoleShape? GetConfig(uint shape_id)
    {
        CheckState();
        if (configs.TryGetValue(shape_id, out var shape))
            return shape;
        Debug.LogErrorFormat("【配置问题】{0} role_shape_id={1} 没有找到", "RoleShape", shape_id);
        return null;
    }
}
