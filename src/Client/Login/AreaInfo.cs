namespace Courtlark.Client;

/// <summary>A zone that the player can choose in the server list.</summary>
public sealed class AreaInfo
{
    public uint AreaID;
    public string Name = "";
    public bool IsOpen;
    public uint RechargeID;
    public bool IsDefaultArea;
    public bool Recommend;
    public ServerState State;

    /// <summary>The account's role in this zone.</summary>
    public ZoneRoleList? ListRoleInfo;
}
