using HalvexSDK;

namespace Courtlark.Client;

/// <summary>Starts the install-attribution service, if the build has a key for it, and tells it who has signed in.</summary>
public sealed class AttributionSDKManager : MonoSingleton<AttributionSDKManager>
{
    internal static readonly NativeObject Service = new("Attribution");

    public string AppKey { get; private set; } = "";

    public void InitAttributionSDK()
    {
        AppKey = BuildParamGetter.AttributionAppKey;
        Log.Info("InitAttributionSDK");
        if (AppKey == "")
            return;
        Service.Call("preInit", AppKey);
        Service.Call("start", AppKey, new Dictionary<string, object?>
        {
            ["debug"] = false,
            ["logging"] = true,
            ["isGDPRArea"] = false,
            ["reportOver2G"] = false,
            ["deferredDeepLinks"] = false,
            ["trackingPermissionWait"] = 0,
            ["attributionCallback"] = (Action<int, Dictionary<string, object?>?>)AttributionCallback,
            ["initCallback"] = (Action<int>)OnInitCallBack,
            ["remoteConfig"] = true,
            ["remoteConfigMergeType"] = 0,
        });
    }

    public void LoginAccountID() => Service.Call("setAccountId", HalvexLogin.LoginRet?.data.uid);

    public void OnInitCallBack(int code)
    {
        Log.Info($"Install attribution: started with code {code}");
        if (code == 0)
            LogEvent.EventLogger.Active();
    }

    public void AttributionCallback(int code, Dictionary<string, object?>? attribution)
    {
        Log.Info($"[AttributionCallback] AttributionCallback :{code}");
        Log.Info($"[AttributionCallback] attribution :{string.Join(", ", attribution ?? [])}");
    }

    public void ATTCallBack(int code) => Log.Info($"Install attribution: the permission to track has code {code}");
    public void MySkanCallback(int code, string result) => Log.Info($"Install attribution: the store's own reply has code {code}: {result}");
}
