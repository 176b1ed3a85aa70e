using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Tovik;

/// <summary>A member's alternative name in the publisher's JSON, where that isn't its own with a leading underscore; null if it has none.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class UnderscoredAttribute(string? name) : Attribute
{
    public string? Name => name;
}

/// <summary>The publisher's JSON: the native side writes a member's name with or without a leading underscore.</summary>
static class PublisherJson
{
    static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { HalvexSDK.HalvexJson.KeepDefaultsForNull, AddUnderscoredNames } },
    };

    /// <summary>A text that does not fit the record gives one with its defaults.</summary>
    public static T Read<T>(string? json) where T : new()
    {
        try
        {
            return JsonSerializer.Deserialize<T>(json ?? "", options) ?? throw new JsonException("null is no record");
        }
        catch (Exception error) when (error is JsonException or ArgumentException)
        {
            Log.Info($"errro:{error.Message}\n{error.StackTrace}");
            return new();
        }
    }

    public static string Write(object record) => JsonSerializer.Serialize(record, record.GetType(), options);

    static void AddUnderscoredNames(JsonTypeInfo type)
    {
        foreach (var member in type.Properties.ToList())
        {
            var name = member.AttributeProvider?.GetCustomAttributes(typeof(UnderscoredAttribute), false) is [UnderscoredAttribute other] ? other.Name : $"_{member.Name}";
            if (name == null)
                continue;
            var alias = type.CreateJsonPropertyInfo(member.PropertyType, name);
            alias.Set = member.Set;
            type.Properties.Add(alias);
        }
    }
}
