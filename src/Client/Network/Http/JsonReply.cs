using System.Text.Json;

namespace Courtlark.Client;

/// <summary>Reads the JSON of HTTP replies, in which some servers write a number as a text.</summary>
static class JsonReply
{
    public static string Text(this JsonElement record, string key) => record.GetProperty(key).ToString();

    /// <summary>What reading throws for broken JSON, a missing key, a value of another kind, or a text that is no number.</summary>
    public static bool IsMalformed(Exception error) =>
        error is JsonException or KeyNotFoundException or InvalidOperationException or FormatException or OverflowException;
}
