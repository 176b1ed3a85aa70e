namespace Courtlark.Engine;

public static class Assets
{
    public static T? Load<T>(string path) where T : class => default!;
    public static List<T> LoadAll<T>(string folder) where T : class => default!;
    internal static string? ReadText(string path)
    {
        for (var folder = AppContext.BaseDirectory; folder != null; folder = Path.GetDirectoryName(folder))
            if (File.Exists(Path.Combine(folder, "content", path)))
                return File.ReadAllText(Path.Combine(folder, "content", path));
        return null;
    }

    public static Loading Sweep() => default!;
}
