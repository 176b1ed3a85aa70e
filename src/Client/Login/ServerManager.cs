namespace Courtlark.Client;

/// <summary>The server list, the area that the player has chosen, and the account's level in each zone.</summary>
public sealed class ServerManager : Singleton<ServerManager>
{
    const string ROLE_STATES_KEY = "RoleStates";

    /// <summary>Level by zone, saved: the login server answers too late for the list.</summary>
    public readonly Dictionary<uint, uint> RoleStates = [];

    List<BigAreaInfo> m_AllBigAreaInfoList = [];
    BigAreaInfo? m_CurrentBigAreaInfo;

    public List<ZoneRoleList> SeverListRole { get; private set; } = [];

    /// <summary>The area that was chosen when the server list came; 0: none.</summary>
    public uint LastLoginAreaId { get; set; }
    public AreaInfo? CurrentChooseArea { get; set; }
    public BigAreaInfo? CurrentBigAreaInfo => m_CurrentBigAreaInfo ??= m_AllBigAreaInfoList.FirstOrDefault();

    public void SetAllBigAreaInfoList(List<BigAreaInfo>? list) => m_AllBigAreaInfoList = list ?? m_AllBigAreaInfoList;

    public void ClearCurrentBigArea()
    {
        m_AllBigAreaInfoList.Clear();
        LastLoginAreaId = 0;
        m_CurrentBigAreaInfo = null;
        Flush();
    }

    /// <summary>Lets the login screen show the chosen area.</summary>
    public void Flush() => UILogin.Instance?.UpdateServerInfo(CurrentChooseArea);

    public AreaInfo? GetAreaInfoByAreaId(uint id) => CurrentBigAreaInfo?.AreaInfoList.Find(area => area.AreaID == id);

    public string GetAreaNameByID(uint id) => m_AllBigAreaInfoList.Where(big => big.BigAreaID == CurrentBigAreaInfo!.BigAreaID)
        .SelectMany(big => big.AreaInfoList).FirstOrDefault(area => area.AreaID == id)?.Name ?? "None";

    public ZoneRoleList? GetServerListRoleByAreaId(uint id) => SeverListRole.Find(role => role.zone_id == id);

    public uint GetRoleState(uint zone) => RoleStates.GetValueOrDefault(zone);

    public void SetServerListRole(List<ZoneRoleList>? roles)
    {
        SeverListRole = roles ?? [];
        if (SeverListRole.Count > 0)
        {
            RoleStates.Clear();
            foreach (var area in m_AllBigAreaInfoList.SelectMany(big => big.AreaInfoList))
            {
                if ((area.ListRoleInfo = GetServerListRoleByAreaId(area.AreaID)) is { } role)
                    RoleStates[area.AreaID] = role.level;
                if (area.AreaID == LastLoginAreaId)
                    CurrentChooseArea = area;
            }
            SaveRoleState(LoginManager.Instance.open_id);
        }
        Flush();
    }

    public void UpdateRoleLevelState()
    {
        if (CurrentChooseArea is not { } area)
            return;
        RoleStates[area.AreaID] = MainPlayer.Instance.Level;
        SaveRoleState(LoginManager.Instance.open_id);
    }

    public void LoadRoleStates(string openId)
    {
        CustomPlayerPrefs.Reset();
        RoleStates.Clear();
        foreach (var entry in CustomPlayerPrefs.GetString(openId, ROLE_STATES_KEY, "").Split('|'))
            if (entry.Split(':') is [var first, var second] && uint.TryParse(first, out var zone) && uint.TryParse(second, out var level))
            {
                RoleStates[zone] = level;
                Log.Info($"LoadRoleState:{zone},{level}");
            }
    }

    public void SaveRoleState(string openId)
    {
        CustomPlayerPrefs.Reset();
        var text = string.Join('|', RoleStates.Select(state => $"{state.Key}:{state.Value}"));
        Log.Info($"SaveRoleState for player:{openId}:{text}");
        CustomPlayerPrefs.SetString(openId, ROLE_STATES_KEY, text);
        CustomPlayerPrefs.Save(openId);
    }
}
