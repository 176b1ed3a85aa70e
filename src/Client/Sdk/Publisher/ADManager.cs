namespace Courtlark.Client;

public sealed class ADManager : Singleton<ADManager>
{
    uint can_view_ad;
    bool _isNetworkConn;

    public string? curAccid;
    public GameMatch? match;

    /// <summary>1: the last video was watched to its end.</summary>
    public uint hadVideoEnd;
    public NetworkConn? networkConn;

    /// <summary>The player has accepted the video that the end of this match offers.</summary>
    public bool isClickADCurMatch;
    public Action? errorShowVoideoCallback;

    /// <summary>A video was watched before the result; the ranked result then skips its animation.</summary>
    public static bool isWatchAd;

    // TODO
    public void InitADSDK() { }

    // TODO
    public void ShowVideo(int sceneid, int parms, string mailid, int useAdCoins, int isUseSence, Action? callback) { }

    public void SendMatchResult(int isEndAd)
    {
        isWatchAd = isEndAd != 0;
        MatchMsgCenter.ShowGameResult();
    }

    /// <summary>Whether the present match offers a video.</summary>
    public void SetCurMatchIsCanViewAD(uint canView, string account) => (can_view_ad, curAccid) = (canView, account);

    public bool CheckCanViewADInCurMatch() => can_view_ad > 0;

    public void OnConnectServerSucc(NetworkConnType server) => NoteConnection(true);
    public void OnConnectServerFail(NetworkConnType server) => NoteConnection(false);
    public void OnServerDisconnected(NetworkConnType server) => NoteConnection(false);

    void NoteConnection(bool isThere)
    {
        _isNetworkConn = isThere;
        Log.Info($"ADManager _isNetworkConn:{_isNetworkConn}");
    }
}
