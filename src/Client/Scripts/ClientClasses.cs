using System.Reflection;

namespace Courtlark.Client;

/// <summary>Finds the classes that scripts name: "UIManager", "UIForm_ShowHideDirection", "vesk.proto.msg.RoleInfo", "UintList".</summary>
static class ClientClasses
{
    /// <summary>Of two classes with the same short name the earlier one is meant.</summary>
    static readonly (Assembly Assembly, string Namespace)[] places =
    [
        (typeof(ClientClasses).Assembly, "Courtlark.Client"),
        (typeof(ClientClasses).Assembly, "Loader"),
        (typeof(App).Assembly, "Courtlark.Engine"),
        (typeof(Message).Assembly, "vesk.proto.msg"),
        (typeof(Message).Assembly, "vesk.proto.config"),
        (typeof(Message).Assembly, "Courtlark.Protocol"),
        (typeof(GameMatch).Assembly, "Courtlark.Match"),
        (typeof(GameMatch).Assembly, "IM"),
        (typeof(GameMatch).Assembly, "vesk.proto.config.core"),
        (typeof(NetworkConn).Assembly, "Courtlark.Net"),
    ];

    static readonly (string Ending, Func<Type, Type> Make)[] collections =
    [
        ("List", item => typeof(List<>).MakeGenericType(item)),
        ("Dictionary", item => typeof(Dictionary<,>).MakeGenericType(typeof(uint), item)),
        ("KeyValuePair", item => typeof(KeyValuePair<,>).MakeGenericType(typeof(uint), item)),
    ];

    static readonly Dictionary<string, Type?> found = new()
    {
        ["Object"] = typeof(object),
        ["Type"] = typeof(Type),
        ["String"] = typeof(string),
        ["Delegate"] = typeof(Delegate),
        ["Enum"] = typeof(Enum),
        ["Uint"] = typeof(uint),
        ["Int"] = typeof(int),
    };

    public static Type? Find(string? name)
    {
        if (string.IsNullOrEmpty(name) || !name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '_'))
            return null;
        if (!found.TryGetValue(name, out var type))
            found.Add(name, type = FindClass(name) ?? FindBase(name) ?? FindCollection(name));
        return type;
    }

    /// <summary>Between a class and its namespace or its outer class stands a point or a low line.</summary>
    static Type? FindClass(string name)
    {
        foreach (var (assembly, space) in places)
        {
            var isFull = name.Length > space.Length && name[space.Length] is '.' or '_' && name[..space.Length].Replace('_', '.') == space;
            var own = isFull ? name[(space.Length + 1)..] : name;
            if (assembly.GetType($"{space}.{own}") is { IsPublic: true } type)
                return type;
            if (own.LastIndexOfAny(['.', '_']) is > 0 and var cut && assembly.GetType($"{space}.{own[..cut]}+{own[(cut + 1)..]}") is { IsNestedPublic: true } inner)
                return inner;
        }
        return null;
    }

    /// <summary>"Singleton_AudioManager" has the instance, and so has AudioManager.</summary>
    static Type? FindBase(string name) =>
        name.Split('_', 2) is ["Singleton" or "MonoSingleton", var own] ? FindClass(own) : null;

    static Type? FindCollection(string name)
    {
        foreach (var (ending, make) in collections)
            if (name.EndsWith(ending, StringComparison.Ordinal) && Find(name[..^ending.Length]) is { } item)
                return make(item);
        return null;
    }
}
