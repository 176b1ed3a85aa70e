using System.IO.Compression;

namespace Courtlark.Client;

/// <summary>Updates the client: here it fetches the listed packages and unpacks them over the data folder. All of this runs on the download thread.</summary>
public sealed partial class VersionUpdateManager
{
    const int UNPACK_BUFFER = 2048;

    /// <summary>Milliseconds between two packages, in which the player sees the new version.</summary>
    const int PACKAGE_PAUSE = 100;

    int m_ZipIncludFileCount, m_ZIPExtractfileCount;

    /// <summary>The last package held the client's own library.</summary>
    public bool m_ZipContainDLL { get; private set; }

    string m_UpdateRootDirectory => $"{m_PersistentDataPath}/update/";

    /// <summary>Ends with <see cref="OnUpdateFinished"/>, or with one queued tip. What was applied until then stays applied.</summary>
    public void DownLoadRes()
    {
        ShowChecking("正在检查资源更新信息...");
        if (IsHaveResNeedLoad())
        {
            OnChangeProgressBarGoState?.Invoke(true);
            OnChangeCheckingTipsState?.Invoke(false);
        }
        try
        {
            Directory.CreateDirectory(m_UpdateRootDirectory);
            foreach (var package in m_NeedLoadResVerList)
                if (Apply(package) is not TipsMessage.NONE and var failure)
                {
                    QueueTip(failure);
                    return;
                }
            Directory.Delete(m_UpdateRootDirectory, recursive: true);
        }
        catch (Exception error) when (SafeFiles.IsFileError(error))
        {
            Log.Error($"error:{error}");
            QueueTip(TipsMessage.VersionUpdateFaildExtractZipError);
            return;
        }
        OnUpdateFinished?.Invoke();
    }

    /// <summary>Throws away what a download left that nobody offers any more.</summary>
    public void ClearDownloads()
    {
        try
        {
            if (Directory.Exists(m_UpdateRootDirectory))
                Directory.Delete(m_UpdateRootDirectory, recursive: true);
        }
        catch (Exception error) when (SafeFiles.IsFileError(error))
        {
            Log.Warning($"Old downloads cannot be deleted: {error.Message}");
        }
    }

    /// <summary>The version is raised last: after a kill at any point the same package is listed, and applied, again.</summary>
    TipsMessage Apply(ResVersionInfo package)
    {
        var folder = Directory.CreateDirectory($"{m_UpdateRootDirectory}{package.AllVersion}/");
        var download = new Downloader(package.Url, folder.FullName) { onDownLoadPeracent = OnDownLoadPeracent, mostBytes = package.ZipSize };
        if (!download.Download())
            return TipsMessage.VersionUpdateFaildNetWorkError;
        Log.Info("Download over!!!");
        if (!CheckMd5(download.filePath, package.md5Str))
        {
            File.Delete(download.filePath);
            return TipsMessage.VersionUpdateFaildCheckCRCError;
        }
        if (!ExtractZip(download.filePath, $"{m_PersistentDataPath}/"))
            return TipsMessage.VersionUpdateFaildExtractZipError;
        DelUnUseFile();
        PatchedScripts.EndTrial();
        GlobalConst.ResVersion = package.ResVer;
        CommonFunction.SaveResVersion();
        UpdateStep(UpdateStepType.ChangeVersionLabel, package.ResVer);
        Thread.Sleep(PACKAGE_PAUSE);
        return TipsMessage.NONE;
    }

    public static bool CheckMd5(string file, string? expected)
    {
        if (string.IsNullOrEmpty(expected))
            return true;
        using var stream = File.OpenRead(file);
        return PackUtils.GetMD5Str(stream) == expected;
    }

    /// <summary>A package that is broken itself is deleted, so that the next attempt fetches it again; one that could not be written out stays.</summary>
    public bool ExtractZip(string zipPath, string targetFolder)
    {
        (m_ZIPExtractfileCount, m_ZipContainDLL) = (0, false);
        if (!File.Exists(zipPath))
        {
            Log.Error("zip file is not exists!!!");
            return false;
        }
        try
        {
            using var zip = ZipFile.OpenRead(zipPath);
            Extract(zip, targetFolder);
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"error:{error}");
            if (!SafeFiles.IsFileError(error))
                File.Delete(zipPath);
            return false;
        }
    }

    void Extract(ZipArchive zip, string targetFolder)
    {
        Directory.CreateDirectory(targetFolder);
        m_ZipIncludFileCount = zip.Entries.Count;
        // Every name is checked before the first file is replaced.
        var entries = zip.Entries.Where(entry => entry.FullName != "").Select(entry => (entry, TargetOf(entry, targetFolder))).ToList();
        foreach (var (entry, path) in entries)
        {
            if (Path.EndsInDirectorySeparator(path))
            {
                Directory.CreateDirectory(path);
                continue;
            }
            m_ZipContainDLL |= entry.FullName.Contains(GetType().Module.Name, StringComparison.Ordinal);
            using var source = entry.Open();
            SafeFiles.Replace(path, target => source.CopyTo(target, UNPACK_BUFFER));
            OnDecompressionPeracent?.Invoke((float)++m_ZIPExtractfileCount / m_ZipIncludFileCount);
        }
    }

    static string TargetOf(ZipArchiveEntry entry, string targetFolder)
    {
        var path = SafeFiles.Inside(targetFolder, entry.FullName) ?? throw new InvalidDataException($"{entry.FullName} leaves the target folder.");
        return SafeFiles.IsPrivate(path) ? throw new InvalidDataException($"{entry.FullName} is private: no patch may replace it.") : path;
    }

    /// <summary>Deletes the files that "dell_list.txt", which comes in a package, names below the platform folder.</summary>
    public void DelUnUseFile()
    {
        var folder = Path.Combine(m_PersistentDataPath, GlobalConst.GamePlatPath);
        var list = Path.Combine(folder, "dell_list.txt");
        Log.Info($"version path=>{list}");
        if (!File.Exists(list))
        {
            Log.Info("没有需要删除的文件!!! dell_list.txt为空！");
            return;
        }
        try
        {
            foreach (var file in File.ReadAllLines(list).Select(line => SafeFiles.Inside(folder, $"./{line}")).OfType<string>())
            {
                Log.Info($"dell file{file}");
                if (File.Exists(file))
                    File.Delete(file);
                else
                    Log.Warning($"file is not exists:{file}");
            }
        }
        catch (Exception error) when (SafeFiles.IsFileError(error))
        {
            Log.Error($"{error.StackTrace}");
        }
    }
}
