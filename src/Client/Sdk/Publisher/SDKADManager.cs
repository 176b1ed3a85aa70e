namespace SDKManager;

/// <summary>Loads and shows the publisher's advertisements through the activity.</summary>
public static class SDKADManager
{
    /// <summary>Used up by the next answer: a script sets it before each request.</summary>
    public static LuaFunction? CallBack;

    public static void SetLuaCallBack(LuaFunction? callback) => CallBack = callback;

    public static void LoadAds(string appid, string posid) =>
        NativeObject.Activity.Call("LoadAds", appid, (int)PlatformPrivilegeManager.Platform, LoginManager.Instance.open_id, posid);

    public static void PlayAds() => NativeObject.Activity.Call("ShowAds");

    public static void OnLoadAds(string json) => Answer();
    public static void OnPlayeAds(string json) => Answer();

    /// <summary>Cleared first, so that the callback of a load can set the one for the showing.</summary>
    static void Answer() => Interlocked.Exchange(ref CallBack, null)?.Call();
}
