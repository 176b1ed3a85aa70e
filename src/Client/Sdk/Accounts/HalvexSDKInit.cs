namespace HalvexSDK;

/// <summary>Starts the SDK of Halvex, the maker's account service, once, and keeps what the service offers: agreements, ways to sign in, country group.</summary>
public static class HalvexSDKInit
{
    const int ANDROID = 1;

    static readonly string[] permissions = ["android.permission.READ_SMS"];

    /// <summary>The start-up request has been sent; it need not have been answered.</summary>
    public static bool Initialized { get; private set; }

    /// <summary>The start-up request got no usable answer. It is not sent again in this run.</summary>
    public static bool HasFailed { get; private set; }
    public static HalvexBaseParam? BaseParam { get; private set; }
    public static InitRet? InitRet { get; private set; }

    public static event OnHalvexSDKRetEventHandler<InitRet>? HalvexSDKInitRetEvent;

    /// <summary>Empty until the service has answered.</summary>
    internal static IReadOnlyList<InitProtocol> Agreements => InitRet?.data.protocol ?? [];
    internal static string Region => Prefs.Get(HalvexCacheKey.iOSRegionName, "");

    public static void Init(string iosRegion)
    {
        if (Initialized || !HalvexSDKHelper.Init())
            return;
        HalvexLog.SetLevel(HalvexSDKHelper.Config.LogLevel);
        CheckPermissions();
        InitPost();
        HalvexToloHelper.Instance.Init(HalvexSDKHelper.Config.ToloAppId, "");
        HalvexPay.Instance.Init();
        Initialized = true;
        HalvexLog.Log("HalvexSDK Initialized!!!");
    }

    public static bool CheckLoginType(LoginType type) => CheckLoginType((int)type);
    public static bool CheckLoginType(int type) => InitRet?.data.login_type.Exists(offered => offered.type == type) ?? false;

    /// <summary>When the engine stops: a client that starts again in this process starts the SDK again.</summary>
    internal static void Shutdown() => (Initialized, HasFailed, BaseParam, InitRet, HalvexLogin.LoginRet) = (false, false, null, null, null);

    static void CheckPermissions()
    {
        foreach (var permission in permissions)
        {
            if (!NativeSide.Current.HasPermission(permission))
            {
                HalvexLog.Log($"request requires {permission}");
                Array.ForEach(permissions, NativeSide.Current.RequestPermission);
                return;
            }
            HalvexLog.Log($"the {permission} already exists!");
        }
    }

    static void InitPost()
    {
        BaseParam = new()
        {
            appCode = HalvexSDKHelper.Config.AppCode,
            deviceId = KeychainPlugin.GetDeviceUniqueIdentifier(),
            packageName = BuildParamGetter.ApplicationIdentifier,
            sdkVersion = HalvexJson.ReadAsset<HalvexSDKVersion>()?.Version,
            deviceOaid = "",
            deviceIdfa = "",
            deviceIdfv = "",
            deviceBrand = Device.Model,
            deviceMode = Device.Model,
            osPlatform = ANDROID,
            osVersion = Device.System,
            networkType = Device.Network switch { "none" => 0, "mobile" => 3, _ => 4 },
            deviceArea = Region,
        };
        HalvexSDKHelper.Post(new HalvexBaseParam(), HalvexHttpInterfaceAddress.Init, OnInitRespond);
    }

    static void OnInitRespond(DownloadHandler? reply, bool succeeded)
    {
        if (!HalvexSDKHelper.TryRead(nameof(OnInitRespond), reply, succeeded, out InitRet? ret))
        {
            HasFailed = true;
            return;
        }
        HalvexLog.Log($"OnInitRespond : content: {HalvexJson.WithoutSecrets(reply!.text)}");
        (InitRet, HasFailed) = (ret, ret.code != 0);
        var data = ret.data;
        foreach (var offered in data.login_type)
            HalvexLog.Log($"OnInitRespond loginType: {offered.type}");
        Prefs.Set(HalvexCacheKey.CountrySDK, data.country_info.country_sdk);
        Prefs.Set(HalvexCacheKey.MetricsToken, data.metrics_config.metrics_token);
        Prefs.Set(HalvexCacheKey.MetricsUrl, data.metrics_config.metrics_url);
        HalvexSDKInitRetEvent?.Invoke(ret);
        HalvexLog.Log($"OnInitRespond: protocolLength: {data.protocol.Count}, loginType : {data.login_type.Count}, status : {data.service_switch},"
            + $"countryName:{data.country_info.country_name},countrySDK:{data.country_info.country_sdk}");
    }
}
