using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;

namespace HalvexSDK;

/// <summary>Records as JSON, by field name. Unknown members are skipped, missing and null ones keep their defaults, a wrong type fails.</summary>
public static class HalvexJson
{
    static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepDefaultsForNull } },
    };

    static readonly string[] secretMembers = ["token", "metrics_token", "password", "verifyCode", "paySign", "prepayId", "nonceStr", "payStr"];

    public static string Write(object record) => JsonSerializer.Serialize(record, record.GetType(), options);

    /// <exception cref="JsonException">The text is no such record.</exception>
    public static T Read<T>(string text) => JsonSerializer.Deserialize<T>(text, options) ?? throw new JsonException("null is no record");

    /// <summary>The built-in text asset that is named like the record; null, with an error in the log, when it is missing or unreadable.</summary>
    public static T? ReadAsset<T>() where T : class
    {
        try
        {
            if (Assets.Load<TextAsset>(typeof(T).Name) is { } asset)
                return Read<T>(asset.Text);
            HalvexLog.LogError($"The content lacks {typeof(T).Name}.txt");
        }
        catch (JsonException error)
        {
            HalvexLog.LogError($"{typeof(T).Name}.txt cannot be read: {error.Message}");
        }
        return null;
    }

    /// <summary>A reply as it may stand in the log: without tokens, passwords, codes and signatures.</summary>
    public static string WithoutSecrets(string reply)
    {
        try
        {
            var root = JsonNode.Parse(reply);
            RemoveSecrets(root);
            return root?.ToJsonString(options) ?? "";
        }
        catch (Exception error) when (error is JsonException or ArgumentException)
        {
            return "(unreadable)";
        }
    }

    static void RemoveSecrets(JsonNode? node)
    {
        if (node is JsonArray items)
            foreach (var item in items)
                RemoveSecrets(item);
        if (node is not JsonObject members)
            return;
        foreach (var name in secretMembers)
            members.Remove(name);
        // The envelope's own code is the result; any deeper one is a verification or redeem code.
        if (members.Parent != null)
            members.Remove("code");
        foreach (var (_, value) in members)
            RemoveSecrets(value);
    }

    internal static void KeepDefaultsForNull(JsonTypeInfo type)
    {
        foreach (var member in type.Properties)
            if (member.Set is { } set)
                member.Set = (record, value) =>
                {
                    if (value is System.Collections.IList list && list.Contains(null))
                        throw new JsonException($"{member.Name} holds a null entry");
                    if (value != null)
                        set(record, value);
                };
    }
}
