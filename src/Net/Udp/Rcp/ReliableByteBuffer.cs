namespace Courtlark.Net;

/// <summary>A queue of bytes in two arrays, one written and one read. They change places when the read side is drained, so no byte is moved.</summary>
public sealed class ReliableByteBuffer
{
    byte[] firstBuffer = new byte[1024], secondBuffer = new byte[1024];
    int firstWriterIndex, secondReaderIndex, secondWriterIndex;

    public int Count => Unread + firstWriterIndex;

    int Unread => secondWriterIndex - secondReaderIndex;

    public void Put(ReadOnlySpan<byte> bytes)
    {
        var needed = firstWriterIndex + bytes.Length;
        if (needed > firstBuffer.Length)
            Array.Resize(ref firstBuffer, Math.Max(2 * firstBuffer.Length, needed));
        bytes.CopyTo(firstBuffer.AsSpan(firstWriterIndex));
        firstWriterIndex = needed;
    }

    /// <summary>The oldest bytes, not always all of them. False when there are none.</summary>
    public bool Data(out ReadOnlySpan<byte> bytes)
    {
        if (Unread == 0)
            exchange();
        bytes = secondBuffer.AsSpan(secondReaderIndex, Unread);
        return !bytes.IsEmpty;
    }

    public void Consume(int count)
    {
        if (count > Unread)
        {
            count -= Unread;
            exchange();
        }
        secondReaderIndex += Math.Min(count, Unread);
    }

    void exchange()
    {
        (firstBuffer, secondBuffer) = (secondBuffer, firstBuffer);
        (secondReaderIndex, secondWriterIndex, firstWriterIndex) = (0, firstWriterIndex, 0);
    }
}
