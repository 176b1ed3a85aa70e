using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Courtlark.Services;

/// <summary>
/// Undoes the scrambling of request bodies: Base64 of {key, data}, where key is "appId_time_random" under our public key, and data is
/// Base64 of the request with the application secret and the random text put in somewhere. It hides nothing from a listener.
/// </summary>
static class Scrambling
{
    /// <exception cref="Refusal">The same for every flaw, so that answers tell nothing about the key.</exception>
    public static JsonElement Unscramble(string body, ServiceKeys keys)
    {
        try
        {
            var envelope = new ApiRequest(JsonElement.Parse(Convert.FromBase64String(body)), null);
            using var rsa = RSA.Create();
            rsa.ImportRSAPrivateKey(keys.PrivateKey, out _);
            var key = Encoding.UTF8.GetString(rsa.Decrypt(Convert.FromBase64String(envelope["key"]), RSAEncryptionPadding.Pkcs1));
            if (key.Split('_') is [ServiceKeys.APP_ID, _, { Length: 16 } random] && envelope["data"].Split(keys.Secret + random) is [var head, var tail])
                return JsonElement.Parse(Convert.FromBase64String(head + tail));
        }
        catch (Exception error) when (error is FormatException or JsonException or CryptographicException or InvalidOperationException)
        {
        }
        throw new Refusal("The request cannot be read. Please start the game again.");
    }
}
