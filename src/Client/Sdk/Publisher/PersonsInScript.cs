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

    /// <summary>Calls a function of the table, if it has it, with the table first.</summary>
    public object? Call(string function, params object?[] arguments) => (table[function] as LuaFunction)?.Call([table, .. arguments]).FirstOrDefault();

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
