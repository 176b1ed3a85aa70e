namespace Courtlark.Engine;

public static class Prefs
{
    public static int Get(string key, int missing) => default!;
    public static string Get(string key, string missing) => default!;
    public static bool Has(string key) => default!;
    public static void Set(string key, int value) { }
    public static void Set(string key, string value) { }
    public static void Delete(string key) { }
    public static void DeleteAll() { }
    public static void Save() { }
}
