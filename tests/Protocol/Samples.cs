using System.Collections;
using System.Reflection;

namespace Courtlark.Protocol.Tests;

/// <summary>Fills and compares messages and records, whatever their class.</summary>
static class Samples
{
    public static readonly Type[] Messages = [.. typeof(Message).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Message)))];

    /// <summary>Every field gets a value other than its default, and every list two elements; below the given depth messages stay absent.</summary>
    public static object Filled(Type type, Random random, int depth = 3)
    {
        var sample = Activator.CreateInstance(type)!;
        foreach (var member in Members(type))
        {
            var memberType = TypeOf(member);
            if (memberType.IsGenericType && memberType.GetGenericTypeDefinition() == typeof(List<>))
                for (var i = 0; i < 2; i++)
                {
                    if (Value(memberType.GenericTypeArguments[0], random, depth) is { } element)
                        ((IList)Get(member, sample)!).Add(element);
                }
            else if (Value(memberType, random, depth) is { } value)
                Set(member, sample, value);
        }
        return sample;
    }

    public static T Filled<T>(Random random, int depth = 3) => (T)Filled(typeof(T), random, depth);

    /// <summary>The first member in which two objects of one class differ, or none.</summary>
    public static string? Difference(object? one, object? other)
    {
        if (one is null || other is null || one is string || one.GetType().IsValueType)
            return Equals(one, other) ? null : $": {one ?? "none"}, {other ?? "none"}";
        if (one is IList list)
        {
            var others = (IList)other;
            if (list.Count != others.Count)
                return $": {list.Count} elements, {others.Count}";
            return Enumerable.Range(0, list.Count).Select(i => Difference(list[i], others[i]) is { } text ? $"[{i}]{text}" : null).FirstOrDefault(text => text != null);
        }
        return Members(one.GetType()).Select(member => Difference(Get(member, one), Get(member, other)) is { } text ? $".{member.Name}{text}" : null).FirstOrDefault(text => text != null);
    }

    static object? Value(Type type, Random random, int depth)
    {
        if (type.IsEnum)
        {
            var values = Enum.GetValues(type);
            return values.GetValue(random.Next(values.Length));
        }
        return Type.GetTypeCode(type) switch
        {
            TypeCode.Int32 => random.Next(2) == 0 ? random.Next(1, 100) : -random.Next(1, int.MaxValue),
            TypeCode.UInt32 => random.Next(2) == 0 ? (uint)random.Next(1, 100) : uint.MaxValue - (uint)random.Next(),
            TypeCode.Int64 => -random.NextInt64(),
            TypeCode.UInt64 => ulong.MaxValue - (ulong)random.NextInt64(),
            TypeCode.Single => random.NextSingle() + 1,
            TypeCode.Double => random.NextDouble() - 2,
            TypeCode.Boolean => true,
            TypeCode.String => random.Next(2) == 0 ? "p" + random.Next() : "街球 🏀 " + random.Next(),
            _ => depth > 0 ? Filled(type, random, depth - 1) : null,
        };
    }

    /// <summary>Messages have properties, the match's records fields.</summary>
    static IEnumerable<MemberInfo> Members(Type type) =>
        type.GetMembers(BindingFlags.Public | BindingFlags.Instance).Where(member => member is PropertyInfo or FieldInfo);

    static Type TypeOf(MemberInfo member) => member is PropertyInfo property ? property.PropertyType : ((FieldInfo)member).FieldType;

    static object? Get(MemberInfo member, object target) => member is PropertyInfo property ? property.GetValue(target) : ((FieldInfo)member).GetValue(target);

    static void Set(MemberInfo member, object target, object value)
    {
        if (member is PropertyInfo property)
            property.SetValue(target, value);
        else
            ((FieldInfo)member).SetValue(target, value);
    }
}
