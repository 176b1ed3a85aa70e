using System.Diagnostics.CodeAnalysis;

namespace GameCore;

/// <summary>The folder of shipped files and the writable cache folder. Both paths end with a slash.</summary>
public static class CGamePath
{
    /// <summary>Until they are set, both follow the running engine.</summary>
    [AllowNull] public static string StreamingPath { get => field ?? $"{App.PackagedFolder}/"; set; }
    [AllowNull] public static string CachePath { get => field ?? $"{App.DataFolder}/"; set; }
    public static string ResPath => MakeCachePath("res/");

    public static string MakeCachePath(string file) => CachePath + file;
    public static string MakeStreamingPath(string file) => StreamingPath + file;

    /// <summary>A plain path, since the file system gets it.</summary>
    public static string MakeFullPath(string file) => MakeCachePath(file);
    public static string MakeFullStreamingUrl(string file) => $"file:///{MakeStreamingPath(file)}";
    public static string MakeFullCachePath(string file) => $"file://{MakeCachePath(file)}";

    public static string AppendDirectoryChar(string? dir) => string.IsNullOrEmpty(dir) ? "" : dir.EndsWith('\\') ? dir : dir + '\\';
    public static string? Standardize(string? path) => string.IsNullOrEmpty(path) ? null : CCommonPath.GetKerroPath(path);

    public static void ClearCachePath(string dir)
    {
        if (Directory.Exists(MakeCachePath(dir)))
            ClearFolder(MakeCachePath(dir));
    }

    /// <summary>Deletes files, never folders. A folder that holds no file itself is passed over with all below it, and so is a link to one.</summary>
    public static void ClearFolder(string dir)
    {
        foreach (var entry in new DirectoryInfo(dir).GetFileSystemInfos())
            if (entry is FileInfo file)
                TryDelete(file);
            else if (entry is DirectoryInfo { LinkTarget: null } folder && folder.EnumerateFiles().Any())
                ClearFolder(folder.FullName);
    }

    static void TryDelete(FileInfo file)
    {
        try
        {
            if (file.IsReadOnly)
                file.Attributes = FileAttributes.Normal;
            file.Delete();
        }
        catch (Exception error) when (SafeFiles.IsFileError(error))
        {
            // A file that is in use stays; the others still go.
        }
    }
}
