namespace Courtlark.Client;

/// <summary>The one-line files that direct the splash images and the intro movie.</summary>
static class LaunchConfig
{
    /// <summary>The copy that a patch has brought, else the shipped one.</summary>
    public static string Locate(string name) => Path.Combine(File.Exists(Path.Combine(App.DataFolder, name)) ? App.DataFolder : App.PackagedFolder, name);

    /// <summary>Null when the file cannot be read.</summary>
    public static string? FirstLine(string file)
    {
        try
        {
            return File.ReadLines(file).FirstOrDefault("");
        }
        catch (Exception error) when (SafeFiles.IsFileError(error))
        {
            Log.Error($"读取配置文件失败===>{error.Message}");
            return null;
        }
    }
}
