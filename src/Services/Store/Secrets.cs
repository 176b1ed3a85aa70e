using System.Security.Cryptography;
using System.Text;

namespace Courtlark.Services;

/// <summary>Makes tokens and tickets, and what is stored in place of a secret.</summary>
static class Secrets
{
    public static string NewToken() => RandomNumberGenerator.GetHexString(32, lowercase: true);

    /// <summary>From 1 to 2^31 - 2.</summary>
    public static uint NewNumber() => (uint)RandomNumberGenerator.GetInt32(1, int.MaxValue);

    public static string Digest(string token) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(token)));

    public static bool Same(string? known, string given) =>
        known != null && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(known), Encoding.UTF8.GetBytes(given));
}
