using System.Reflection;

namespace Courtlark.Client.Tests;

/// <summary>Finds what the client still calls although it was destroyed.</summary>
static class Departed
{
    const BindingFlags DECLARED = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>These hold a single callback, which the next screen replaces.</summary>
    static readonly string[] replaced = [nameof(AppointMsgHandle), nameof(VersionUpdateManager)];

    static readonly Assembly client = typeof(GameSystem).Assembly;

    /// <summary>Destroyed listeners of all delegates that static fields of the client lead to.</summary>
    public static List<string> Listeners()
    {
        HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
        Queue<object> holders = new();
        List<string> departed = [];
        foreach (var type in client.GetTypes().SelectMany(WithConstructedBase).Distinct())
            if (!type.ContainsGenericParameters && !type.IsEnum)
                foreach (var field in type.GetFields(DECLARED))
                    if (field is { IsStatic: true, IsLiteral: false, FieldType.IsPrimitive: false })
                        Take(field, null);
        while (holders.TryDequeue(out var holder))
            for (var type = holder.GetType(); type?.Assembly == client; type = type.BaseType)
                foreach (var field in type.GetFields(DECLARED))
                    if (field is { IsStatic: false, FieldType.IsValueType: false })
                        Take(field, holder);
        return departed;

        void Take(FieldInfo field, object? holder)
        {
            switch (field.GetValue(holder))
            {
                case Delegate listeners:
                    departed.AddRange(from listener in listeners.GetInvocationList()
                                      where listener.Target is EngineObject target && target == null && !replaced.Contains(field.DeclaringType!.Name)
                                      select $"{field.DeclaringType!.Name}.{field.Name} -> {listener.Target!.GetType().Name}.{listener.Method.Name}");
                    break;
                case { } value when value is not EngineObject && value.GetType().Assembly == client && seen.Add(value):
                    holders.Enqueue(value);
                    break;
            }
        }
    }

    /// <summary>The fields of a singleton lie in its generic base.</summary>
    static IEnumerable<Type> WithConstructedBase(Type type) =>
        type.BaseType is { IsConstructedGenericType: true, ContainsGenericParameters: false } singleton ? [type, singleton] : [type];
}
