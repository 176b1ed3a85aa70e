namespace HalvexSDK;

public sealed class InitRet : HalvexRet<InitData>;

public sealed class InitData
{
    /// <summary>The user agreement first, the one about deleting an account last.</summary>
    public List<InitProtocol> protocol = [];
    public List<InitLoginType> login_type = [];
    public bool NeedRealNameAuth;

    /// <summary>2: the build is under a store's review.</summary>
    public int service_switch;
    public InitCountryInfo country_info = new();
    public MetricsConfig metrics_config = new();
}

public sealed class InitProtocol
{
    public string name = "", content = "";
}

public sealed class InitLoginType
{
    public int type;
    public string img = "", mark = "";
}

public sealed class InitCountryInfo
{
    public string country_code = "", country_name = "";

    /// <summary>0 at home, anything else abroad.</summary>
    public int country_sdk;
}

public sealed class MetricsConfig
{
    public string metrics_token = "", metrics_url = "";
}
