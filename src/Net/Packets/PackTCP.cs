using System.Buffers.Binary;

namespace Courtlark.Net;

/// <summary>The framing of links over TCP.</summary>
public sealed class PackTCP : Pack
{
    public const int HeaderLength = 24;

    const uint ENCRYPTED = 1u << 31;

    /// <summary>The highest bit says that the body is enciphered; the sequence number stands from bit 4 up.</summary>
    public uint Type;
    public ulong AccountID;

    /// <summary>One to fill with received bytes.</summary>
    public PackTCP() => HeaderBuffer = CBuffer.Create(HeaderLength);

    /// <param name="accountID">Of the sender, in digits.</param>
    public PackTCP(uint type, uint src, uint messageID, uint length, string accountID) : base(messageID, length)
    {
        HeaderBuffer = CBuffer.Create(HeaderLength);
        Type = type;
        Src = src;
        if (!ulong.TryParse(accountID, out AccountID))
            Debug.LogWarning("MainPlayer TryParse Error : " + (accountID is "" ? "Empty" : accountID));
        _AssemblyHeader();
    }

    public override bool IsEncrypted => (Type & ENCRYPTED) != 0;

    public override CBuffer Assembly() => Join();

    void _AssemblyHeader()
    {
        Span<byte> header = stackalloc byte[HeaderLength];
        BinaryPrimitives.WriteUInt32LittleEndian(header, Type);
        BinaryPrimitives.WriteUInt32LittleEndian(header[4..], Src);
        BinaryPrimitives.WriteUInt32LittleEndian(header[8..], MessageID);
        BinaryPrimitives.WriteUInt32LittleEndian(header[12..], Length);
        BinaryPrimitives.WriteUInt64LittleEndian(header[16..], AccountID);
        HeaderBuffer!.Fill(header, true);
    }

    protected override void _ParseHeader()
    {
        ReadOnlySpan<byte> header = HeaderBuffer!.Bytes;
        Type = BinaryPrimitives.ReadUInt32LittleEndian(header);
        Src = BinaryPrimitives.ReadUInt32LittleEndian(header[4..]);
        MessageID = BinaryPrimitives.ReadUInt32LittleEndian(header[8..]);
        Length = BinaryPrimitives.ReadUInt32LittleEndian(header[12..]);
        AccountID = BinaryPrimitives.ReadUInt64LittleEndian(header[16..]);
    }

    /// <summary>Writes the header anew: only so does a source that was set later reach the wire.</summary>
    public override void SetEncrypted()
    {
        Type |= ENCRYPTED;
        HeaderBuffer!.Clear();
        _AssemblyHeader();
    }

    public override void SetDecrypted() => Type &= ~ENCRYPTED;
}
