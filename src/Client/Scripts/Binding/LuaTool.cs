using System.Collections;
using System.Reflection;

namespace Courtlark.Client;

/// <summary>Turns what the client holds into tables for scripts.</summary>
public static class LuaTool
{
    public static LuaTable CreateLuaTable() => new(LuaScriptMgr.Instance!, new());

    /// <summary>The keys are the texts "0", "1" and so on.</summary>
    public static LuaTable CreateLuaTable(IEnumerable sequence)
    {
        var table = CreateLuaTable();
        var key = 0;
        foreach (var element in sequence)
            table.Set((key++).ToString(), element);
        return table;
    }

    /// <summary>The keys are the numbers from 1 on.</summary>
    public static LuaTable CreateLuaTable(IList list) => Number(list, element => element);

    public static LuaTable CreateLuaTable(IDictionary dictionary) => Map(dictionary, value => value);

    public static LuaTable toLuaTable(IEnumerable sequence) => CreateLuaTable(sequence);
    public static LuaTable toLuaTable(IList list) => CreateLuaTable(list);
    public static LuaTable toLuaTable(IDictionary dictionary) => CreateLuaTable(dictionary);

    /// <summary>Each element becomes a table itself.</summary>
    public static LuaTable toLuaToTable(IList list) => Number(list, ObjectToLuaTable);
    public static LuaTable toLuaToTable(IDictionary dictionary) => Map(dictionary, ObjectToLuaTable);

    public static LuaTable? GetLuaTable<T>(T value) => ObjectToLuaTable(value);

    /// <summary>Its public properties and fields, by name.</summary>
    public static LuaTable? ObjectToLuaTable(object? value) => value == null ? null : CopyMembers(value, CreateLuaTable());

    internal static LuaTable CopyMembers(object value, LuaTable table)
    {
        foreach (var property in value.GetType().GetProperties(BindingFlags.Instance | BindingFlags.Public))
            if (property.CanRead && property.GetIndexParameters().Length == 0)
                table.Set(property.Name, property.GetValue(value));
        foreach (var field in value.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
            table.Set(field.Name, field.GetValue(value));
        return table;
    }

    static LuaTable Number(IList list, Func<object?, object?> convert)
    {
        var table = CreateLuaTable();
        for (var i = 0; i < list.Count; i++)
            table.Set(i + 1, convert(list[i]));
        return table;
    }

    static LuaTable Map(IDictionary dictionary, Func<object?, object?> convert)
    {
        var table = CreateLuaTable();
        foreach (DictionaryEntry entry in dictionary)
            table.Set(entry.Key, convert(entry.Value));
        return table;
    }
}
