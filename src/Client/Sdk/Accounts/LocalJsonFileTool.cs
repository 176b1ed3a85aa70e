namespace HalvexSDK;

public static class LocalJsonFileTool
{
    /// <summary>Empty when the file is missing.</summary>
    public static string ReadJsonByFile(string directory, string name)
    {
        var file = $"{directory}/{name}";
        return File.Exists(file) ? File.ReadAllText(file) : "";
    }

    /// <param name="path">The whole path of the file; the name is only checked.</param>
    public static void WriteJsonToFile(string? path, string? name, string text)
    {
        if (string.IsNullOrEmpty(path) || string.IsNullOrEmpty(name))
        {
            HalvexLog.Log("FilePath or fileName is null!");
            return;
        }
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder)
            Directory.CreateDirectory(folder);
        File.WriteAllText(path, text);
    }
}
