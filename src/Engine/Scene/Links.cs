using System.Linq.Expressions;

namespace Courtlark.Engine;

/// <summary>How a copy takes over a setting: what points into the original then points into the copy.</summary>
static class Links
{
    public static Expression Follow(Expression value)
    {
        var type = value.Type;
        if (typeof(SceneObject).IsAssignableFrom(type) || typeof(Component).IsAssignableFrom(type))
            return Call(nameof(One), type);
        if (type == typeof(Edge))
            return Expression.Call(typeof(Links), nameof(Edge), null, value);
        if (type.IsSZArray)
            return Call(nameof(Array), type.GetElementType()!);
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return Call(nameof(List), type.GetGenericArguments()[0]);
        return value;

        Expression Call(string method, Type of) => Expression.Call(typeof(Links), method, [of], value);
    }

    static T? One<T>(T? link) where T : EngineObject => link?.Twin as T ?? link;

    static Edge Edge(Edge edge) => edge.To is null ? edge : edge with { To = One(edge.To) };

    static T[]? Array<T>(T[]? items) => items is null ? null : System.Array.ConvertAll(items, Item);

    static List<T>? List<T>(List<T>? items) => items?.ConvertAll(Item);

    static T Item<T>(T item) => item is EngineObject { Twin: T twin } ? twin : item;
}
