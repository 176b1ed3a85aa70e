/*
 * Gives a fixed area id and does nothing on other calls.
 */
namespace Courtlark.Client;

// TODO
public static class SDKStaticManager
{
    public static int GetAreaId() => 1;
    public static void OpenUrl(string url) { }
    public static void SetCouldCollectSensitiveInfo(bool could) { }
}
