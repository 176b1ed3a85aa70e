namespace Courtlark.Engine;

public static class Assets
{
    public static T? Load<T>(string path) where T : class => default!;
    public static List<T> LoadAll<T>(string folder) where T : class => default!;
    public static Loading Sweep() => default!;
}
