using System.Reflection;
using System.Runtime.Loader;

namespace Courtlark.Client.Tests;

/// <summary>
/// A client lives in static fields, so each further one in a process needs its own copy of our assemblies.
/// This passes the calls of a test to the <see cref="Person"/> in such a copy.
/// </summary>
public class SeparateClient : DispatchProxy
{
    /// <summary>Reused from test to test, because each new copy has to be compiled again.</summary>
    static readonly Dictionary<int, Copy> copies = [];

    object person = null!;

    /// <param name="copy">Clients that run at the same time need different numbers.</param>
    public static IPerson Open(int copy)
    {
        if (!copies.TryGetValue(copy, out var context))
            copies[copy] = context = new();
        var proxy = Create<IPerson, SeparateClient>();
        ((SeparateClient)proxy).person = context.LoadFromAssemblyName(typeof(Person).Assembly.GetName()).CreateInstance(typeof(Person).FullName!)!;
        return proxy;
    }

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args) =>
        person.GetType().GetMethod(targetMethod!.Name)!.Invoke(person, BindingFlags.DoNotWrapExceptions, null, args, null);

    sealed class Copy : AssemblyLoadContext
    {
        protected override Assembly? Load(AssemblyName name) =>
            name.Name!.Split('.')[0] == nameof(Courtlark) ? LoadFromAssemblyPath(Path.Combine(AppContext.BaseDirectory, $"{name.Name}.dll")) : null;
    }
}
