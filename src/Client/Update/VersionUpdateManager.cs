using System.Text.Json;

namespace Courtlark.Client;

/// <summary>
/// Decides whether this client may start, or whether it or its content is too old. It drives the update screen
/// through a queue of steps and through callbacks, both of which the download thread uses as well.
/// </summary>
public sealed partial class VersionUpdateManager : Singleton<VersionUpdateManager>
{
    const int MEGABYTE = 1024 * 1024;

    public Action<float>? OnDecompressionPeracent;
    public Action<long, long>? OnDownLoadPeracent;
    public Action? OnUpdateFinished;
    public Action<TipsMessage>? OnUpdateTips;
    public Action<string>? OnUpdateCheckingTips;
    public Action<bool>? OnChangeCheckingTipsState;
    public Action<bool>? OnChangeProgressBarGoState;

    /// <summary>The page that offers a newer application.</summary>
    public string BIGVersionDonwLoaderUrl = BuildParamGetter.DownloadPageUrl;

    readonly List<ResVersionInfo> m_NeedLoadResVerList = [];
    readonly List<UpdateStep> UpdateStepList = [];
    readonly string m_PersistentDataPath = App.DataFolder;

    public static string streamingAssetsPath => App.PackagedFolder;

    public bool IsHaveResNeedLoad() => m_NeedLoadResVerList.Count > 0;

    /// <summary>Whole megabytes.</summary>
    public float GetUpdateResSize() => (float)Math.Truncate(m_NeedLoadResVerList.Sum(package => (double)package.ZipSize) / MEGABYTE);

    /// <summary>From any thread.</summary>
    public void UpdateStep(UpdateStepType step, object? parameter = null)
    {
        lock (UpdateStepList)
            UpdateStepList.Add(new(step, parameter));
    }

    /// <summary>Takes all queued steps; null when there are none.</summary>
    public List<UpdateStep>? GetUpdateStepList()
    {
        lock (UpdateStepList)
        {
            if (UpdateStepList.Count == 0)
                return null;
            List<UpdateStep> steps = [.. UpdateStepList];
            UpdateStepList.Clear();
            return steps;
        }
    }

    /// <summary>Patches belong to the application that fetched them: another version throws them away.</summary>
    public void CheckAppData()
    {
        ShowChecking("正在检查应用版本信息...");
        try
        {
            if (Prefs.Get(GlobalConst.APP_VERSION_KEY, "") != BuildParamGetter.AppVersion)
                foreach (var name in (string[])[GlobalConst.GamePlatPath, "MovieSamples"])
                    Empty(new(Path.Combine(m_PersistentDataPath, name)));
            UpdateStep(UpdateStepType.CheckAppResVersionInfo);
        }
        catch (Exception error) when (SafeFiles.IsFileError(error))
        {
            Log.Error(error.Message);
            QueueTip(TipsMessage.CheckAppResVersionError);
        }
    }

    static void Empty(DirectoryInfo folder)
    {
        if (!folder.Exists)
            return;
        foreach (var subfolder in folder.GetDirectories())
            subfolder.Delete(recursive: true);
        foreach (var file in folder.GetFiles())
            file.Delete();
    }

    /// <summary>The resource version is the larger of the shipped one and the one that patches have reached.</summary>
    public IEnumerator<Wait> CheckAppResVersion()
    {
        Prefs.Set(GlobalConst.APP_VERSION_KEY, BuildParamGetter.AppVersion);
        Prefs.Save();
        ShowChecking("正在检查资源版本信息...");
        yield return Wait.Frame;
        try
        {
            var shipped = ReadVersion(VersionFile(streamingAssetsPath), "StreamingAsstes");
            var patched = VersionFile(m_PersistentDataPath);
            GlobalConst.ResVersion = Math.Max(shipped, File.Exists(patched) ? ReadVersion(patched, "PersistentDataPath") : 0);
            CommonFunction.SaveResVersion();
        }
        catch (Exception error) when (SafeFiles.IsFileError(error))
        {
            Log.Error(error.Message);
            QueueTip(TipsMessage.CheckAppResVersionError);
            yield break;
        }
        UpdateStep(UpdateStepType.ChangeVersionLabel, GlobalConst.ResVersion);
        UpdateStep(UpdateStepType.CheckVersionInfo);
    }

