using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Courtlark.Services;

/// <summary>What a client must know to use these services; the web server gives it as "/client.json".</summary>
/// <param name="Url">
/// Base address of the account service, the patches and the server list, without a closing slash. To whoever seems to come through a router, the host
/// adds where he comes from: "http://192.168.1.10:27480 from 203.0.113.1".
/// </param>
/// <param name="PublicKey">Base64 of the RSA key's SubjectPublicKeyInfo.</param>
/// <param name="Version">Five parts: three of the application, its newest resources, and <see cref="Sources.Revision"/>.</param>
public sealed record ClientSettings(
    string Url, string AppId, string AppCode, string Secret, string PublicKey, string RealNameAppId, string RealNameSecret, string Version)
{
    /// <summary>The header of the answer in which the host signs it, see <see cref="ServiceKeys.Prove"/>.</summary>
    public const string PROOF = "Proof";

    /// <summary>A host must not fill the memory of whoever looks for him.</summary>
    const int LONGEST_ANSWER = 16 * 1024;

    /// <summary>How the player has called the host, if a router passes on what they say, or somebody who listens in. Null if nobody is between them.</summary>
    [JsonIgnore]
    public string? CalledAs { get; private init; }

    /// <summary>
    /// The player's credentials for the host are kept under this name. It stays when the host's address changes, and only who has its private key can
    /// pass for it. Whoever passes things on would read those credentials, so behind him the same host has another name.
    /// </summary>
    [JsonIgnore]
    public string HostName => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(PublicKey + CalledAs)))[..16];

    /// <param name="calledAs">How the player has called the host, if it wasn't by this address.</param>
    /// <exception cref="IOException">No services answer there.</exception>
    public static ClientSettings Fetch(string url, string? calledAs = null)
    {
        (EndPoint? reached, IPAddress? own) = (null, null);
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false, AllowAutoRedirect = false, ConnectCallback = Connect })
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
            // Not the name that was called: behind it could soon be any other machine in the player's network.
            var here = $"http://{reached}";
            // Whoever is between calls the host from an address of his own.
            var isDirect = settings.Url == here || settings.Url == $"{here} from {own}";
            return settings with { Url = here, CalledAs = isDirect ? null : calledAs ?? $"http://{new Uri(url).Authority}" };
        }
        catch (Exception error) when (error is HttpRequestException or TaskCanceledException or JsonException or SocketException or CryptographicException or FormatException)
        {
            throw new IOException($"No game answers at {url}. Is the address right, does your friend host with --lan, and do their firewall and router let you in? ({error.Message})", error);
        }

        async ValueTask<Stream> Connect(SocketsHttpConnectionContext call, CancellationToken cancel)
        {
            var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            try
            {
                await socket.ConnectAsync(call.DnsEndPoint, cancel);
                (reached, own) = (socket.RemoteEndPoint, ((IPEndPoint)socket.LocalEndPoint!).Address);
                return new NetworkStream(socket, ownsSocket: true);
            }
            catch
            {
                socket.Dispose();
                throw;
            }
        }
    }
}
