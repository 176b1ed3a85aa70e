using System.Text;

namespace Courtlark.Client;

/// <summary>What screens and scripts need of the account and of the outside services, in one place. It keeps no state.</summary>
public static partial class SDKStaticManager
{
    static LoginManager SignIn => LoginManager.Instance;

    public static string GetOpenID() => SignIn.open_id;
    public static string UserOpenID() => SignIn.open_id;
    public static string GetServerOpenID() => SignIn.server_open_id;
    public static string GetAccesskey() => SignIn.accessToken;
    public static AreaInfo? GetAreaInfo() => SignIn.AreaInfo;
    public static uint GetZoneId() => PaymentManager.Instance.ZoneId;
    public static string GetPfKey() => PaymentManager.Instance.pfKey;
    public static void CancelLogin() => SignIn.CancelLogin();
    public static string GetStringToBase64(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));
    public static void OpenUrl(string url) => SDKTools.Instance.OpenUrl(url);

    public static uint GetAreaId() => (uint)SignIn.GetAreaId();

    public static string GetAppId()
    {
        UseAccountChannel();
        return HalvexSDK.HalvexSDKHelper.Config.ToloAppId;
    }

    /// <param name="isCancellationAccount">The player leaves because he has deleted his account.</param>
    public static void LoginOut(bool isCancellationAccount)
    {
        SignIn.Logout();
        GameSystem.Instance.mNetworkManager?.ReturnToLogin(null);
        GlobalConst.isCancellation = isCancellationAccount;
        if (SceneManager.Instance.NowSceneName != GlobalConst.SCENE_STARTUP)
            return;
        Scenes.First<UILoading>()?.Object.Destroy();
        UIManager.Instance?.ShowUI("UILogin", 0, null);
    }

    /// <summary>Only makes the server check for completed recharges; neither argument is used.</summary>
    public static bool Pay(uint payId, object? callback)
    {
        PaymentManager.Instance.OnPaySuccess(1);
        return true;
    }

    /// <param name="callback">Gets the picture's file.</param>
    public static void Screenshot(LuaFunction? callback)
    {
        Log.Info("SDKStaticManager.Screenshot");
        ScreenShotUtil.Screenshot(path => callback?.Call(path));
    }

    /// <summary>Saves a rectangle of the interface whose middle lies at x, y from the screen's middle, and gives the file.</summary>
    public static string ScreenShotArea(Camera camera, float x, float y, float w, float h)
    {
        float height = UIManager.Instance!.m_uiRoot!.Height, width = height * Device.Width / Device.Height;
        Log.Info($"SDKStaticManager.ScreenShotArea : ratio > 1, w > {w}, h > {h}");
        return ScreenShotUtil.ScreenshotAndSave(camera, new((width - w) / 2 + x, (height - h) / 2 + y, w, h), (int)width, (int)height);
    }

    /// <summary>Sends nothing, and never calls back.</summary>
    public static void TeamBindGroup(ulong teamId, string teamName, LuaFunction? callback) => UseAccountChannel();

    public static void TeamJoinGroup(ulong teamId, string openId, string teamName, LuaFunction? callback)
    {
        UseAccountChannel();
        SDKFriendsManager.Instance.JoinToloGroup(teamId.ToString(), PlayerName, GroupAnswerTo(callback));
    }

    public static void TeamUnbindGroup(ulong teamId, string openId, LuaFunction? callback) =>
        SDKFriendsManager.Instance.UnBindGroup(openId, teamId.ToString(), GroupAnswerTo(callback));

    public static void TeamQueryGroup(ulong teamId, LuaFunction? callback) => SDKFriendsManager.Instance.QueryGroupInfo(teamId.ToString(), GroupAnswerTo(callback));

    public static void RequestPermission(string permission, string tips, int code) => CommonAPIHelper.CheckPermission(permission, tips, code);
    public static void OpenAppSettings() => PermissionSettingHelper.OpenAppSettings();
    public static bool GetMicrophonePermissionState() => false;
    public static void GetMicrophonePermission() { }
    public static void SetCouldCollectSensitiveInfo(bool could) { }
    public static void ShowIDFAPermission() { }

    public static void PlayAds() => SDKADManager.PlayAds();
    public static void LoadAds(string appId, string positionId) => SDKADManager.LoadAds(appId, positionId);

    public static void GetLocationInfo() { }
    public static void GetNearbyPersonInfo() => SDKLBSManager.Instance.CurrentOperation = LBSOperation.NearbyPerson;
    public static void CleanLocation() => SDKLBSManager.Instance.CurrentOperation = LBSOperation.CleanLocation;

    static string PlayerName => MainPlayer.Instance.Name ?? "";

    static void UseAccountChannel() => SignIn.channel_id = LoginManager.SERVICE_CHANNEL;

    static SDKFriendsManager.GroupCallBack? GroupAnswerTo(LuaFunction? callback) => callback == null ? null : (ret, error) => callback.Call(ret, error);
}
