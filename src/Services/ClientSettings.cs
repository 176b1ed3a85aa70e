using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Courtlark.Services;

/// <summary>What a client must know to use these services; "/client.json" gives it.</summary>
/// <param name="Url">Base address of the account service, the patches and the server list, without a closing slash.</param>
/// <param name="PublicKey">Base64 of the RSA key's SubjectPublicKeyInfo.</param>
/// <param name="Version">Five parts: three of the application, its newest resources, and <see cref="Sources.Revision"/>.</param>
public sealed record ClientSettings(
    string Url, string AppId, string AppCode, string Secret, string PublicKey, string RealNameAppId, string RealNameSecret, string Version)
{
    /// <summary>The header of the answer in which the host signs it, see <see cref="ServiceKeys.Prove"/>.</summary>
    public const string PROOF = "Proof";

    /// <summary>A host must not fill the memory of whoever looks for him.</summary>
    const int LONGEST_ANSWER = 16 * 1024;

    /// <summary>A name for the host that stays when its address changes. Only who has its private key can pass for it.</summary>
    [JsonIgnore]
    public string HostName => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(PublicKey)))[..16];

    /// <exception cref="IOException">No services answer there.</exception>
    public static ClientSettings Fetch(string url)
    {
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false, AllowAutoRedirect = false })
        {
            Timeout = TimeSpan.FromSeconds(10),
            MaxResponseContentBufferSize = LONGEST_ANSWER,
        };
        try
        {
            var challenge = Secrets.NewToken();
            using var answer = http.GetAsync($"{url}/client.json?challenge={challenge}").GetAwaiter().GetResult().EnsureSuccessStatusCode();
            if (!answer.Headers.TryGetValues(PROOF, out var proofs))
                throw new IOException($"The game at {url} is an older version. Update it, then join again.");
            var settings = JsonSerializer.Deserialize<ClientSettings>(answer.Content.ReadAsByteArrayAsync().GetAwaiter().GetResult(), SafeFile.Strict)
                ?? throw new JsonException("The answer is empty.");
            if (!ServiceKeys.IsProof(proofs.First(), challenge, settings))
                throw new CryptographicException("It pretends to be another one.");
            return IsAt(settings.Url, new(url)) ? settings : throw new CryptographicException("It names another address than this one.");
        }
        catch (Exception error) when (error is HttpRequestException or TaskCanceledException or JsonException or SocketException or CryptographicException or FormatException)
        {
            throw new IOException($"No game answers at {url}. Is the address right, and does your friend host? ({error.Message})", error);
        }
    }

    /// <summary>A host could otherwise send the game's requests to any machine in the player's network.</summary>
    static bool IsAt(string url, Uri asked) => Dns.GetHostAddresses(asked.Host).Any(address => url == $"http://{address}:{asked.Port}");
}
