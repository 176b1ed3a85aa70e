namespace SDKManager;

public delegate void ShareCallBack(int ret, string msg);

// TODO
public sealed class ShareManager : Singleton<ShareManager>
{
    public static void SendToPimWithPhoto(eSharePlat scene, string imagePath, ShareCallBack? callback) { }
    public static void SendToToloWithPhoto(eSharePlat scene, ShareTag tag, string imagePath, string messageExt, ShareAction messageAction, ShareCallBack? callback) { }
    public static void SendToPimWithUrl(eSharePlat scene, string url, string title, string desc, string imagePath, ShareCallBack? callback) { }
    public static void SendToToloWithUrl(eSharePlat scene, string url, ShareTag tag, string imagePath, string title, string desc, string ext, ShareCallBack? callback) { }
    public static void SendToTolo(ShareTag tag, string openId, string imagePath, string title, string desc, string ext, ShareCallBack? callback) { }
    public static void SendToToloGroup(int type, int subtype, string uuid, string title, string desc, long tag, string imageUrl, string messageExt) { }
    public static void SendToFriendWithUrl(ShareToFriendData share, ShareCallBack? callback) { }
}
