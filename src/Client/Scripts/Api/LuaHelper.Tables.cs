namespace Courtlark.Client;

/// <summary>
/// What scripts ask of tables. They can call any public method of any of them by the names of both:
/// LuaHelper.GetConfigDataString("CommonConfig", "GetString", { key = "sceneLoadingBg" }).
/// </summary>
public static partial class LuaHelper
{
    public static LuaTable? GetConfigDataLuaTable(string className, string methodName, LuaTable? args) =>
        new ConfigQuery(className, methodName, args).AsLuaTable();

    public static string? GetConfigDataString(string className, string methodName, LuaTable? args) =>
        new ConfigQuery(className, methodName, args).AsString();

    public static int GetConfigDataInt32(string className, string methodName, LuaTable? args) =>
        new ConfigQuery(className, methodName, args).AsInt32();

    public static uint GetConfigDataUInt32(string className, string methodName, LuaTable? args) =>
        new ConfigQuery(className, methodName, args).AsUInt32();

    public static LuaTable? GetConfigDataIEnumerable(string className, string methodName, LuaTable? args) =>
        new ConfigQuery(className, methodName, args).AsIEnumerable();

    public static LuaTable? GetConfigDataIList(string className, string methodName, LuaTable? args) =>
        new ConfigQuery(className, methodName, args).AsIList();

    public static LuaTable? GetConfigDataIDictionary(string className, string methodName, LuaTable? args) =>
        new ConfigQuery(className, methodName, args).AsIDictionary();
}
