/*
 * Sends requests about the club's group to the platform server and keeps the callers' callbacks
 * until the answer comes. Request sends the packet, registers HandleGroupResp and adds the
 * callback to the waiting field for that kind of request. HandleGroupResp turns a successful
 * response into a GroupRet and passes it to the matching event method, which empties the field and
 * calls what waited there. The key from the last successful query stays in pimBindKey for callers
 * to read.
 */
using System.Runtime.CompilerServices;
using Tovik;

namespace SDKManager;

/// <summary>The player's friends on a messenger: here the group of his club. Asking for its key and leaving it go through the platform server; the client binds and joins none.</summary>
public sealed partial class SDKFriendsManager
{
    public delegate void GroupCallBack(int ret, int error);

    public GroupCallBack? OnBindGroup, OnUnbindGroup, OnCreateToloGroup, OnJoinToloGroup, OnJoinPimGroup, OnQueryGroup, OnQueryPimGroupKey;

    /// <summary>
    /// Set by QueryPimGroupKeyEvent. Reset, a new key query and QueryGroupInfo empty it.
    /// </summary>
    public string pimBindKey { get; private set; } = "";
    public string pimGroupOpenid { get; private set; } = "";

    static NetworkManager? Links => GameSystem.Instance.mNetworkManager;

    public void Reset() => pimBindKey = "";

    public void JoinPimGroup(string groupid, string name, GroupCallBack? callBack)
    {
        Log.Info($"JoinPimGroup {groupid},{UseServiceChannel()}");
        // Joining needs the group's key, so it hangs on the key query. When that succeeds,
        // pimBindKey is already set as this callback runs, and the caller's own callback goes on
        // to wait in OnJoinPimGroup.
        QueryGroupKey(groupid, (ret, error) =>
        {
            if (ret != 0)
                callBack?.Invoke(0, error);
            else
                OnJoinPimGroup += callBack;
        });
    }

    public void QueryGroupKey(string groupid, GroupCallBack? callBack)
    {
        Log.Info($"QueryGroupKey {groupid},{pimGroupOpenid},{UseServiceChannel()}");
        // Emptied before asking, so that an old key isn't taken for the answer to this query.
        pimBindKey = "";
        Request(new() { optype = CorpsJoinGroupType.query }, ref OnQueryPimGroupKey, callBack);
    }

    public void UnBindGroup(string cGroupOpenid, string cUnionid, GroupCallBack? callback)
    {
        Log.Info($"UnBindGroup:{cGroupOpenid},{cUnionid},{UseServiceChannel()}");
        Request(new() { optype = CorpsJoinGroupType.quit, groupopenid = "" }, ref OnUnbindGroup, callback);
    }

    public void BindPimGroup(string unionid, string union_name, string zoneid, GroupCallBack? callBack)
    {
        Log.Info($"BindPimGroup {unionid},{union_name},{UseServiceChannel()}");
        // Waits here until BindGroupEvent is called, as no request is sent.
        OnBindGroup += callBack;
    }

    public void QueryGroupInfo(string unionId, GroupCallBack? callback)
    {
        UseServiceChannel();
        Log.Info($"QueryGroupInfo {unionId}");
        pimBindKey = pimGroupOpenid = "";
    }

    public void JoinToloGroup(string unionid, string chatRoomNickName, GroupCallBack? callBack) =>
        Log.Info($"JoinToloGroup {unionid},{chatRoomNickName},{UseServiceChannel()}");

    public void BindToloGroup(string unionid, string chatRoomName, string chatRoomNickName, GroupCallBack? callBack) { }

    /// <summary>
    /// The field comes by reference, so one method can serve each kind of request. A missing
    /// network manager or connection counts as a failed send, because null is not true.
    /// </summary>
    void Request(CorpsJoinGroupReq request, ref GroupCallBack? waiting, GroupCallBack? callback)
    {
        if (Links?.m_platConn?.SendPack(0, request, MsgID.CorpsJoinGroupReqID) == true)
        {
            Links.m_platMsgHandler.RegisterHandler(MsgID.CorpsJoinGroupRespID, HandleGroupResp);
            // Added rather than assigned: when two requests of one kind are waiting, the first
            // successful answer calls both callbacks.
            waiting += callback;
            return;
        }
        // Tells the caller at once with -1 that nothing was sent; the callback is not left waiting
        // for an answer that can't come.
        callback?.Invoke(-1, 0);
        Log.Error("网络错误(no link to the platform)，无法解绑Tolo群.");
    }

    public void HandleGroupResp(Pack pack)
    {
        // Each successful send registers the handler again, so it is taken off as soon as a
        // response arrives.
        Links?.m_platMsgHandler.UnregisterHandler(MsgID.CorpsJoinGroupRespID, HandleGroupResp);
        var resp = pack.Deserialize<CorpsJoinGroupResp>();
        Log.Info($"HandleGroupResp result:{resp.result}, optype:{resp.optype}, retmsg:{resp.retmsg}, platcode:{resp.platcode}");
        // The flag has to be set, because a new GroupRet starts as an error and
        // QueryPimGroupKeyEvent stores the key only on success. The platform's code travels on as
        // the second number of the callbacks.
        GroupRet ret = new() { flag = eFlag.eFlag_Succ, errorCode = (int)resp.platcode, desc = resp.retmsg ?? "" };
        switch (resp)
        {
            case { result: 0, optype: CorpsJoinGroupType.quit }:
                UnbindGroupEvent(ret);
                break;
            case { result: 0, optype: CorpsJoinGroupType.query }:
                ret.mPimGroupInfo = new() { groupKey = resp.group_key ?? "", groupOpenid = resp.groupopenid ?? "" };
                QueryPimGroupKeyEvent(ret);
                break;
            default:
                OnQueryGroup?.Invoke((int)resp.result, 0);
                OnQueryPimGroupKey?.Invoke((int)resp.result, 0);
                // A failed quit uses up its callback, so that a later quit doesn't call it again.
                if (resp.optype == CorpsJoinGroupType.quit)
                    Interlocked.Exchange(ref OnUnbindGroup, null)?.Invoke((int)resp.result, 0);
                break;
        }
    }

    public void BindGroupEvent(GroupRet ret) => Answer(ref OnBindGroup, ret);
    public void UnbindGroupEvent(GroupRet ret) => Answer(ref OnUnbindGroup, ret);

    public void QueryPimGroupKeyEvent(GroupRet ret)
    {
        // Stored before the callbacks run, because they may read the new key, as JoinPimGroup's
        // callers can.
        if (ret.flag == eFlag.eFlag_Succ)
            (pimBindKey, pimGroupOpenid) = (ret.mPimGroupInfo.groupKey, ret.mPimGroupInfo.groupOpenid);
        Answer(ref OnQueryPimGroupKey, ret);
    }

    /// <summary>
    /// The compiler fills in the name of the calling event method, which tells the answers apart in
    /// the log.
    /// </summary>
    static void Answer(ref GroupCallBack? waiting, GroupRet ret, [CallerMemberName] string what = "")
    {
        UIManager.Instance?.m_uiWait?.StopWait();
        Log.Info($"{what} GroupRet is {ret}");
        // The field is emptied before the call, so a callback may start another request of the
        // same kind and its new callback stays in place. The first number is 0 here, and the
        // second is the platform's code.
        Interlocked.Exchange(ref waiting, null)?.Invoke(0, ret.errorCode);
    }
}
