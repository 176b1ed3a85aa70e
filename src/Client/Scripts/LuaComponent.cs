namespace Courtlark.Client;

/// <summary>Binds a screen to the script that runs it.</summary>
public sealed class LuaComponent : Component
{
    [Setting] public string scriptFile = "";
    public LuaTable? table;
    public string? m_ResPath;

    public static void clearCache() { }

    public void Set(string key, object? value) => table?.Set(key, value);
}
