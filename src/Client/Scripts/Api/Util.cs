using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Courtlark.Client;

/// <summary>Hashes, log lines with a stack trace and memory clean-up, for scripts.</summary>
public static class Util
{
    static readonly HashSet<string> wrapNames = [];
    static string? wrapFile;

    public static bool isApplePlatform => OperatingSystem.IsMacOS() || OperatingSystem.IsIOS();

    /// <summary>Where a script's source lies.</summary>
    public static string LuaPath(string name) => $"{App.PackagedFolder}/Lua/{name}{(name.EndsWith(".lua", StringComparison.OrdinalIgnoreCase) ? "" : ".lua")}";

    public static void Log(string text, string stackTrace) => Write(LogKind.Log, text, stackTrace);

    public static void LogWarning(string text, string stackTrace) => Write(LogKind.Warning, text, stackTrace);

    public static void LogError(string text, string stackTrace) => Write(LogKind.Error, text, stackTrace);

    /// <summary>The error display shows stack traces by itself, so its warnings and errors get the text alone.</summary>
    static void Write(LogKind kind, string text, string stackTrace)
    {
        Engine.Log.Write(kind, ErrorDisplay.IsEnabled && kind != LogKind.Log ? text : $"{text}\n{stackTrace}");
        if (ErrorDisplay.IsEnabled)
            ErrorDisplay.SupplementLastLogStackTrace($"\n{stackTrace}");
    }

    public static void ClearMemory()
    {
        GC.Collect();
        Assets.Sweep();
        LuaScriptMgr.Instance?.LuaGC();
    }

    public static string md5(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    public static string HashToMD5Hex(string text) => md5(text);

    public static string md5file(string path)
    {
        try
        {
            using var file = File.OpenRead(SafeFiles.Readable(path) ?? throw new IOException($"{path}: outside the data folder, or private"));
            return Convert.ToHexStringLower(MD5.HashData(file));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ArgumentException)
        {
            throw new IOException($"md5file() fail, error:{error.Message}", error);
        }
    }

    /// <summary>For developers: notes a class name in this run's class-name log, once.</summary>
    public static void AddWrap(string className)
    {
        if (!wrapNames.Add(className))
            return;
        wrapFile ??= $"{Guid.NewGuid()}{DateTime.Now.ToString("_yyyy_MM_dd_HH_mm_ss", CultureInfo.InvariantCulture)}.txt";
        var folder = Directory.CreateDirectory($"{App.DataFolder}//unitylog//");
        File.AppendAllLines(Path.Combine(folder.FullName, wrapFile), [className]);
    }

    /// <summary>Each name is on the disk as soon as it is added.</summary>
    public static void SaveWrapList() { }

    /// <summary>0: nothing is missing. Classes are bound at run time, without generated files.</summary>
    public static int CheckRuntimeFile() => 0;

    public static bool CheckEnvironment() => true;
}
