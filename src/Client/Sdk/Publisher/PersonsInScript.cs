using Tovik;

namespace SDKManager;

/// <summary>A global table of the scripts that keeps persons of a messenger platform: friends, or those who are near.</summary>
sealed class PersonsInScript(LuaTable table)
{
    public LuaTable Table => table;

    public static PersonsInScript? Find(string name)
    {
        using var globals = LuaScriptMgr.Instance?.GetLuaTable("_G");
        if (globals?[name] is LuaTable table)
            return new(table);
        Log.Error($"Cant find Global LuaTable {name}!Check whether its required in common.lua  and file exists!");
        return null;
    }

    public static void Copy(PersonInfo person, LuaTable into)
    {
        (into["nickName"], into["openId"], into["sex"]) = (person.nickName, person.openId, person.gender);
        (into["pictureSmall"], into["timestamp"], into["isFriend"]) = (person.pictureSmall, person.timestamp, person.isFriend);
    }

    /// <summary>Calls a function of the table with the table first.</summary>
    /// <exception cref="InvalidDataException">The scripts lack the function.</exception>
    public object? Call(string function, params object?[] arguments) =>
        (table[function] as LuaFunction ?? throw new InvalidDataException($"The scripts' table of persons has no function {function}."))
        .Call([table, .. arguments]).FirstOrDefault();

    public void CallIfPresent(string function, params object?[] arguments)
    {
        if (table[function] is LuaFunction)
            Call(function, arguments);
    }

    /// <summary>The script makes a table for every person; that of a missing one stays as it was made, and null is returned.</summary>
    public LuaTable? Add(PersonInfo? person)
    {
        if (Call("NewPerson") is LuaTable added && person != null)
        {
            Copy(person, added);
            return added;
        }
        Log.Info("plat friend info error ");
        return null;
    }
}
