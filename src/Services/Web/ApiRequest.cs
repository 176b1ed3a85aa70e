using System.Net;
using System.Text.Json;

namespace Courtlark.Services;

/// <summary>The members of a request to the account service. One that is absent, or of another type, reads as empty.</summary>
sealed class ApiRequest(JsonElement members, IPAddress? sender)
{
    public IPAddress? Sender => sender;

    public string this[string name] => Find(name, JsonValueKind.String)?.GetString() ?? "";

    public int Int(string name) => Find(name, JsonValueKind.Number) is { } member && member.TryGetInt32(out var value) ? value : 0;

    JsonElement? Find(string name, JsonValueKind kind) =>
        members.ValueKind == JsonValueKind.Object && members.TryGetProperty(name, out var member) && member.ValueKind == kind ? member : null;
}