    static string VersionFile(string root) => Path.Combine(root, GlobalConst.GamePlatPath, GlobalConst.ResVersionFileName);

    static int ReadVersion(string file, string place)
    {
        if (!int.TryParse(File.ReadAllText(file), out var version))
            Log.Error($"{place} version.txt Config is error!!!must be int");
        return version;
    }

    public IEnumerator<Wait> CheckUpdateInfo()
    {
        ShowChecking("正在检查更新信息...");
        m_NeedLoadResVerList.Clear();
        if (FriendsGame.Joined is { } friend)
        {
            if (friend.Version == GlobalConst.ShortVersion)
                UpdateStep(UpdateStepType.CheckNetState);
            else
                QueueTip(TipsMessage.FriendsVersionDiffers);
            yield break;
        }
        var request = new HttpHelper().GetResponseAsync(GlobalConst.Url_Resourcelist);
        yield return Wait.Until(() => request.IsCompleted);
        if (request.Error == "")
            TakeUpdateInfo(request.Content!);
        else if (ThirdPartManager.IsNetworkRestricted())
            UpdateStep(UpdateStepType.NetworkRestricted, TipsMessage.NetworkRestricted);
        else
            QueueTip(TipsMessage.VersionUpdateFaildNetWorkError);
    }

    internal void TakeUpdateInfo(string reply)
    {
        TipsMessage tip;
        try
        {
            tip = ReadUpdateInfo(JsonElement.Parse(reply));
        }
        catch (Exception error) when (JsonReply.IsMalformed(error))
        {
            Log.Error($"The update information is malformed: {error.Message}");
            tip = TipsMessage.VersionUpdateFaildConfigError;
        }
        if (tip == TipsMessage.NONE)
            UpdateStep(UpdateStepType.CheckNetState);
        else
            OnUpdateTips?.Invoke(tip);
    }

    /// <summary>Returns what the player must be told before patching. Of application versions only the third part is compared.</summary>
    TipsMessage ReadUpdateInfo(JsonElement info)
    {
        BIGVersionDonwLoaderUrl = info.Text("Url");
        if (info.Text("Ret") == "0")
            return TipsMessage.VersionUpdateForce;
        if (CheckResUpdateList(info.GetProperty("Version")))
            return TipsMessage.VersionUpdateFaildConfigError;
        AppVersionFormat lowest = new(info.Text("AllowLowVer")), newest = new(info.Text("CurrentVer")), own = new(BuildParamGetter.AppVersion);
        return !lowest.IsValide || !newest.IsValide || !own.IsValide ? TipsMessage.VersionUpdateFaildConfigError
            : own.LastVer < lowest.LastVer ? TipsMessage.VersionUpdateForce
            : own.LastVer < newest.LastVer ? TipsMessage.VersionUpdateFree
            : TipsMessage.NONE;
    }

    /// <summary>Reads the list of packages; true on an error. A version names a folder, so it must be digits only.</summary>
    public bool CheckResUpdateList(JsonElement packages)
    {
        m_NeedLoadResVerList.Clear();
        foreach (var package in packages.EnumerateArray())
        {
            var parts = package.Text("Ver").Split('.');
            if (parts.Length != 5 || !parts.All(part => part.Length > 0 && part.All(char.IsAsciiDigit))
                || !int.TryParse(parts[2], out var client) || !int.TryParse(parts[4], out var resources) || !long.TryParse(package.Text("Size"), out var size))
            {
                m_NeedLoadResVerList.Clear();
                return true;
            }
            m_NeedLoadResVerList.Add(new(client, resources, string.Concat(parts), package.Text("Url"), size, IsJsonHasKey(package, "md5") ? package.Text("md5") : null));
        }
        return false;
    }

    public static bool IsJsonHasKey(JsonElement record, string key) => record.ValueKind == JsonValueKind.Object && record.TryGetProperty(key, out _);

    void QueueTip(TipsMessage tip) => UpdateStep(UpdateStepType.ShowTipsMessage, tip);

    void ShowChecking(string text)
    {
        OnChangeProgressBarGoState?.Invoke(false);
        OnUpdateCheckingTips?.Invoke(text);
    }
}
