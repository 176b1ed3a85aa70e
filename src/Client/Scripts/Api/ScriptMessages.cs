using System.Collections;
using System.Reflection;

namespace Courtlark.Client;

/// <summary>The scripts' module "pb": turns a table into the body of a message and back. A body is a text of bytes.</summary>
static class ScriptMessages
{
    public static Lua.LuaTable Open(LuaScriptMgr host)
    {
        var module = new Lua.LuaTable();
        module["encode"] = host.border.ToScript(new Func<string, LuaTable, byte[]>((name, fields) => Codec.Encode((Message)ToMessage(ClassOf(name), fields))));
        module["decode"] = host.border.ToScript(new Func<string, byte[], LuaTable>((name, body) => ToTable(Codec.Decode(ClassOf(name), body))));
        module["enum"] = host.border.ToScript(new Func<string, LuaTable>(Numbers));
        return module;
    }

    static Type ClassOf(string name) => MessageTypes.Find(name) ?? throw new ArgumentException($"there is no message {name}");

    /// <summary>The values of an enumeration of the schema, by their names.</summary>
    static LuaTable Numbers(string name)
    {
        var type = typeof(Message).Assembly.GetType(name) is { IsEnum: true } found ? found : throw new ArgumentException($"there is no enumeration {name}");
        var table = LuaTool.CreateLuaTable();
        foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Static))
            table[field.Name] = field.GetRawConstantValue();
        return table;
    }

    static object ToMessage(Type type, LuaTable fields)
    {
        var message = Activator.CreateInstance(type)!;
        foreach (var field in type.GetProperties())
        {
            var value = fields[field.Name];
            if (value is LuaTable inner && typeof(IList).IsAssignableFrom(field.PropertyType))
                Fill((IList)field.GetValue(message)!, field.PropertyType.GetGenericArguments()[0], inner);
            else if (value != null)
                field.SetValue(message, ToField(field.PropertyType, value, fields, field.Name));
        }
        return message;
    }

    static void Fill(IList list, Type item, LuaTable values)
    {
        for (var i = 1; values[i] is { } value; i++)
            list.Add(ToField(item, value, values, i));
    }

    static object? ToField(Type type, object value, LuaTable from, object key) =>
        value is LuaTable inner && type.IsSubclassOf(typeof(Message)) ? ToMessage(type, inner)
        : from.TryGet(key, type, out var converted) ? converted
        : throw new ArgumentException($"{key} should be a {type.Name}");

    static LuaTable ToTable(object message)
    {
        var table = LuaTool.CreateLuaTable();
        foreach (var field in message.GetType().GetProperties())
            table[field.Name] = ToValue(field.GetValue(message));
        return table;
    }

    static object? ToValue(object? value)
    {
        if (value is Message inner)
            return ToTable(inner);
        if (value is byte[] or not IList)
            return value;
        var table = LuaTool.CreateLuaTable();
        var key = 1;
        foreach (var item in (IList)value)
            table[key++] = ToValue(item);
        return table;
    }
}
