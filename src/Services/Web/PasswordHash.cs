using System.Security.Cryptography;

namespace Courtlark.Services;

/// <summary>PBKDF2 with SHA-256. Slow on purpose: never computed on the loop's thread.</summary>
sealed record PasswordHash(int Rounds, byte[] Salt, byte[] Hash)
{
    public static PasswordHash Of(string password, int rounds)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        return new(rounds, salt, Derive(password, salt, rounds));
    }

    public bool Matches(string password) => CryptographicOperations.FixedTimeEquals(Hash, Derive(password, Salt, Rounds));

    static byte[] Derive(string password, byte[] salt, int rounds) => Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA256, 32);
}
