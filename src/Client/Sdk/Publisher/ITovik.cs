namespace Tovik;

/// <summary>
/// Tovik, the publisher's mobile services; <see cref="RNPlatformAndroid.Create"/> gives them. Each operation declares its route to the native side:
/// enumerations travel as numbers, records, lists and maps as JSON. What comes back later arrives at <see cref="MessageCenter"/>.
/// </summary>
public interface ITovik
{
    /// <summary>Pixels from the screen's corner to the launcher's overlay.</summary>
    private const int LAUNCHER_INSET = 16;

    sealed void Init() => MessageCenter.Instance.Init();

    // Signing in.
    [Java("GetSankBoxFlag")] bool GetSankBoxFlag();
    [Java("TOVIKLogin")] void RNLogin(ePlatform platform);
    [Java("TOVIKQrCodeLogin")] void RNQrCodeLogin(ePlatform platform);
    [Java("TOVIKLoginWithLocalInfo")] void RNLoginWithLocalInfo();
    [Java("TOVIKLogout")] bool RNLogout();
    [Java("TOVIKGetLoginRecord")] LoginRet RNGetLoginRecord();
    [Java("TOVIKSwitch")] bool RNSwitchUser(bool flag);
    [Nowhere] void RNSetPermission(int permissions);
    [Nowhere] void RNRefreshToloToken();
    [Nowhere] void RNRealNameAuth(RealNameAuthInfo info);
    [Nowhere] int RNGetPaytokenValidTime();
    [Adapter("GetPfKey")] string? RNGetPfKey();
    [Adapter("GetPf")] string? RNGetPf();
    [Unavailable] string RNGetGuestID();
    [Unavailable] void RNResetGuestID();

    // Sharing to Pim.
    [Java("ShareUrlToPim", 0, 3, 1, 2, 4)] void RNSendToPim(ePimScene scene, string title, string desc, string url, string imgUrl, int imgUrlLen);
    [Java("SharePhotoToPim")] void RNSendToPimWithPhoto(ePimScene scene, string imgFilePath);
    [Adapter("SendToPimWithMusic")] void RNSendToPimWithMusic(ePimScene scene, string title, string desc, string musicUrl, string musicDataUrl, string imgUrl);
    [Adapter("SendToPimWithRichPhoto")] void RNSendToPimWithRichPhoto(string summary, List<string> imgs);
    [Adapter("SendToPimWithVideo")] void RNSendToPimWithVideo(string summary, string videoPath);
    [Unavailable] void RNSendToPim(ePimScene scene, string title, string desc, string url, byte[] imgData, int imgDataLen);
    [Unavailable] void RNSendToPimWithPhoto(ePimScene scene, byte[] imgData, int imgDataLen);

    [Java("ShareToPimGameFriend")]
    bool RNSendToPimGameFriend(int act, string fopenid, string title, string summary, string targetUrl, string imgUrl, string previewText, string gameTag, string extInfo);

    // Sharing to Tolo.
    [Java("SendToTolo")]
    void RNSendToTolo(string title, string desc, string mediaTagName, byte[]? thumbImgData, int thumbImgDataLen, string messageExt, string openid);

    [Java("ShareUrlToTolo", 0, 1, 2, 3, 4, 5, 7)]
    void RNSendToToloWithUrl(eToloScene scene, string title, string desc, string url, string mediaTagName, byte[]? thumbImgData, int thumbImgDataLen, string messageExt);

    [Adapter("SendToToloWithPhoto")]
    void RNSendToToloWithPhoto(eToloScene scene, string mediaTagName, byte[]? imgData, int imgDataLen, string messageExt, string messageAction);

    [Java("SharePhotoToTolo")]
    void RNSendToToloWithPhotoPath(eToloScene scene, string mediaTagName, string imgPath, string messageExt, string messageAction);

    [Adapter("SendToToloWithMusic")]
    void RNSendToToloWithMusic(eToloScene scene, string title, string desc, string musicUrl, string musicDataUrl, string mediaTagName, byte[]? imgData, int imgDataLen,
        string messageExt, string messageAction);

    [Java("SendToToloGameFriend")]
    bool RNSendToToloGameFriend(string fOpenId, string title, string description, string mediaId, string messageExt, string mediaTagName, string extInfo);

