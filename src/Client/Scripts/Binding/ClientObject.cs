namespace Courtlark.Client;

/// <summary>Something of the client in the hands of a script.</summary>
sealed class ClientObject(object target, Lua.LuaTable metatable) : Lua.ILuaUserData
{
    public object Target => target;
    public Lua.LuaTable? Metatable { get; set; } = metatable;
    public Span<Lua.LuaValue> UserValues => default;
}
