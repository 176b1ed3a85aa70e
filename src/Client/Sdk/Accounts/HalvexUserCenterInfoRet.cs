namespace HalvexSDK;

public sealed class HalvexUserCenterInfoRet : HalvexRet<UserCenterData>;

public sealed class UserCenterData
{
    public UserCenterBasicData basic = new();
    public List<UserCenterBindData> bind = [];
    public UserCenterAccountData account = new();
    public UserCenterPhoneData phone = new();
}

public sealed class UserCenterBasicData
{
    public int id, os_platform, status;
    public string username = "", app_code = "", device_id = "", ip = "", create_at = "", update_at = "";
}

public sealed class UserCenterBindData
{
    public int id, uid, status;

    /// <summary>A <see cref="LoginType"/>.</summary>
    public int type;
    public string bind_account = "", create_at = "", update_at = "", bind_nickname = "";
}

public sealed class UserCenterAccountData
{
    public int status;
    public string username = "";
}

public sealed class UserCenterPhoneData
{
    public int status;
    public string phone = "";
}
