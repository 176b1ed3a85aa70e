namespace SDKManager;

// TODO
public sealed class SDKFriendsManager : Singleton<SDKFriendsManager>
{
    public delegate void GroupCallBack(int ret, int error);

    public void NotifyMySDKInfo() { }
    public void InitFriendShareState(string openid) { }
    public bool ShareToFriendAvalible(string openid) => true;
    public void JoinToloGroup(string unionid, string chatRoomNickName, GroupCallBack? callBack) { }
    public void UnBindGroup(string cGroupOpenid, string cUnionid, GroupCallBack? callback) { }
    public void QueryGroupInfo(string unionId, GroupCallBack? callback) { }
}
