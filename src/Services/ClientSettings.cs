using System.Text.Json;

namespace Courtlark.Services;

/// <summary>What a client must know to use these services; "/client.json" gives it.</summary>
/// <param name="Url">Base address of the account service, the patches and the server list, without a closing slash.</param>
/// <param name="PublicKey">Base64 of the RSA key's SubjectPublicKeyInfo.</param>
public sealed record ClientSettings(string Url, string AppId, string AppCode, string Secret, string PublicKey, string RealNameAppId, string RealNameSecret)
{
    /// <exception cref="IOException">No services answer there.</exception>
    public static ClientSettings Fetch(string url)
    {
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false }) { Timeout = TimeSpan.FromSeconds(10) };
        try
        {
            return JsonSerializer.Deserialize<ClientSettings>(http.GetStringAsync($"{url}/client.json").GetAwaiter().GetResult())
                ?? throw new JsonException("The answer is empty.");
        }
        catch (Exception error) when (error is HttpRequestException or TaskCanceledException or JsonException or UriFormatException)
        {
            throw new IOException($"No game answers at {url}: {error.Message}", error);
        }
    }
}
