using System.Buffers.Binary;

namespace Courtlark.Services;

/// <summary>The server's side of one link's byte stream: framing, checksum and cipher, in both directions.</summary>
/// <param name="bodyLimit">Bytes. A header that announces more is refused before anything is allocated.</param>
public sealed class PacketStream(bool isUdp, uint bodyLimit)
{
    const uint SEQUENCE_MASK = (1 << 24) - 1;

    Pack? incoming;
    uint sequence;

    public uint Key { get; set; } = LinkCipher.FIRST_KEY;

    public byte[] Write(MsgID id, ReadOnlySpan<byte> body, bool encipher)
    {
        var number = sequence++ & SEQUENCE_MASK;
        Pack pack = isUdp ? new PackUDP(number, (uint)id, (uint)body.Length) : new PackTCP(number << 4, 0, (uint)id, (uint)body.Length, "0");
        if (encipher)
            pack.SetEncrypted();
        var header = pack.HeaderBuffer!.Filled;
        byte[] bytes = [.. header, .. body, 0, 0];
        if (encipher)
            LinkCipher.Apply(bytes.AsSpan(header.Length, body.Length), Key);
        BinaryPrimitives.WriteUInt16LittleEndian(bytes.AsSpan(^2), NetworkConn.GetCrcCode(bytes, bytes.Length - 2));
        pack.Recycle();
        return bytes;
    }

    /// <summary>The packets that these bytes complete. Each is deciphered only when it is asked for, so a key set in between counts.</summary>
    /// <exception cref="InvalidDataException">A body is too long or a checksum is wrong; the stream is useless from there on.</exception>
    public IEnumerable<Packet> Read(byte[] bytes, int offset, int count)
    {
        while (count > 0)
        {
            incoming ??= isUdp ? new PackUDP { LengthLimit = bodyLimit } : new PackTCP { LengthLimit = bodyLimit };
            if (!incoming.FillPack(bytes, ref offset, ref count))
                yield break;
            var packet = Open(incoming);
            incoming.Recycle();
            incoming = null;
            yield return packet;
        }
    }

    Packet Open(Pack pack)
    {
        var body = pack.BodyBuffer!.Filled.ToArray();
        if (pack.CalcCrc() != pack.CrcValue)
            throw new InvalidDataException($"A packet with message {pack.MessageID} has a wrong checksum.");
        if (pack.IsEncrypted)
            LinkCipher.Apply(body, Key);
        return new((MsgID)pack.MessageID, body, pack.IsEncrypted);
    }
}
