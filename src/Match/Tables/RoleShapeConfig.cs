namespace Courtlark.Match;

/// <summary>Height and body parts of a role.</summary>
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

public sealed class RoleShapeConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, RoleShape> configs = [];

    public RoleShape? GetConfig(uint shape_id)
    {
        CheckState();
        if (configs.TryGetValue(shape_id, out var shape))
            return shape;
        Debug.LogErrorFormat("【配置问题】{0} role_shape_id={1} 没有找到", "RoleShape", shape_id);
        return null;
    }
}
