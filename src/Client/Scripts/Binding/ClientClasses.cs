using System.Collections;
using System.Reflection;

namespace Courtlark.Client;

/// <summary>Finds classes by name: "UIManager", "vesk.proto.msg.RoleInfo", "UIForm+ShowHideDirection", "Dictionary&lt;string, Goods&gt;".</summary>
static class ClientClasses
{
    /// <summary>Of two classes with the same short name, that of the earlier assembly is meant.</summary>
    static readonly Assembly[] assemblies =
        [typeof(ClientClasses).Assembly, typeof(GameMatch).Assembly, typeof(NetworkConn).Assembly, typeof(App).Assembly, typeof(Message).Assembly];

    static readonly Dictionary<string, Type> byName = Index(new()
    {
        ["object"] = typeof(object),
        ["string"] = typeof(string),
        ["bool"] = typeof(bool),
        ["int"] = typeof(int),
        ["uint"] = typeof(uint),
        ["Type"] = typeof(Type),
        ["Delegate"] = typeof(Delegate),
        ["Enum"] = typeof(Enum),
        ["Action"] = typeof(Action),
        ["IEnumerator"] = typeof(IEnumerator),
        ["List`1"] = typeof(List<>),
        ["Dictionary`2"] = typeof(Dictionary<,>),
        ["OrderedDictionary`2"] = typeof(OrderedDictionary<,>),
        ["KeyValuePair`2"] = typeof(KeyValuePair<,>),
    });

    /// <summary>False for the classes of the runtime and of libraries.</summary>
    public static bool IsOurs(Type type) => type.Assembly.FullName!.StartsWith("Courtlark.", StringComparison.Ordinal);

    /// <summary>A class that is not generic.</summary>
    public static Type? Find(string? name) => name == null ? null : byName.GetValueOrDefault(name);

    /// <summary>Also a generic class, of whose arguments only the last may be generic itself.</summary>
    public static Type? Compose(string name)
    {
        if (name.Split('<', 2) is not [var generic, [.. var inner, '>']])
            return Find(name);
        var names = inner.Split(", ", inner.Split('<')[0].Count(',') + 1);
        Type[] arguments = [.. names.Select(Compose).OfType<Type>()];
        return arguments.Length == names.Length ? Find($"{generic}`{names.Length}")?.MakeGenericType(arguments) : null;
    }

    /// <summary>Messages and fixed-point classes have only their full names: many a table is named like a message.</summary>
    static Dictionary<string, Type> Index(Dictionary<string, Type> index)
    {
        foreach (var type in assemblies.SelectMany(assembly => assembly.GetExportedTypes()))
        {
            index.TryAdd(type.FullName!, type);
            if (type.Namespace is { } space && space != "IM" && !space.StartsWith("vesk.", StringComparison.Ordinal))
                index.TryAdd(type.FullName![(space.Length + 1)..], type);
        }
        return index;
    }
}
