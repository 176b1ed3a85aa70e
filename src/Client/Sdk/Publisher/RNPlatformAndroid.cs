/*
 * Turns calls of ITovik into native calls. Create makes a proxy whose calls all land in Invoke,
 * which reads the route from the called method, converts the arguments, lets the route make the
 * call and fits the answer to the declared return type.
 */
using System.Reflection;

namespace Tovik;

/// <summary>Carries out each operation of <see cref="ITovik"/> by the route that is declared on it.</summary>
public class RNPlatformAndroid : DispatchProxy
{
    public static ITovik Create() => Create<ITovik, RNPlatformAndroid>();

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        // Each operation must have a route declared on it, or the call below fails on null.
        var route = targetMethod!.GetCustomAttribute<RouteAttribute>()!;
        var answer = route.Call(Array.ConvertAll(args ?? [], ToNative));
        // Always replaces the answer, but the native call is still made.
        return route.Always ?? FromNative(answer, targetMethod!.ReturnType);
    }

    static object? ToNative(object? argument) => argument switch
    {
        null or string or byte[] or bool or int => argument,
        Enum choice => Convert.ToInt32(choice),
        _ => PublisherJson.Write(argument),
    };

    static object? FromNative(object? answer, Type type)
    {
        if (type == typeof(LoginRet))
            return answer is string record ? LoginRet.ParseJson(record) : new LoginRet();
        if (type == typeof(List<NoticeInfo>))
            return answer is string notices ? NoticeInfo.ParseJson(notices) : [];
        if (type == typeof(void))
            return null;
        // No answer counts as 0, which becomes false for a bool.
        return type.IsValueType ? Convert.ChangeType(answer ?? 0, type) : answer;
    }
}
