using HalvexSDK;

namespace Code.Tools;

/// <summary>The native view that shows web content over the game. It answers by messages to this object. A desktop has the system's browser instead.</summary>
public sealed class WebViewObject : Component
{
    const string OPTIONS = """
        {"transparent":false,"zoom":true,"userAgent":"","radius":0,"forceDarkMode":0,
        "modernView":true,"contentMode":0,"linkPreview":true,"swipeGestures":true,"separated":false}
        """;

    readonly NativeObject view = NativeSide.Create("WebView");

    /// <summary>Stands in the page's place while the browser has it, and gives keyboard and gamepad a way back.</summary>
    SceneObject? notice;

    /// <summary>The player has put the notice away.</summary>
    public Action? Dismissed { get; set; }

    public bool IsInitialized => !NativeSide.Current.IsAvailable || view.Call<bool>("IsInitialized");

    public void Init() => view.Call("Init", Object.Name, OPTIONS);
    public void SetMargins(int left, int top, int right, int bottom) => view.Call("SetMargins", left, top, right, bottom);
    public void SetTextZoom(int percent) => view.Call("SetTextZoom", percent);
    public void SetVisibility(bool isVisible) => view.Call("SetVisibility", isVisible);
    public void SetCameraAccess(bool isAllowed) => view.Call("SetCameraAccess", isAllowed);
    public void EvaluateJS(string script) => view.Call("EvaluateJS", script);

    public void LoadURL(string url)
    {
        if (NativeSide.Current.IsAvailable)
        {
            view.Call("LoadURL", url);
            return;
        }
        CommonFunction.OpenURL(url);
        var text = CommonFunction.WebPageAt(url) != null ? "The page opens in your browser." : "This page cannot be shown here.";
        notice = UIUtils.LoadConfirmTip(text, () => Dismissed?.Invoke(), null, "OK", "", showClose: false);
    }

    public void CallFromJS(string message) => Log.Info($"CallFromJS[{message}]");
    public void CallOnError(string message) => Log.Info($"CallOnError[{message}]");
    public void CallOnHttpError(string message) => Log.Info($"CallOnHttpError[{message}]");
    public void CallOnStarted(string message) => Log.Info($"CallOnStarted[{message}]");
    public void CallOnHooked(string message) => Log.Info($"CallOnHooked[{message}]");
    public void CallOnCookies(string message) => Log.Info($"CallOnCookies[{message}]");

    public void CallOnLoaded(string message)
    {
        Log.Info($"CallOnLoaded[{message}]");
        EvaluateJS("Game.call('ua=' + navigator.userAgent)");
    }

    protected override void OnDestroyed()
    {
        notice?.Destroy();
        view.Call("Destroy");
    }
}
