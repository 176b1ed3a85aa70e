using System.Buffers.Binary;

namespace Courtlark.Net;

/// <summary>The framing of links over the reliable UDP transport: one word of 64 bits.</summary>
public sealed class PackUDP : Pack
{
    public const int HeaderLength = 8;

    const uint MOST_SN = (1 << 24) - 1;

    /// <summary>The sequence number.</summary>
    public uint sn;
    public bool encrypted;

    /// <summary>One to fill with received bytes.</summary>
    public PackUDP() => HeaderBuffer = CBuffer.Create(HeaderLength);

    public PackUDP(uint sn, uint messageID, uint length) : base(messageID, length)
    {
        HeaderBuffer = CBuffer.Create(HeaderLength);
        this.sn = sn;
        _AssemblyHeader();
    }

    public override bool FitsHeader => Length <= MOST_LENGTH && sn <= MOST_SN && MessageID <= ushort.MaxValue;

    public override bool IsEncrypted => encrypted;

    public override CBuffer Assembly() => Join();

    void _AssemblyHeader()
    {
        if (Length > MOST_LENGTH)
            Debug.LogErrorFormat("PackUDP assemble failed: length {0} is out of range.", Length);
        if (sn > MOST_SN)
            Debug.LogErrorFormat("PackUDP assemble failed: sn {0} is out of range.", sn);
        if (MessageID > ushort.MaxValue)
            Debug.LogErrorFormat("PackUDP assemble failed: MessageID {0} is out of range.", MessageID);
        Span<byte> header = stackalloc byte[HeaderLength];
        var word = (encrypted ? 1ul : 0) | (ulong)Length << 1 | (ulong)sn << 24 | (ulong)MessageID << 48;
        BinaryPrimitives.WriteUInt64LittleEndian(header, word);
        HeaderBuffer!.Fill(header, true);
    }

    protected override void _ParseHeader()
    {
        var word = BinaryPrimitives.ReadUInt64LittleEndian(HeaderBuffer!.Bytes);
        encrypted = (word & 1) != 0;
        Length = (uint)(word >> 1) & MOST_LENGTH;
        sn = (uint)(word >> 24) & MOST_SN;
        MessageID = (uint)(word >> 48);
    }

    public override void SetEncrypted() => Mark(true);

    public override void SetDecrypted() => Mark(false);

    void Mark(bool value)
    {
        encrypted = value;
        HeaderBuffer!.Clear();
        _AssemblyHeader();
    }
}
