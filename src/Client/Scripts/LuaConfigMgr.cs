using System.Collections;

namespace Courtlark.Client;

/// <summary>The tables' methods by name, as in <see cref="LuaHelper"/>; here a method without an answer is an error.</summary>
public static class LuaConfigMgr
{
    public static LuaTable? GetConfigDataLuaTable(string className, string methodName, LuaTable? args) =>
        LuaHelper.GetConfigDataLuaTable(className, methodName, args, mustAnswer: true);

    public static int GetConfigDataInt32(string className, string methodName, LuaTable? args) =>
        LuaHelper.GetConfigDataInt32(className, methodName, args, mustAnswer: true);

    public static uint GetConfigDataUInt32(string className, string methodName, LuaTable? args) =>
        LuaHelper.GetConfigDataUInt32(className, methodName, args, mustAnswer: true);

    public static LuaTable? GetConfigDataIEnumerable(string className, string methodName, LuaTable? args) =>
        LuaHelper.GetConfigDataIEnumerable(className, methodName, args, mustAnswer: true);

    public static LuaTable? GetConfigDataIList(string className, string methodName, LuaTable? args) =>
        LuaHelper.GetConfigDataIList(className, methodName, args, mustAnswer: true);

    public static LuaTable? GetConfigDataIDictionary(string className, string methodName, LuaTable? args) =>
        LuaHelper.GetConfigDataIDictionary(className, methodName, args, mustAnswer: true);

    /// <summary>Dictionaries of unsigned numbers, in one another to any depth, as tables in one another.</summary>
    public static LuaTable? GenerateuintDict(IDictionary dictionary)
    {
        var table = LuaTool.CreateLuaTable();
        foreach (DictionaryEntry entry in dictionary)
        {
            if ((IsStrange(entry.Key) ? entry.Key : IsStrange(entry.Value) ? entry.Value ?? "" : null) is { } strange)
            {
                Log.Error($"illegal type of key:{strange.GetType().Name}");
                return null;
            }
            if (Convert(entry.Key) is { } key)
                table.Set(key, Convert(entry.Value));
        }
        return table;

        static bool IsStrange(object? value) => value is not (uint or IDictionary);
        static object? Convert(object? value) => value is IDictionary inner ? GenerateuintDict(inner) : value;
    }
}
