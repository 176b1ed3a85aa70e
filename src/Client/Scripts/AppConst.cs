namespace Courtlark.Client;

/// <summary>The switches of a Lua bridge, as constants. <see cref="LuaScriptMgr"/> reads none of them.</summary>
public static class AppConst
{
    public const bool UsePbc = true;
    public const bool UseLpeg = true;
    public const bool UsePbLua = true;
    public const bool UseCJson = false;
    public const bool UseSproto = true;
    public const bool AutoWrapMode = true;

    public static string ScriptRootPath => Path.Combine(AppContext.BaseDirectory, "Lua");
}
