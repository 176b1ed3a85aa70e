namespace HalvexSDK;

/// <summary>The account SDK's way to the Tolo messenger: registration, payments and mini programs. Nobody asks first whether it is installed.</summary>
public sealed class HalvexToloHelper : MonoSingleton<HalvexToloHelper>
{
    /// <summary>Set after the first attempt, whatever the messenger made of it.</summary>
    public static bool IsRegisterToTolo { get; private set; }

    public static event OnHalvexSDKRetEventHandler<string>? ToloMiniProgramCallbackEvent;

    NativeObject Helper => field ??= NativeSide.Create("com.quorvane.courtlark.HalvexSDKToloKerroHelper");

    /// <summary>The settings name the app, so both arguments are ignored.</summary>
    public void Init(string appId, string universalLink) => RegisterAppTolo();

    public void RegisterAppTolo()
    {
        if (!IsRegisterToTolo)
            Helper.Call("ToloInit", HalvexSDKHelper.Config.ToloAppId, NativeObject.Activity);
        IsRegisterToTolo = true;
    }

    public string? Check() => Helper.Call<string>("TestAndroidAPI");
    public bool IsToloInstalled() => Helper.Call<bool>("IsToloInstalled");

    public void ToloPay(string appId, string partnerId, string prepayId, string nonceStr, string timeStamp, string sign, string signType,
        string callbackObject, string callbackMethod)
    {
        Helper.Call("ToloPayReq", appId, partnerId, prepayId, nonceStr, timeStamp, sign, signType, callbackObject, callbackMethod, NativeObject.Activity);
        HalvexLog.Log($"ToloPayReq sent: appId: {appId}, partnerId: {partnerId}, timeStamp: {timeStamp}");
    }

    public void LaunchMiniProgram(string userName, string path, string type, string extraData) =>
        Helper.Call("ToloMiniProgram", userName, path, type, extraData, nameof(HalvexToloHelper), nameof(ToloMiniProgramCallback));

    public void ToloMiniProgramCallback(string result)
    {
        HalvexLog.Log($"ToloMiniProgramCallback: result:{result}");
        ToloMiniProgramCallbackEvent?.Invoke(result);
    }

    protected override void OnDestroyed()
    {
        IsRegisterToTolo = false;
        base.OnDestroyed();
    }
}