    [Java("SendToToloGroup")]
    void RNSendToToloGroup(int msgType, int subType, string unionid, string title, string description, string messageExt, string mediaTagName, string imgUrl, string extInfo);

    [Nowhere(Always = true)]
    bool RNSendMessageToToloGameCenter(string fOpenid, string title, string content, ToloMessageTypeInfo info, ToloMessageButton button, string extInfo);

    [Unavailable]
    void RNSendToToloWeb(string title, string desc, string mediaId, string mediaTagName, byte[] imgData, int imgDataLen, string messageExt);

    [Unavailable]
    void RNSendToToloWebWithUrl(eToloScene scene, string title, string desc, string url, string thumbImgUrl, string mediaTagName, byte[] thumbImgData, int thumbImgDataLen,
        string messageExt);

    [Unavailable]
    void RNSendToToloWebWithPhoto(eToloScene scene, string mediaTagName, string url, string thumbUrl, byte[] imgData, int imgDataLen, string messageExt, string messageAction);

    [Adapter("OpenToloDeeplink")] void RNOpenToloDeeplink(string link);
    [Adapter("AddCardToToloCardPackage")] void RNAddCardToToloCardPackage(string cardId, string timestamp, string sign);

    // Friends, groups and who is near.
    [Java("CallRNQueryPimUserInfo", Always = true)] bool RNQueryPimMyInfo();
    [Java("CallRNQueryPimFriend", Always = true)] bool RNQueryPimGameFriendsInfo();
    [Java("AddGameFriendToPim")] void RNAddGameFriendToPim(string fopenid, string desc, string message);
    [Java("BindPimGroup")] void RNBindPimGroup(string gameGuild);
    [Java("UnbindPimGroup")] void RNUnbindPimGroup(string gameGuild);
    [Java("JoinPimGroup")] void RNJoinPimGroup(string pimGroupKey);
    [Java("QueryPimGroupInfo", 0)] void RNQueryPimGroupInfo(string unionid, string zoneid);
    [Java("QueryPimGroupKey")] void RNQueryPimGroupKey(string groupOpenid);
    [Java("CallRNQueryToloUserInfo", Always = true)] bool RNQueryToloMyInfo();
    [Java("CallRNQueryToloFriend", Always = true)] bool RNQueryToloGameFriendsInfo();
    [Java("CreateToloGroup")] void RNCreateToloGroup(string unionid, string chatRoomName, string chatRoomNickName);
    [Java("JoinToloGroup")] void RNJoinToloGroup(string unionid, string chatRoomNickName);
    [Java("QueryToloGroupInfo")] void RNQueryToloGroupInfo(string unionid, string openIdList);
    [Java("GetNearbyPersonInfo")] void RNGetNearbyPersonInfo();
    [Java("CleanLocation")] bool RNCleanLocation();
    [Java("GetLocationInfo")] bool RNGetLocationInfo();

    // Reports.
    [Adapter("FeedbackWithBody")] void RNFeedback(string body);
    [Adapter("Feedback")] bool RNFeedback(string game, string txt);
    [Adapter("EnableCrashReport")] void RNEnableCrashReport(bool crashOn, bool analyticsOn);
    [Adapter("ReportEvent")] void RNReportEvent(string name, Dictionary<string, string> eventList, bool isRealTime);
    [Adapter("CrashLog")] void RNCrashLog(eCrashLogLevel level, string log);
    [Adapter("StartGameStatus")] void RNStartGameStatus(string status);
    [Adapter("EndGameStatus")] void RNEndGameStatus(string status, int succ, int errorCode);
    [Java("RNReportSerial")] void RNReportSerial(string seriaNumber);
    [Unavailable] void RNOpenTOVIKLog(bool enabled);

    // Versions, channels and updates.
    [Adapter("GetVersion")] string? RNGetVersion();
    [Java("GetChannelId", Fallback = "0")] string? RNGetChannelId();
    [Java("GetRegisterChannelId", Fallback = "0")] string? RNGetRegisterChannelId();
    [Java("GetPlatformAPPVersion")] string? RNGetPlatformAPPVersion(ePlatform platform);
    [Java("TOVIKIsPlatformInstalled")] bool RNIsPlatformInstalled(ePlatform platformType);
    [Adapter("CheckApiSupport")] bool RNCheckApiSupport(eApiName apiName);
    [Java("RNStartSaveUpdate")] void RNStartSaveUpdate(bool isUseStore);
    [Java("RNCheckNeedUpdate")] void RNCheckNeedUpdate();
    [Java("RNCheckStoreInstalled")] int RNCheckStoreInstalled();
    [Unavailable] int RNGetIphonePimVersion();
    [Unavailable] string RNGetIosVersionCode();
    [Unavailable] string RNGetIosDeviceInfo();

