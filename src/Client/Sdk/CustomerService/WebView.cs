namespace Code.Tools;

/// <summary>Shows the feedback centre or another web page over the game, below a black header with a close area. It is used once.</summary>
public sealed class WebView : Component
{
    /// <summary>Pixels.</summary>
    const float HeaderHeight = 100, ButtonWidth = 54, Padding = 100;
    const int DefaultTextZoom = 100, TopMarginC = 100;
    const string WebViewObjectName = "WebViewObject", FileProtocolPrefix = "file://", HttpProtocolPrefix = "http", PageExtension = ".html";

    /// <summary>The page comes last, so that what it needs is there when it loads.</summary>
    static readonly string[] localFileExtensions = [".jpg", ".js", PageExtension];
    static readonly TextStyle closeMarkStyle = new(32);

    Action? _onClose;
    string _url = "";
    WebViewObject? webViewObject;

    /// <summary>The first two are not applied.</summary>
    public readonly record struct WebViewConfiguration(int BitmapRefreshCycle, int DevicePixelRatio, int TopMargin, int TextZoom, bool InitialVisibility)
    {
        public static WebViewConfiguration Default => new(1, 1, TopMarginC, DefaultTextZoom, true);
    }

    /// <param name="url">A remote address, or the name of a page that ships with the game.</param>
    public IEnumerator<Wait> OpenUrl(string url, Action? onClose)
    {
        (_url, _onClose) = (url, onClose);
        Log.Info($"WebView OpenUrl url:{url}");
        if (string.IsNullOrEmpty(url))
        {
            Log.Error("URL is not set for ExampleWebview.");
            yield break;
        }
        var view = webViewObject = new SceneObject(WebViewObjectName).Add<WebViewObject>();
        view.Dismissed = Close;
        view.Init();
        yield return Wait.Until(() => webViewObject == null || view.IsInitialized);
        if (webViewObject == null)
            yield break;
        Configure(view, WebViewConfiguration.Default);
        yield return Wait.Until(LoadContentAsync());
    }

    public IEnumerator<Wait> LoadContentAsync()
    {
        if (IsRemoteUrl(_url))
            LoadRemoteUrl(_url);
        else
            yield return Wait.Until(LoadLocalFilesAsync(_url));
    }

    /// <summary>Copies a shipped page, and the picture and script of its name, to the cache folder and loads it from there.</summary>
    public IEnumerator<Wait> LoadLocalFilesAsync(string page)
    {
        foreach (var extension in localFileExtensions)
        {
            var name = page.Replace(PageExtension, extension);
            if (SafeFiles.Inside(App.CacheFolder, name) is not { } destination)
            {
                Log.Error($"WebView: the page '{page}' lies outside the game's folder");
                yield break;
            }
            var source = Path.Join(App.PackagedFolder, name);
            if (!File.Exists(source))
                continue;
            try
            {
                WriteFileToCache(destination, File.ReadAllBytes(source));
            }
            catch (Exception error) when (SafeFiles.IsFileError(error))
            {
                Log.Error($"Error reading {source}: {error.Message}");
                continue;
            }
            if (extension == PageExtension)
                LoadLocalHtmlFile(destination);
        }
    }

    public static bool IsRemoteUrl(string url) => url.StartsWith(HttpProtocolPrefix, StringComparison.Ordinal);
    public static string EncodeUrl(string url) => url.Replace(" ", "%20");
    public static void WriteFileToCache(string path, byte[] bytes) => SafeFiles.Replace(path, file => file.Write(bytes));

    public void LoadRemoteUrl(string url) => webViewObject?.LoadURL(EncodeUrl(url));
    public void LoadLocalHtmlFile(string path) => webViewObject?.LoadURL(FileProtocolPrefix + EncodeUrl(path));

    protected override void OnOverlay()
    {
        Overlay.Area(new(0, 0, Device.Width, HeaderHeight), new(0, 0, 0)).Dispose();
        var right = Device.Width - Padding;
        // The mark is drawn first: of two controls under a finger, the later one takes it.
        Overlay.Button(new(right - ButtonWidth, (HeaderHeight - ButtonWidth) / 2, ButtonWidth, ButtonWidth), "×", closeMarkStyle);
        if (Overlay.InvisibleButton(new(right - HeaderHeight, 0, HeaderHeight, HeaderHeight)))
            Close();
    }

    static void Configure(WebViewObject view, WebViewConfiguration configuration)
    {
        view.SetMargins(0, configuration.TopMargin, 0, 0);
        view.SetTextZoom(configuration.TextZoom);
        view.SetVisibility(configuration.InitialVisibility);
        view.SetCameraAccess(true);
    }

    void Close()
    {
        Log.Info("WebView closed");
        webViewObject?.SetVisibility(false);
        webViewObject?.Object.Destroy();
        var onClose = _onClose;
        (webViewObject, _onClose) = (null, null);
        onClose?.Invoke();
        Object.Destroy();
    }
}
