using System.Diagnostics.CodeAnalysis;
using Address = HalvexSDK.HalvexHttpInterfaceAddress;

namespace HalvexSDK;

/// <summary>Real-name verification and the play limit of minors. Names, card numbers and whole replies stay out of the log.</summary>
public static class HalvexRealNameAuth
{
    public static event OnHalvexSDKRetEventHandler<HalvexRealNameAuthRet>? HalvexRealNameAuthRetEvent;
    public static event OnHalvexSDKRetEventHandler<HalvexQueryRealNameRet>? HalvexQueryRealNameRetEvent;
    public static event OnHalvexSDKRetEventHandler<HalvexRealNameLimitStatusRet>? HalvexRealNameLimitStatusRetEvent;
    public static event OnHalvexSDKRetEventHandler<bool>? HalvexRealNameLimitTipConfirmEvent;

    public static void RealNameAuth(string uid, string realNameAppId, string realName, string idCard, string realNameSecret)
    {
        var sign = Sign($"idCard={idCard}&realName={realName}&realNameAppId={realNameAppId}&uid={uid}", realNameSecret);
        HalvexSDKHelper.Post(new HalvexRealNameAuthParam { uid = uid, realNameAppId = realNameAppId, realName = realName, idCard = idCard, sign = sign },
            Address.RealNameAuth, OnRealNameAuth);
    }

    public static void QueryRealName(string uid, string realNameAppId, string realNameSecret) =>
        HalvexSDKHelper.Post(Query(uid, realNameAppId, realNameSecret), Address.QueryRealName, OnQueryRealName);

    public static void QueryRealNameLoginLimit(string uid, string realNameAppId, string realNameSecret) =>
        HalvexSDKHelper.Post(Query(uid, realNameAppId, realNameSecret), Address.QueryRealLoginOut, OnQueryRealNameLoginLimit);

    public static void OpenRealNameAuthBox() => UIUtils.LoadPrefab("HalvexRealNameAuth");
    public static void OpenRealNameLimitTip(string content) => UIUtils.LoadPrefab<RealNameLimitLogin>("HalvexRealNameLimitLoginTip").SetDesc(content);
    public static void OnHalvexRealNameLimitTipConfirm(bool confirmed) => HalvexRealNameLimitTipConfirmEvent?.Invoke(confirmed);

    static HalvexQueryRealNameParam Query(string uid, string realNameAppId, string secret) =>
        new() { uid = uid, realNameAppId = realNameAppId, sign = Sign($"realNameAppId={realNameAppId}&uid={uid}", secret) };

    /// <param name="pairs">In alphabetical order of their names, and not URL-encoded.</param>
    static string Sign(string pairs, string secret) => HalvexEncryptHelper.MD5Encrypt32($"{pairs}:{secret}");

    static void OnRealNameAuth(DownloadHandler? reply, bool succeeded)
    {
        if (TryRead(nameof(OnRealNameAuth), reply, succeeded, out HalvexRealNameAuthRet? ret))
            HalvexRealNameAuthRetEvent?.Invoke(ret);
    }

    static void OnQueryRealName(DownloadHandler? reply, bool succeeded)
    {
        if (!TryRead(nameof(OnQueryRealName), reply, succeeded, out HalvexQueryRealNameRet? ret))
            return;
        if (ret is { code: 0, data: { switch_status: RealNameSwitch.Open, status: RealNameStatus.NotAuth } })
            OpenRealNameAuthBox();
        HalvexQueryRealNameRetEvent?.Invoke(ret);
    }

    static void OnQueryRealNameLoginLimit(DownloadHandler? reply, bool succeeded)
    {
        if (!TryRead(nameof(OnQueryRealNameLoginLimit), reply, succeeded, out HalvexRealNameLimitStatusRet? ret))
            return;
        if (ret is { code: 0, data.status: RealNameLimitStatus.NotPass })
            OpenRealNameLimitTip(ret.data.content);
        HalvexRealNameLimitStatusRetEvent?.Invoke(ret);
    }

    static bool TryRead<T>(string handler, DownloadHandler? reply, bool succeeded, [NotNullWhen(true)] out T? ret) where T : HalvexBaseRet
    {
        if (!HalvexSDKHelper.TryRead(handler, reply, succeeded, out ret))
            return false;
        HalvexLog.Log($"{handler} : retCode : {ret.code}, msg: {ret.msg}");
        return true;
    }
}
