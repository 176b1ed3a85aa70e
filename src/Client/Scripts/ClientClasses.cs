using System.Reflection;

namespace Courtlark.Client;

/// <summary>
/// Finds the classes that scripts name: "UIManager", "UIForm_ShowHideDirection", "vesk.proto.msg.RoleInfo", "UintList",
/// "StringUintDictionary". Keys are unsigned numbers unless the name tells otherwise.
/// </summary>
static class ClientClasses
{
    /// <summary>Of two classes with the same short name the earlier one is meant: a table, not the message that is named like it.</summary>
    static readonly (Assembly Assembly, string Namespace)[] places =
    [
        (typeof(ClientClasses).Assembly, "Courtlark.Client"),
        (typeof(ClientClasses).Assembly, "Loader"),
        (typeof(ClientClasses).Assembly, "SDKManager"),
        (typeof(App).Assembly, "Courtlark.Engine"),
        (typeof(GameMatch).Assembly, "Courtlark.Match"),
        (typeof(Message).Assembly, "vesk.proto.msg"),
        (typeof(Message).Assembly, "vesk.proto.config"),
        (typeof(Message).Assembly, "Courtlark.Protocol"),
        (typeof(GameMatch).Assembly, "IM"),
        (typeof(GameMatch).Assembly, "vesk.proto.config.core"),
        (typeof(NetworkConn).Assembly, "Courtlark.Net"),
    ];

    static readonly (string Ending, Type Kind)[] collections =
    [
        ("List", typeof(List<>)),
        ("Dictionary", typeof(Dictionary<,>)),
        ("Dictionarry", typeof(Dictionary<,>)),
        ("KeyValuePair", typeof(KeyValuePair<,>)),
    ];

    static readonly (string Start, Type Type)[] keys = [("String", typeof(string)), ("Uint", typeof(uint)), ("PositionType", typeof(PositionType))];

    static readonly Dictionary<string, Type?> found = new()
    {
        ["Object"] = typeof(object),
        ["Type"] = typeof(Type),
        ["String"] = typeof(string),
        ["Delegate"] = typeof(Delegate),
        ["Enum"] = typeof(Enum),
        ["Uint"] = typeof(uint),
        ["Int"] = typeof(int),
        ["Boolean"] = typeof(bool),
        ["IEnumerator"] = typeof(System.Collections.IEnumerator),
        // Messages have these names, too.
        ["GoodsList"] = typeof(List<Goods>),
        ["RoleList"] = typeof(List<Role>),
    };

    public static Type? Find(string? name)
    {
        if (string.IsNullOrEmpty(name) || !name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '_'))
            return null;
        if (!found.TryGetValue(name, out var type))
            found.Add(name, type = FindClass(name) ?? FindGeneric(name) ?? FindCollection(name));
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
    static Type? FindGeneric(string name) => name.Split('_', 2) switch
    {
        ["Singleton" or "MonoSingleton", var own] => FindClass(own),
        ["List", var item] when Find(item) is { } type => typeof(List<>).MakeGenericType(type),
        ["TBindableProperty", var item] when Find(item) is { } type => typeof(TBindableProperty<>).MakeGenericType(type),
        _ => name.EndsWith("Wrap", StringComparison.Ordinal) ? Find(name[..^4]) : null,
    };

    static Type? FindCollection(string name)
    {
        foreach (var (ending, kind) in collections)
            if (name.EndsWith(ending, StringComparison.Ordinal) && FindItem(name[..^ending.Length]) is var (key, item))
                return kind != typeof(List<>) ? kind.MakeGenericType(key ?? typeof(uint), item)
                    : kind.MakeGenericType(key != null ? typeof(KeyValuePair<,>).MakeGenericType(key, item) : item);
        return null;
    }

    static (Type? Key, Type Item)? FindItem(string name)
    {
        if (Find(name) is { } plain)
            return (null, plain);
        foreach (var (start, key) in keys)
            if (name.StartsWith(start, StringComparison.Ordinal) && Find(name[start.Length..]) is { } item)
                return (key, item);
        return null;
    }
}
