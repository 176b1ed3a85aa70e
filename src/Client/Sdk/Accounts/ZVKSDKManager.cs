using HalvexSDK;

namespace Courtlark.Client;

/// <summary>ZVK is the game's one point of contact with Halvex, the maker's account service: forwards what screens and scripts ask, and turns results into the game's actions.</summary>
public sealed partial class ZVKSDKManager : MonoSingleton<ZVKSDKManager>
{
    /// <summary>The <see cref="CurrentLoginType"/> of the sign-in page that was opened last.</summary>
    public static int currentLoginType;

    /// <summary>Each is called at most once.</summary>
    public static Action? siginOutCallback, useRedeemCodeCallback, useRedeemCodeCallbackError;

    /// <summary>One input mask for each open page of the SDK.</summary>
    readonly List<SceneObject> maskObj = [];

    /// <summary>The last successful sign-in; logging out does not clear it.</summary>
    internal HalvexLoginRet? loginRet;

    string? useCenterInfo;
    string userAccountName = "", phoneNum = "";

    static HalvexSDKConfig Config => HalvexSDKHelper.Config;

    public void InitZVKSDK()
    {
        // The sign-in flow may be made anew while this instance lives on.
        Unsubscribe();
        Subscribe();
        HalvexSDKInit.Init("");
        HalvexLog.Log($"Appid : {Config.AppCode}, Url: {Config.Url}, IsDebug: {Config.IsDebug}");
    }

    public void OpenLoginPage() => HalvexLogin.OpenLoginPage(0);
    public void OpenAccountLoginPage() => HalvexLogin.OpenAccountLoginPage();
    public void OpenUserCenterPage() => HalvexLogin.OpenUserCenterPage();
    public void OpenUserAgreementPage() => HalvexLogin.OpenUserAgreementPage();
    public void GetNoticeTip() => HalvexLogin.GetNoticeTip();
    public void LoginOut() => HalvexLogin.UserLoginOut();
    public void RequestUserCenterInfo() => HalvexLogin.RequestUserCenterInfo();
    public void RequestVerifyCode(string phone) => HalvexLogin.RequestVerifyCode(phone, 0);
    public void RequestBindPhone(string phone, string code) => HalvexLogin.UserBind(phone, code);
    public bool CheckLoginType(int type) => HalvexSDKInit.CheckLoginType(type);
    public void OpenMiniProgram() => HalvexToloHelper.Instance.LaunchMiniProgram(Config.MiniProgramName, "", "release", "");
    public void GuestUserBind() { }

    public void RequestSetAccountAndPassword(string phone, string password, string confirmation, string code) =>
        HalvexLogin.RequestSetAccountAndPassword(phone, password, confirmation, code);

    public void RequestUpdatePasswordParam(string oldPassword, string newPassword, string confirmation, string code) =>
        HalvexLogin.RequestUpdatePasswordParam(oldPassword, newPassword, confirmation, code);

    /// <summary>Opens the agreement about deleting the account; calls back when the service has accepted the deletion.</summary>
    public void OnUserSignOut(Action? callback)
    {
        HalvexLogin.OpenSignOutAgreementPage();
        siginOutCallback = callback;
    }

    public void OnUseRedeemCode(string gameId, string channelId, string code, string openId, string areaId, string platId, string partition, string qaInfo,
        Action? callback, Action? callbackError)
    {
        HalvexRedeemCode.UseRedeemCode(gameId, channelId, code, openId, areaId, platId, partition, qaInfo);
        (useRedeemCodeCallback, useRedeemCodeCallbackError) = (callback, callbackError);
    }

    /// <summary>The status of the account name and that of the phone number, joined by an ampersand; null until the service has told them.</summary>
    public string? GetUserCenterInfo() => useCenterInfo;
    public string GetUserAccountName() => userAccountName;
    public string GetPhoneNum() => phoneNum;
    public string? GetMaskPhoneNum() => MaskPhoneNumber(phoneNum);

    public static string? MaskPhoneNumber(string? phone) => phone is { Length: >= 11 } ? $"{phone[..3]}****{phone[7..]}" : phone;

    /// <summary>Deletes every preference of the game, not only the SDK's.</summary>
    public void ClearCache() => Prefs.DeleteAll();

    /// <summary>Logs the country that the device's public address lies in.</summary>
    public static IEnumerator<Wait> SetCountry()
    {
        DownloadHandler? reply = null;
        yield return Wait.Until(new HalvexWWW(Config.AddressLookupUrl, (address, _) => reply = address).GetAsync());
        if (reply == null)
            yield break;
        yield return Wait.Until(new HalvexWWW($"{Config.GeolocationUrl}{Uri.EscapeDataString(reply.text.Trim())}/json/", (place, _) => reply = place).GetAsync());
        if (reply != null)
            HalvexLog.Log($"country_name:{IpApiData.CreateFromJSON(reply.text).country_name}");
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Object.SurvivesScenes = true;
    }

    protected override void OnDestroyed()
    {
        Unsubscribe();
        HalvexLog.Log("反注册 ondestroy!");
        (currentLoginType, siginOutCallback, useRedeemCodeCallback, useRedeemCodeCallbackError) = (0, null, null, null);
        HalvexSDKInit.Shutdown();
        base.OnDestroyed();
    }

    static void CallOnce(ref Action? kept)
    {
        var callback = kept;
        kept = null;
        callback?.Invoke();
    }
}
