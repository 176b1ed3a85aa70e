/*
 * Passes calls from scripts on to the singletons for advertisements, the publisher's SDK and the
 * rating prompt, and to EventLogger. It keeps no state of its own; what is set here, such as the
 * error callback and the click flag, lives in ADManager.
 */
using LogEvent;

namespace Courtlark.Client;

/// <summary>What scripts ask of the publisher's services: advertisements, reports, its web view and the store's rating prompt.</summary>
public static partial class LuaHelper
{
    public static bool IsSanBoxPay => EngineFramework.IsSanBoxPay;

    /// <summary>
    /// Scripts can't choose isUseSence, which is fixed at 0 for videos started here.
    /// </summary>
    public static void ShowADVideo(int sceneId, int parameter, string mailId, int useAdCoins, Action? callback)
    {
        Log.Info($"ADManager luahelper show video....{sceneId} {parameter} {useAdCoins}");
        ADManager.Instance.ShowVideo(sceneId, parameter, mailId, useAdCoins, isUseSence: 0, callback);
    }

    /// <summary>
    /// There is one such callback at a time: a new one replaces the last, and null removes it.
    /// </summary>
    public static void SetNoAdvertisingTips(Action? callback) => ADManager.Instance.errorShowVoideoCallback = callback;

    public static void OnClickShowAdInCurMatch(bool clicked) => ADManager.Instance.isClickADCurMatch = clicked;

    public static void SendMatchResult(bool isEndAd) => ADManager.Instance.SendMatchResult(isEndAd ? 1 : 0);

    /// <summary>
    /// An account without an id is registered with an empty text instead of null.
    /// </summary>
    public static void RegisterEvent() => EventLogger.Register(MainPlayer.Instance.AccountID ?? "");

    public static void CreateRoleEvent() => EventLogger.CreateRole(MainPlayer.Instance.AccountID ?? "");

    public static void OpenFullScreenWebViewWithJson(string tips) => SDKTools.Instance.OpenFullScreenWebViewWithJson(tips);

    public static void RNReportInfo(string tips) => SDKTools.Instance.RNReportInfo(tips);

    public static void RNLogout() => SDKTools.Instance.RNLogout();

    public static void TryTriggerAppCmt(uint id, uint value) => AppCmtGuideManager.Instance.TryTrigger(id, value);

    public static void SaveAppCmtState() => AppCmtGuideManager.Instance.SavePassedState();
}
