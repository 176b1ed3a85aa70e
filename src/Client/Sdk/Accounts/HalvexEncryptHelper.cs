using System.Security.Cryptography;
using System.Text;

namespace HalvexSDK;

/// <summary>Scrambles request bodies the way the account service expects. It hides nothing: only TLS does.</summary>
public static class HalvexEncryptHelper
{
    const string DIGITS = "0123456789", LOWER = "abcdefghijklmnopqrstuvwxyz", UPPER = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";
    const string PUNCTUATION = "!\"#$%&'()*+,-./:;<=>?@[\\]^_`{|}~";
    const byte SEQUENCE_TAG = 0x30, INTEGER_TAG = 0x02;

    /// <summary>From the last byte of a length to the next one: over the algorithm identifier, and over the start of the bit string.</summary>
    const int TO_BIT_STRING_LENGTH = 17, TO_INNER_SEQUENCE_LENGTH = 3;

    /// <summary>The whole body of a request: Base64 of a JSON object with "key" and "data".</summary>
    public static string Scramble(string appId, string publicKey, string appSecret, string dataJson)
    {
        var (key, data, _) = GetKeyData(appId, publicKey, appSecret, dataJson);
        return ToBase64(HalvexJson.Write(new { key, data }));
    }

    public static (string Key, string Data, string Random) GetKeyData(string appId, string publicKey, string appSecret, string dataJson)
    {
        var random = GetRandomString(16, digits: true, lower: true, upper: true, punctuation: false, prefix: "");
        return (GetPostKey(appId, publicKey, random), GetPostData(appSecret, dataJson, random), random);
    }

    public static string GetRandomString(int length, bool digits, bool lower, bool upper, bool punctuation, string prefix) =>
        RandomNumberGenerator.GetString(prefix + (digits ? DIGITS : "") + (lower ? LOWER : "") + (upper ? UPPER : "") + (punctuation ? PUNCTUATION : ""), length);

    public static string GetPostKey(string appId, string publicKey, string random) => RSAEncrypt(publicKey, $"{appId}_{time()}_{random}");

    /// <summary>At least one Base64 character stays before the inserted text, and two after it.</summary>
    public static string GetPostData(string appSecret, string dataJson, string random)
    {
        var data = ToBase64(dataJson);
        return data.Insert(RandomNumberGenerator.GetInt32(1, data.Length - 1), appSecret + random);
    }

    public static string RSAEncrypt(string publicKey, string text)
    {
        using var rsa = RSA.Create(GetRSAParametersPub(publicKey));
        return Convert.ToBase64String(rsa.Encrypt(Encoding.UTF8.GetBytes(text), RSAEncryptionPadding.Pkcs1));
    }

    /// <summary>Reads the Base64 text of a DER SubjectPublicKeyInfo.</summary>
    /// <exception cref="FormatException">It is no RSA key.</exception>
    public static RSAParameters GetRSAParametersPub(string publicKey)
    {
        var der = Convert.FromBase64String(publicKey);
        if (ByteAt(der, 0) != SEQUENCE_TAG)
            throw new FormatException($"sequence wrong {der[0]:x2}");
        var index = 1;
        DecodeLenth(der, ref index);
        index += TO_BIT_STRING_LENGTH;
        DecodeLenth(der, ref index);
        index += TO_INNER_SEQUENCE_LENGTH;
        DecodeLenth(der, ref index);
        index++;
        return new() { Modulus = DecodeIntegerBigEndian(der, ref index), Exponent = DecodeIntegerBigEndian(der, ref index) };
    }

    /// <summary>Afterwards the index is one byte short of the content.</summary>
    public static int DecodeLenth(byte[] der, ref int index)
    {
        var first = ByteAt(der, index);
        if (first == 0)
            throw new FormatException("length should be not 0");
        if (first < 0x80)
            return first;
        var length = 0;
        for (var count = first & 0x7F; count > 0; count--)
            length = length << 8 | ByteAt(der, ++index);
        return length;
    }

    /// <summary>Without its sign pad. Leaves the index behind the integer.</summary>
    public static byte[] DecodeIntegerBigEndian(byte[] der, ref int index)
    {
        if (ByteAt(der, index++) != INTEGER_TAG)
            throw new FormatException("params id invalid");
        var length = DecodeLenth(der, ref index);
        if (length <= 0 || length > der.Length - ++index)
            throw CutShort();
        var bytes = der.AsSpan(index, length);
        index += length;
        var significant = bytes.TrimStart((byte)0);
        return (significant is [>= 0x80, ..] ? significant : bytes).ToArray();
    }

    /// <summary>Milliseconds since 1970, UTC.</summary>
    public static long time() => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    public static string MD5Encrypt32(string text) => HalvexMD5Tool.MD5Encrypt32(text);

    static string ToBase64(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));
    static byte ByteAt(byte[] der, int index) => index < der.Length ? der[index] : throw CutShort();
    static FormatException CutShort() => new("the key is empty or cut short");
}
