namespace HalvexSDK;

public sealed class HalvexLoginRet : HalvexRet<LoginRetData>;

public sealed class LoginRetData : HalvexRetDataBase
{
    public string uid = "", token = "", account = "";

    /// <summary>1: the account was about to be deleted, and this sign-in has cancelled that.</summary>
    public int inDestroy;
    public int type, is_new;
    public InitCountryInfo country_info = new();
}

public sealed class HalvexVerifyCodeRet : HalvexRet<VerifyCodeData>;

public sealed class VerifyCodeData
{
    /// <summary>The number that the code went to.</summary>
    public string account = "";
}

public sealed class HalvexAccountRegisterRet : HalvexRet<AccountRegisterRetData>;

public sealed class AccountRegisterRetData : HalvexRetDataBase
{
    public string username = "";
    public int is_new, uid;
}

public sealed class HalvexNoticeRet : HalvexRet<HalvexNoticeData>;

public sealed class HalvexNoticeData
{
    public bool is_open;
    public string title = "", content = "";
}
