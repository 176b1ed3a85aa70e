namespace SDKManager;

// TODO
public sealed class SDKFriendsManager : Singleton<SDKFriendsManager>
{
    public void NotifyMySDKInfo() { }
}
