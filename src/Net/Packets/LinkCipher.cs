using System.Buffers.Binary;

namespace Courtlark.Net;

/// <summary>The cipher of packet bodies, for both ends of a link. The key travels in the clear, so it hides nothing from a listener.</summary>
public static class LinkCipher
{
    /// <summary>Until a server's handshake names another.</summary>
    public const uint FIRST_KEY = 0x5EA7C0DE;

    /// <summary>Enciphers, and deciphers what is enciphered. What is left of the last word takes the key's lowest byte.</summary>
    public static void Apply(Span<byte> bytes, uint key)
    {
        for (; bytes.Length >= 4; bytes = bytes[4..])
            BinaryPrimitives.WriteUInt32LittleEndian(bytes, BinaryPrimitives.ReadUInt32LittleEndian(bytes) ^ key);
        foreach (ref var value in bytes)
            value ^= (byte)key;
    }
}
