namespace Tovik;

/// <summary>Says how an operation of <see cref="ITovik"/> reaches the native side.</summary>
[AttributeUsage(AttributeTargets.Method)]
abstract class RouteAttribute : Attribute
{
    /// <summary>What the operation returns, whatever the native side says.</summary>
    public object? Always { get; set; }

    public abstract object? Call(object?[] arguments);
}

/// <summary>The route of a publisher's operation to a method of the current activity.</summary>
/// <param name="order">The positions of the arguments that it takes; without any, all of them as they come.</param>
sealed class JavaAttribute(string method, params int[] order) : RouteAttribute
{
    /// <summary>The result where there is none, also after a failure, which is then logged instead of thrown.</summary>
    public string? Fallback { get; set; }

    public override object? Call(object?[] arguments)
    {
        try
        {
            return NativeObject.Activity.Call<object>(method, order is [] ? arguments : Array.ConvertAll(order, index => arguments[index])) ?? Fallback;
        }
        catch (Exception error) when (Fallback != null)
        {
            Log.Exception(error);
            return Fallback;
        }
    }
}

/// <summary>The route of a publisher's operation to an exported function of the adapter library, which takes truth values as 1 and 0.</summary>
sealed class AdapterAttribute(string function) : RouteAttribute
{
    public override object? Call(object?[] arguments) =>
        NativeObject.Adapter.Call<object>(function, Array.ConvertAll(arguments, argument => argument is bool truth ? truth ? 1 : 0 : argument));
}

/// <summary>The publisher's operation reaches nothing on this platform.</summary>
sealed class NowhereAttribute : RouteAttribute
{
    public override object? Call(object?[] arguments) => null;
}

/// <summary>The publisher's operation belongs to another platform, and calling it is an error.</summary>
sealed class UnavailableAttribute : RouteAttribute
{
    public override object? Call(object?[] arguments) => throw new NotImplementedException("The publisher's services do not offer this on Android.");
}
