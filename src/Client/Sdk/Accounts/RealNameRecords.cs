namespace HalvexSDK;

/// <summary>The account service's switch for real names: players may have to prove who they are.</summary>
public enum RealNameSwitch
{
    Open,
    Close,
}

public enum RealNameStatus
{
    NotAuth,
    PassAuth,
    InAuth,
}

/// <summary>The account service's word on whether a minor may play now.</summary>
public enum RealNameLimitStatus
{
    Pass,
    NotPass,
}

public class HalvexQueryRealNameParam : LoginBasicParam
{
    public string? realNameAppId, sign;
}

public sealed class HalvexRealNameAuthParam : HalvexQueryRealNameParam
{
    public string? realName, idCard;
}

public sealed class HalvexRealNameAuthRet : HalvexRet<RealNameAuthRetData>;

public sealed class RealNameAuthRetData
{
    public string role_id = "";
    public int status, age;

    /// <summary>The service's personal identifier; never logged.</summary>
    public string pi = "";
}

public sealed class HalvexQueryRealNameRet : HalvexRet<QueryRealNameRetData>;

public sealed class QueryRealNameRetData
{
    public RealNameSwitch switch_status;
    public RealNameStatus status;
    public int age;
}

public sealed class HalvexRealNameLimitStatusRet : HalvexRet<RealNameLimitStatusRetData>;

public sealed class RealNameLimitStatusRetData
{
    public RealNameLimitStatus status;
    public string content = "";
}
