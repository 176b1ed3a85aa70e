/*
 * Accepts calls for web pages, reports and logout, and does nothing with them.
 */
namespace SDKManager;

// TODO
public sealed class SDKTools : Singleton<SDKTools>
{
    public void init() { }
    public void OpenUrl(string url) { }
    public void OpenFullScreenWebViewWithJson(string tips) { }
    public void RNReportInfo(string tips) { }
    public void RNLogout() { }
}
