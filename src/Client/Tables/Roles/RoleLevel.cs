namespace Courtlark.Client;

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
