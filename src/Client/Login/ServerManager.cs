namespace Courtlark.Client;

/// <summary>A server that the player can choose.</summary>
public sealed class AreaInfo
{
    public uint AreaID;
    public string Name = "";
}

/// <summary>The servers, and the level that the account has on each.</summary>
public sealed class ServerManager : Singleton<ServerManager>
{
    public readonly Dictionary<uint, uint> RoleStates = [];

    /// <summary>None as long as the player has not signed in on a server.</summary>
    public AreaInfo? CurrentChooseArea { get; set; }

    public void UpdateRoleLevelState()
    {
        if (CurrentChooseArea is { } area)
            RoleStates[area.AreaID] = MainPlayer.Instance.Level;
    }
}
