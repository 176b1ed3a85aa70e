namespace Courtlark.Client;

/// <summary>A role that the account owns.</summary>
public sealed class Role(RoleInfo roleInfo)
{
    public RoleInfo RoleInfo = roleInfo;

    public uint ID => RoleInfo.id;
}
