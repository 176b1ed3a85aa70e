/*
 * Answers requests to share with a tip or with nothing, and turns pictures into PNG bytes or
 * files. The sending methods mostly go through Refuse, which stays silent while the login
 * manager's review state is on. The loaders are coroutines that hand their result to a callback,
 * and CopyTextureToPath chains LoadTexture with SavePicture to get from a content texture to a
 * file path.
 */
namespace SDKManager;

public delegate void ShareCallBack(int ret, string msg);

/// <param name="png">Null after a failure.</param>
public delegate void LoadFinish(byte[]? png);

/// <summary>Sharing to the two messengers, which this client cannot reach: the player is told that the messenger is not installed.</summary>
public sealed class ShareManager : Singleton<ShareManager>
{
    /// <summary>
    /// SendToFriendWithUrl adds callbacks here; the other sending methods neither store nor call
    /// theirs.
    /// </summary>
    public ShareCallBack? OnShare;

    static bool IsInReview => LoginManager.Instance.iOS_Raeview_State;

    public void Init() { }

    public static void SendToPimWithPhoto(eSharePlat scene, string imagePath, ShareCallBack? callback) => Refuse(SDKInternalErrorCode.Pim_NOT_INSTALL);

    public static void SendToPimWithUrl(eSharePlat scene, string url, string title, string desc, string imagePath, ShareCallBack? callback) =>
        Refuse(SDKInternalErrorCode.Pim_NOT_INSTALL);

    public static void SendToToloWithPhoto(eSharePlat scene, ShareTag tag, string imagePath, string messageExt, ShareAction messageAction, ShareCallBack? callback) { }

    public static void SendToToloWithUrl(eSharePlat scene, string url, ShareTag tag, string imagePath, string title, string desc, string ext, ShareCallBack? callback) =>
        Refuse(SDKInternalErrorCode.Tolo_NOT_INSTALL);

    public static void SendToTolo(ShareTag tag, string openId, string imagePath, string title, string desc, string ext, ShareCallBack? callback) =>
        Refuse(SDKInternalErrorCode.Tolo_NOT_INSTALL);

    /// <summary>
    /// Calls ShowTip directly, so the tip appears in the review state too.
    /// </summary>
    public static void SendToToloGroup(int type, int subtype, string uuid, string title, string desc, long tag, string imageUrl, string messageExt) =>
        ShowTip(SDKInternalErrorCode.Tolo_NOT_INSTALL);

    public static void SendToFriendWithUrl(ShareToFriendData share, ShareCallBack? callback)
    {
        if (IsInReview)
            return;
        // For the two chats the callback stays subscribed after the tip and is not called here.
        // For the zone or the timeline it is called at once with 0 and an empty message, then
        // removed. In the review state the method has already returned, so nothing is subscribed.
        Instance.OnShare += callback;
        Log.Info($"SendToFriendWithUrl {share.plat}");
        if (share.plat == eSharePlat.ToloScene_Session)
            ShowTip(SDKInternalErrorCode.Tolo_NOT_INSTALL);
        else if (share.plat == eSharePlat.PimScene_Session)
            ShowTip(SDKInternalErrorCode.Pim_NOT_INSTALL);
        else
        {
            callback?.Invoke(0, "");
            Instance.OnShare -= callback;
        }
    }

    static void Refuse(SDKInternalErrorCode why)
    {
        if (!IsInReview)
            ShowTip(why);
    }

    /// <summary>The text table has a row under each code's name.</summary>
    static void ShowTip(SDKInternalErrorCode why) => CommonFunction.ShowTip(CommonFunction.GetConstString($"{why}"));

    /// <summary>
    /// Runs over several steps and calls back once on each path that has a callback, with null if
    /// the file is missing, unreadable or no picture.
    /// </summary>
    public static IEnumerator<Wait> LoadFileTexture(string path, LoadFinish? callback)
    {
        if (callback == null)
        {
            Log.Error($"LoadTexture with no callback for : {path}");
            yield break;
        }
        if (!File.Exists(path))
        {
            Log.Error($"LoadTexture with no path for : {path}");
            callback(null);
            yield break;
        }
        var reading = File.ReadAllBytesAsync(path);
        yield return Wait.Until(reading);
        // Result would throw after a failed read, so success is tested first. If the read worked
        // but gave no picture, Exception is null and the log falls back to its own message.
        var texture = reading.IsCompletedSuccessfully ? Texture.Read(reading.Result) : null;
        if (texture == null)
            Log.Error(reading.Exception?.InnerException?.Message ?? $"{path} is no picture");
        callback(texture?.ToPng());
    }

    public static IEnumerator<Wait> LoadTexture(string path, LoadFinish? callback)
    {
        if (callback == null)
        {
            Log.Error("LoadTexture with no callback for ");
            yield break;
        }
        yield return Wait.Frame;
        Log.Info($"texture path is {path}");
        // A resource that is missing or of another type becomes null here, and the callback then
        // gets null.
        var texture = ResourceLoadManager.Instance.GetResources(path, false, ResourceTag.etDefault) as Texture;
        yield return Wait.Frame;
        callback(texture?.ToPng());
    }

    /// <summary>Writes a texture of the content into the picture folder, and calls back with the file's path or with "".</summary>
    public static void CopyTextureToPath(string? texture, string? file, Action<string> callBack)
    {
        // This path calls back before the method returns; the other one calls back from the
        // coroutine, some frames later.
        if (string.IsNullOrEmpty(texture) || string.IsNullOrEmpty(file))
        {
            Log.Info($"Error Path : texture => {texture}\n path => {file}");
            callBack("");
        }
        else
            EngineFramework.Instance.Run(LoadTexture(texture, png => callBack(png == null ? "" : SavePicture(file, png))));
    }

    static string SavePicture(string file, byte[] png)
    {
        try
        {
            // A missing folder and a name that leads outside it both throw here, before anything
            // is written. An existing file of that name is overwritten.
            var path = SafeFiles.Inside(ScreenShotUtil.GetPictureCachePath(create: true) ?? throw new IOException("There is no picture folder."), file)
                ?? throw new IOException($"{file} is not inside the picture folder.");
            File.WriteAllBytes(path, png);
            return path;
        }
        catch (Exception error) when (SafeFiles.IsFileError(error))
        {
            Log.Error(error.Message);
            return "";
        }
    }
}
