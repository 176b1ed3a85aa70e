namespace Courtlark.Client;

/// <summary>What scripts ask of the account service. Passwords and verification codes only pass through: they are neither logged nor kept.</summary>
public static partial class LuaHelper
{
    public static void LaunchToloMiniProgram()
    {
        Log.Info("LuaHelper.LaunchToloMiniProgram");
        ZVKSDKManager.Instance.OpenMiniProgram();
    }

    /// <summary>Opens the page on which the player agrees to have his account deleted.</summary>
    public static void UserSignOut(Action? callback)
    {
        Log.Info("ZVKSDKManager....UserSignOut");
        ZVKSDKManager.Instance.OnUserSignOut(callback);
    }

    public static void UseRedeemCode(string gameId, string channelId, string code, string openId, string areaId, string platId, string partition, string qaInfo,
        Action? callback, Action? callbackError) =>
        LoginManager.Instance.OnUseRedeemCode(gameId, channelId, code, openId, areaId, platId, partition, qaInfo, callback, callbackError);

    public static string GetRiskControlInfo() => "";

    public static uint GetSubChannelID() => (uint)LoginManager.Instance.GetSubChannelID();

    public static bool CheckLoginType(int type) => ZVKSDKManager.Instance.CheckLoginType(type);

    /// <summary>The answer comes as a broadcast event; the four getters below then have it.</summary>
    public static void RequestUserCenterInfo() => ZVKSDKManager.Instance.RequestUserCenterInfo();

    public static string? GetUserCenterInfo() => ZVKSDKManager.Instance.GetUserCenterInfo();
    public static string GetUserAccountName() => ZVKSDKManager.Instance.GetUserAccountName();
    public static string GetBindPhone() => ZVKSDKManager.Instance.GetPhoneNum();
    public static string? GetBindMaskPhone() => ZVKSDKManager.Instance.GetMaskPhoneNum();

    public static void GuestUserBind() => ZVKSDKManager.Instance.GuestUserBind();

    public static void RequestVerifyCode(string phone) => ZVKSDKManager.Instance.RequestVerifyCode(phone);

    public static void RequestBindPhone(string phone, string code) => ZVKSDKManager.Instance.RequestBindPhone(phone, code);

    public static void RequestSetAccountAndPassword(string userName, string password, string confirmation, string code) =>
        ZVKSDKManager.Instance.RequestSetAccountAndPassword(userName, password, confirmation, code);

    public static void RequestUpdatePasswordParam(string oldPassword, string newPassword, string confirmation, string code) =>
        ZVKSDKManager.Instance.RequestUpdatePasswordParam(oldPassword, newPassword, confirmation, code);
}
