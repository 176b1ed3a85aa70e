namespace SDKManager;

/// <summary>Has the device open web addresses, and takes local notifications, which nothing delivers here.</summary>
public sealed class SDKTools : Singleton<SDKTools>
{
    public bool inited { get; private set; }

    /// <summary>Each notification that was accepted, for a service that would deliver it.</summary>
    public event Action<string>? PushAccepted;

    public void init() => inited = true;

    public void OpenUrl(string? url)
    {
        if (string.IsNullOrEmpty(url))
            Log.Warning("Attempt to open empty url!");
        else
            CommonFunction.OpenURL(url);
    }

    public void SetPush(string pushInfo, bool online, string time)
    {
        if (online)
            Log.Error($"online push is not supported at present info:{pushInfo}");
        else
            PushAccepted?.Invoke(pushInfo);
    }

    // Scripts call these three; they have no effect in this client.
    public void OpenFullScreenWebViewWithJson(string info) { }
    public void RNReportInfo(string info) { }
    public void RNLogout() { }
}
