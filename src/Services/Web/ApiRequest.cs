using System.Net;
using System.Text.Json;

namespace Courtlark.Services;

/// <summary>The members of a request to the account service. One that is absent, or of another type, reads as empty.</summary>
sealed class ApiRequest(JsonElement members, IPAddress? sender)
{
    public IPAddress? Sender => sender;

    /// <exception cref="Refusal">The text is no Unicode: half a surrogate pair.</exception>
    public string this[string name]
    {
        get
        {
            try
            {
                return Find(name, JsonValueKind.String)?.GetString() ?? "";
            }
            catch (InvalidOperationException)
            {
                throw new Refusal("This text has a character that nobody can read. Please write it anew.");
            }
        }
    }

    public int Int(string name) => Find(name, JsonValueKind.Number) is { } member && member.TryGetInt32(out var value) ? value : 0;

    JsonElement? Find(string name, JsonValueKind kind) =>
        members.ValueKind == JsonValueKind.Object && members.TryGetProperty(name, out var member) && member.ValueKind == kind ? member : null;
}
