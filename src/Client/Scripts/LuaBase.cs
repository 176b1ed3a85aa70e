namespace Courtlark.Client;

/// <summary>A value of the scripts that the client holds on to.</summary>
public abstract class LuaBase
{
    public void Release() { }
}

public sealed class LuaTable : LuaBase
{
    public object? this[object key]
    {
        get => null;
        set { }
    }

    public void Set(object key, object? value) => this[key] = value;
}

public sealed class LuaFunction : LuaBase
{
    public object?[] Call(params object?[] args) => [];
}
