namespace Courtlark.Engine;

public static class Assets
{
    public static T? Load<T>(string path) where T : class => default!;
    public static List<T> LoadAll<T>(string folder) where T : class => default!;
    internal static string? ReadText(string path) => File.Exists(Path.Combine("content", path)) ? File.ReadAllText(Path.Combine("content", path)) : null;
    public static Loading Sweep() => default!;
}
