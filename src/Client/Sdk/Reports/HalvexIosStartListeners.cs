namespace HalvexSDK.Ovra;

/// <summary>Receives from iOS the address that the application was opened with, and reports the start to Ovra.</summary>
public sealed class HalvexIosStartListeners : Component
{
    public static HalvexIosStartListeners? Instance { get; private set; }

    public string OpenUrl { get; private set; } = "";
    public bool IsGetOpenUrl { get; private set; }

    public void OnLogStartApp(string openUrl)
    {
        (OpenUrl, IsGetOpenUrl) = (openUrl, true);
        Log.Info($"----HalvexIosStartListeners OnLogStartApp _openUrl {openUrl}");
        HalvexOvraSDK.Instance.LogStartApp();
    }

    protected override void OnCreated()
    {
        Instance = this;
        Object.SurvivesScenes = true;
    }
}
