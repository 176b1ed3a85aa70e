namespace Courtlark.Client;

// TODO
public static class SDKStaticManager
{
    public static void OpenUrl(string url) { }
    public static void SetCouldCollectSensitiveInfo(bool could) { }
}
