namespace Courtlark.Client;

/// <summary>
/// A table or function of the scripts that the client holds on to. One that was looked up by its name is shared:
/// the name is looked up anew once all who asked for it have released it. One without a name is simply collected once nobody holds it.
/// </summary>
public abstract class LuaBase : IDisposable
{
    readonly LuaScriptMgr host;
    readonly string? name;
    int holders = 1;

    private protected LuaBase(LuaScriptMgr host, Lua.LuaValue value, string? name)
    {
        this.host = host;
        this.name = name;
        Value = value;
    }

    internal Lua.LuaValue Value { get; }
    private protected LuaScriptMgr Host => host;

    public void Release()
    {
        if (--holders == 0 && name != null)
            host.RemoveLuaRes(name);
    }

    public void Dispose()
    {
        Release();
        GC.SuppressFinalize(this);
    }

    internal void Hold() => holders++;
}

public sealed class LuaTable : LuaBase
{
    internal LuaTable(LuaScriptMgr host, Lua.LuaTable table, string? name = null) : base(host, table, name) => Raw = table;

    internal Lua.LuaTable Raw { get; }

    /// <summary>Numbers are keys of their own: 1 is not "1". What the table lacks comes from its class table.</summary>
    public object? this[object key]
    {
        get => Host.border.ToClient(Host.Get(Raw, Host.border.ToScript(key)));
        set => Raw[Host.border.ToScript(key)] = Host.border.ToScript(value);
    }

    /// <summary>In no certain order.</summary>
    public IEnumerable<object?> Values => Raw.Select(entry => Host.border.ToClient(entry.Value));

    /// <summary>An entry as a value of that type; false: it does not fit.</summary>
    internal bool TryGet(object key, Type type, out object? value) => Host.border.TryConvert(Host.Get(Raw, Host.border.ToScript(key)), type, out value);

    public void Set(object key, object? value) => this[key] = value;

    public void SetMetaTable(LuaTable table) => Raw.Metatable = table.Raw;
}

public sealed class LuaFunction : LuaBase
{
    internal LuaFunction(LuaScriptMgr host, Lua.LuaValue function, string? name = null) : base(host, function, name) { }

    /// <summary>Throws a <see cref="LuaException"/> when the function fails.</summary>
    public object?[] Call(params object?[] args) => Host.Call(Value, args);
}
