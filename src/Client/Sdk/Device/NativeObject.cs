namespace Courtlark.Client;

/// <summary>What a native call is addressed to: a Java object by its class name, the activity or the adapter library.</summary>
public sealed record NativeObject(string Name)
{
    /// <summary>Stands for the activity that is current at the moment of each call, as a target and as an argument.</summary>
    public static readonly NativeObject Activity = new("currentActivity");

    /// <summary>The publisher's native library; its methods are its exported functions.</summary>
    public static readonly NativeObject Adapter = new("TovikAdapter");

    public void Call(string method, params object?[] arguments) => NativeSide.Current.Call(this, method, arguments);

    /// <summary>Null, false or 0 when the native side gives no result.</summary>
    public T? Call<T>(string method, params object?[] arguments) =>
        NativeSide.Current.Call(this, method, arguments) is { } result ? (T)result : default;

    public override string ToString() => Name;
}
