namespace Courtlark.Client;

/// <summary>The roles that the account got and has not looked at yet, as this device remembers them; and when to suggest the strategy help.</summary>
public sealed class NewRoleManager : Singleton<NewRoleManager>
{
    readonly HashSet<uint> newRoleIds = [];
    string NEW_ROLE_DATA_KEY = "";

    /// <summary>Defeats in a row.</summary>
    int loseTime;

    public NewRoleManager() => InitNewRoleData();

    static string KeyOfAccount => $"{MainPlayer.Instance.AccountID}_NEW_ROLE_DATA_KEY";

    public void InitNewRoleData()
    {
        NEW_ROLE_DATA_KEY = KeyOfAccount;
        loseTime = 0;
        newRoleIds.Clear();
        foreach (var part in Prefs.Get(NEW_ROLE_DATA_KEY, "").Split(','))
            if (uint.TryParse(part, out var id))
                newRoleIds.Add(id);
    }

    public void AddNewRoleData(uint roleId)
    {
        FollowAccount();
        if (newRoleIds.Add(roleId))
            SaveNewRoleData();
    }

    public bool RemoveRoleData(uint roleId)
    {
        if (!CheckRoleData(roleId))
            return false;
        newRoleIds.Remove(roleId);
        SaveNewRoleData();
        return true;
    }

    public bool CheckRoleData(uint roleId)
    {
        FollowAccount();
        return newRoleIds.Contains(roleId);
    }

    public void SaveNewRoleData()
    {
        if (newRoleIds.Count == 0)
        {
            Prefs.Delete(NEW_ROLE_DATA_KEY);
            return;
        }
        Prefs.Set(NEW_ROLE_DATA_KEY, string.Concat(newRoleIds.Select(id => $"{id},")));
        Prefs.Save();
    }

    /// <summary>Once after each match: true when a beginner has lost several in a row.</summary>
    public bool CheckShowStrategyEffect(bool win)
    {
        if (GameSystem.Instance.mClient?.mCurMatch is not { } match
            || (LeagueType)match.leagueType is not (LeagueType.LT_QUALIFYING or LeagueType.LT_REGULAR or LeagueType.LT_CLONEFIGHT))
            return false;
        FollowAccount();
        loseTime = win ? 0 : loseTime + 1;
        var common = GameSystem.Instance.CommonConfig;
        return !win && loseTime >= common.GetUInt("StrategyLoseTrigger") && MainPlayer.Instance.Level < common.GetUInt("StrategyLevelTrigger");
    }

    void FollowAccount()
    {
        if (NEW_ROLE_DATA_KEY != KeyOfAccount)
            InitNewRoleData();
    }
}