    // Notices, pages and advertisements.
    [Adapter("ShowNotice")] void RNShowNotice(string scene);
    [Adapter("HideScrollNotice")] void RNHideScrollNotice();
    [Adapter("GetNoticeData")] List<NoticeInfo> RNGetNoticeData(string scene);
    [Java("OpenUrlWithScreenDir")] void RNOpenUrl(string openUrl, eTOVIK_SCREENDIR screendir = eTOVIK_SCREENDIR.eTOVIK_SCREENDIR_LANDSCAPE);
    [Adapter("GetEncodeUrl")] string? RNGetEncodeUrl(string openUrl);
    [Adapter("OpenActivityCenter")] bool RNOpenActivityCenter(string parameters);
    [Java("OpenFullScreenWebViewWithJson")] void OpenFullScreenWebViewWithJson(string jsonStr);
    [Adapter("ShowAD")] void RNShowAD(eADType adType);
    [Adapter("CloseAD")] void RNCloseAD(eADType adType);

    // Notifications.
    [Adapter("SetPushTag")] void RNSetPushTag(string tag);
    [Adapter("DeletePushTag")] void RNDeletePushTag(string tag);
    [Adapter("ClearLocalNotifications")] void RNClearLocalNotifications();
    [Java("SetLocalPush", Always = 0L)] long RNAddLocalNotification(string msg);
    [Nowhere] long RNAddLocalNotificationAtFront(LocalMessageIOS localMessage);
    [Unavailable] void RNClearLocalNotification(LocalMessageIOS localMessage);

    // Payments pass their fields as one text.
    sealed void InitPay(string? openId, string? openKey, string? sessionId, string? sessionKey, string? pf, string? pfkey, uint zoneId) =>
        NativeObject.Activity.Call("InitPay", Joined(openId, openKey, sessionId, sessionKey, pf, pfkey, zoneId));

    sealed void Pay(uint id, string? openId, string? openKey, string? sessionId, string? sessionKey, string? pf, string? pfkey, uint count, bool isDeposit, uint zoneId,
        string? varItem) =>
        NativeObject.Activity.Call("Pay", Joined(id, openId, openKey, sessionId, sessionKey, pf, pfkey, count, isDeposit, zoneId, varItem), true);

    sealed void PayGoods(string? openId, string? openKey, string? sessionId, string? sessionType, uint zoneId, string? pf, string? pfKey, string? url)
    {
        foreach (var line in (string[])[$"open:{openId}", $"sessionId:{sessionId}", $"sessionType:{sessionType}", $"zoneId:{zoneId}", $"pf:{pf}", $"url:{url}"])
            Log.Error(line);
        NativeObject.Activity.Call("PayGoods", Joined(openId, openKey, sessionId, sessionType, zoneId, pf, pfKey, url));
    }

    sealed void PayMonth(string? openId, string? openKey, string? sessionId, string? sessionType, uint zoneId, string? pf, string? pfKey, string? serviceCode,
        string? serviceName) =>
        NativeObject.Activity.Call("PayMonth", Joined(openId, openKey, sessionId, sessionType, zoneId, pf, pfKey, serviceCode, serviceName));

    // The launcher's overlay.
    sealed void LauncherInit() => Launcher().init();
    sealed void LauncherOnLogin() => Launcher().onLogin();
    sealed void LauncherLoginOut() => Launcher().onLogout();
    sealed void LauncherStart() => Launcher().start(LAUNCHER_INSET, LAUNCHER_INSET);
    sealed void LauncherStop() => Launcher().stop();
    sealed void LauncherOnEnterForeground() => Launcher().onEnterForeground();
    sealed void LauncherOnEnterBackground() => Launcher().onEnterBackground();

    private static string Joined(params ReadOnlySpan<object?> fields) => string.Join('&', fields);

    private static PellixSdk Launcher([System.Runtime.CompilerServices.CallerMemberName] string operation = "")
    {
        Log.Info(operation);
        return PellixSdk.getInstance();
    }
}
