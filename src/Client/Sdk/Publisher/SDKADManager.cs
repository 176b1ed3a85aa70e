namespace SDKManager;

// TODO
public static class SDKADManager
{
    public static void LoadAds(string appid, string posid) { }
    public static void PlayAds() { }
}
