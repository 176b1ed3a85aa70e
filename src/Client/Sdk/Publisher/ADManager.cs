using HalvexSDK;
using LogEvent;

namespace Courtlark.Client;

/// <summary>Keeps one rewarded video loaded, shows it on request, and tells the platform server of one that was watched to its end.</summary>
public sealed partial class ADManager : Singleton<ADManager>
{
    /// <summary>Seconds before a report goes out, and seconds that it then waits for the platform link.</summary>
    const float REPORT_DELAY = 0.2f, REPORT_PATIENCE = 2;

    readonly RewardedVideo sdk = new();
    string appkey = "", appID = "", placementID = "";
    bool _sdkInited, _isNetworkConn = true;
    uint can_view_ad;

    // The present show: which feature asked for it, that feature's parameter, and 1 when an ad coin pays for it.
    int scene_id, parm, useAdCoin;
    string mailId = "";

    public string? curAccid;
    public GameMatch? match;

    /// <summary>1: the last video was watched to its end. The library's threads write it.</summary>
    public volatile uint hadVideoEnd;

    /// <summary>Carries the report when the network manager has no platform link.</summary>
    public NetworkConn? networkConn;

    /// <summary>The player has accepted the video that the end of this match offers.</summary>
    public bool isClickADCurMatch;

    /// <summary>Scripts set it; nothing calls it.</summary>
    public Action? errorShowVoideoCallback;

    /// <summary>A video was watched before the result; the ranked result then skips its animation.</summary>
    public bool isWatchAd;

    public void InitADSDK()
    {
        dispatcher ??= MainThreadQueue.Instance;
        (appkey, appID, placementID) = (BuildParamGetter.AdAppKey, BuildParamGetter.AdAppId, BuildParamGetter.AdPlacementId);
        if (_sdkInited)
        {
            Log.Warning("ADManager InitADSDK called more than once; ignored.");
            return;
        }
        _sdkInited = true;
        sdk.Init(appID, appkey);
        sdk.SetLogDebug(true);
        sdk.Listen(OnVideoEvent);
        RunOnKerroThread(LoadVideo);
    }

    public void LoadVideo() => sdk.Load(placementID, "{}");
    public bool HasAdReady(string placementId) => sdk.IsReady(placementId);

    /// <param name="callback">Runs once the video has started.</param>
    public void ShowVideo(int sceneid, int parms, string mailid, int useAdCoins, int isUseSence, Action? callback)
    {
        if (!PermissionUtils.RequestPermissionIfNeeded(PermissionUtils.READ_PHONE_STATE))
            return;
        (scene_id, parm, useAdCoin, mailId) = (sceneid, parms, useAdCoins, mailid ?? "");
        showVoideoCallback = callback;
        hadVideoEnd = 0;
        if (!HasAdReady(placementID))
        {
            CommonFunction.ShowPopupMsg(CommonFunction.GetConstString("NO_ADAPTIVE_ADV"));
            LoadVideo();
            return;
        }
        if (isUseSence == 0 && useAdCoin == 1)
            PayWithCoin();
        else
            sdk.Show(placementID);
        EventLogger.ClickRewardAd(scene_id);
    }

    public void SendVideoOver()
    {
        Log.Info($"ADManager SendVideoOver called - scene_id={scene_id}, parm={parm}, useAdCoin={useAdCoin}");
        OtherSDK.MonoHelper.Instance.Run(ShowVideoCoroutine(scene_id, parm, useAdCoin));
    }

    public void SendMatchResult(int isEndAd)
    {
        isWatchAd = isEndAd != 0;
        MatchMsgCenter.ShowGameResult();
    }

    public void DestoryAdView() => UIManager.Instance?.m_uiRootBasePanel?.Find("UIAdvertisementRank(Clone)")?.Destroy();

    /// <summary>Called at each match start. A video watched after an earlier match does not skip this one's result animation.</summary>
    public void SetCurMatchIsCanViewAD(uint canView, string account) => (can_view_ad, curAccid, isWatchAd) = (canView, account, false);

    public bool CheckCanViewADInCurMatch() => can_view_ad > 0;
    public string? GetPlayerAccid() => curAccid;
    public uint GetHadVideoClose() => hadVideoEnd;
    public void OnClickShowAdInCurMatch(int click) => isClickADCurMatch = click != 0;

    public void OnConnectServerSucc(NetworkConnType server) => NoteConnection(true);
    public void OnConnectServerFail(NetworkConnType server) => NoteConnection(false);
    public void OnServerDisconnected(NetworkConnType server) => NoteConnection(false);

    void NoteConnection(bool isThere)
    {
        _isNetworkConn = isThere;
        Log.Info($"Adverts: the link to the server is {(isThere ? "up" : "down")}");
    }

    void PayWithCoin()
    {
        hadVideoEnd = 1;
        SendVideoOver();
        EventLogger.UseAdCoin(scene_id);
        if (isClickADCurMatch)
            SendMatchResult(1);
        isClickADCurMatch = false;
    }

    /// <summary>The link often drops while a video plays, so the report waits a little for it.</summary>
    IEnumerator<Wait> ShowVideoCoroutine(int scene, int parameter, int adCoin)
    {
        yield return Wait.EndOfFrame;
        var report = new ViewAdertFinishReq { ad_scence = (uint)scene, parm = (uint)parameter, use_ad_coin = (uint)adCoin, mail_uuid = mailId };
        yield return Wait.Seconds(REPORT_DELAY);
        for (var waited = 0f; !(_isNetworkConn && PlatNetwork.Instance.plat_entered); waited += Clock.Delta)
        {
            if (waited >= REPORT_PATIENCE)
            {
                Log.Error($"ADManager ShowVideoCoroutine timeout after {REPORT_PATIENCE}s, will attempt to send anyway");
                break;
            }
            yield return Wait.Frame;
        }
        if ((GameSystem.Instance.mNetworkManager?.m_platConn ?? networkConn) is not { } link)
            Log.Error("ADManager ShowVideoCoroutine: conn is null, cannot send ViewAdertFinishReq");
        else if (link.SendPack(0, report, MsgID.ViewAdertFinishReqID))
            Log.Info("ADManager ShowVideoCoroutine: ViewAdertFinishReq sent successfully");
    }
}
