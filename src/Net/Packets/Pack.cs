namespace Courtlark.Net;

/// <summary>
/// One message on its way: header, body and a checksum of two bytes. The two framings derive from it; by itself it only carries a body.
/// </summary>
public class Pack : CDisposable
{
    /// <summary>No body is longer, in either framing. A header that says so is damaged.</summary>
    public const uint MOST_LENGTH = (1 << 23) - 1;

    const int CRC_LENGTH = 2;

    public uint MessageID;

    /// <summary>Of the body, without the checksum.</summary>
    public uint Length;

    /// <summary>The server that the packet is meant for.</summary>
    public uint Src;
    public ushort CrcValue;
    public CBuffer? HeaderBuffer;
    public CBuffer? BodyBuffer;
    public CBuffer? EndBuffer;

    public Pack() { }

    public Pack(uint messageID, uint length)
    {
        MessageID = messageID;
        Length = length;
    }

    /// <summary>The longest body that is accepted when the packet is filled.</summary>
    public uint LengthLimit { get; init; } = MOST_LENGTH;

    public bool IsFull => HeaderBuffer is { IsFull: true } && BodyBuffer is { IsFull: true };

    /// <summary>Whether the header has room for all of its fields.</summary>
    public virtual bool FitsHeader => true;

    public virtual bool IsEncrypted => false;

    /// <summary>Header and body as they stand, in a buffer that the caller owns.</summary>
    public virtual CBuffer? Assembly() => null;

    protected virtual void _ParseHeader() { }

    public virtual void SetEncrypted() { }

    public virtual void SetDecrypted() { }

    protected CBuffer Join()
    {
        var size = HeaderBuffer!.Length + (BodyBuffer?.Length ?? 0);
        var whole = CBuffer.Create(size);
        whole.Fill(HeaderBuffer, false);
        if (BodyBuffer != null)
            whole.Fill(BodyBuffer, false);
        return whole;
    }

    /// <summary>Takes its part of a received stream, which may be split and joined anywhere. True once the packet is complete.</summary>
    public bool FillPack(byte[] bytes, ref int offset, ref int count)
    {
        if (BodyBuffer == null)
        {
            if (!Take(HeaderBuffer!, bytes, ref offset, ref count))
                return false;
            _ParseHeader();
            if (Length > LengthLimit)
                throw new InvalidDataException($"A packet with message {MessageID} says that it is {Length} bytes long.");
            BodyBuffer = CBuffer.Create((int)Length);
            EndBuffer = CBuffer.Create(CRC_LENGTH);
        }
        if (!Take(BodyBuffer, bytes, ref offset, ref count) || !Take(EndBuffer!, bytes, ref offset, ref count))
            return false;
        CrcValue = BitConverter.ToUInt16(EndBuffer!.Bytes);
        return true;
    }

    static bool Take(CBuffer into, byte[] bytes, ref int offset, ref int count)
    {
        var taken = into.Fill(bytes, offset, count, true);
        offset += taken;
        count -= taken;
        return into.IsFull;
    }

    /// <summary>The message in the body. A body that is wrong anywhere fails.</summary>
    public T Deserialize<T>() where T : Message, new() => Codec.Decode<T>(BodyBuffer!.Bytes.AsSpan(0, BodyBuffer.BufSize));

    /// <summary>The checksum of header and body as they stand.</summary>
    public ushort CalcCrc() => Crc16.Of(BodyBuffer!.Filled, Crc16.Of(HeaderBuffer!.Filled));

    /// <summary>Disposes the packet and returns its buffers to the pool. Only for a packet to which nobody else holds a reference.</summary>
    public void Recycle()
    {
        CBufferPool.ReleaseBuffer(HeaderBuffer);
        CBufferPool.ReleaseBuffer(BodyBuffer);
        CBufferPool.ReleaseBuffer(EndBuffer);
        HeaderBuffer = BodyBuffer = EndBuffer = null;
        Dispose();
    }

    protected override void OnDispose(bool disposing)
    {
        base.OnDispose(disposing);
        HeaderBuffer?.Dispose();
        BodyBuffer?.Dispose();
        HeaderBuffer = BodyBuffer = null;
    }
}
