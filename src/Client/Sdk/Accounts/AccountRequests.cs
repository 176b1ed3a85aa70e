namespace HalvexSDK;

public sealed class LoginParam : HalvexBaseParam
{
    /// <summary>Number and SMS code, name and password, or Apple's user id twice; both empty for a guest.</summary>
    public string? bindAccount, verifyCode;
    public string? nickname;
    public int type;
}

public sealed class RequestVerifyCodeParam : HalvexBaseParam
{
    public string? account;

    /// <summary>1 proves the bound number before it is replaced; 0 serves everything else.</summary>
    public int useType;
}

public sealed class AccountRegisterParam : HalvexBaseParam
{
    public string? username, password, confirmed;
}

public sealed class AccountForgotParam : HalvexBaseParam
{
    public string? bindAccount, password, confirmed, verifyCode;
}

/// <summary>A request in the name of the stored account.</summary>
public class LoginBasicParam : HalvexBaseParam
{
    public string uid = StoredAccount.Uid, token = StoredAccount.Token;
}

public sealed class TokenLoginParam : LoginBasicParam
{
    public int type;
}

public sealed class HalvexUserBindParam : LoginBasicParam
{
    public int type = (int)LoginType.PhoneNum, bindActionType;
    public string? account, code, nickname, fbVersion;
}

public sealed class HalvexUserRebindParam : LoginBasicParam
{
    public int type = (int)LoginType.PhoneNum;
    public string? old_account, old_code, new_account, new_code;
}

public sealed class SetAccountAndPasswordParam : LoginBasicParam
{
    public string? username, password, confirmed, verifyCode;
}

public sealed class UpdatePasswordParam : LoginBasicParam
{
    public string? oldPwd, newPwd, confirmed, verifyCode;
}
