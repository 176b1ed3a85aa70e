using static Courtlark.Net.ReliableDefines;

namespace Courtlark.Net;

/// <summary>Packs records into datagrams. When one is full it is sent, and the next begins with the same head.</summary>
/// <param name="mssSize">Bytes that head and records may take.</param>
/// <param name="startIndex">Where the head begins in the buffer.</param>
/// <param name="m_flusher">Sends a datagram: buffer, start, length.</param>
public sealed class ReliableFlusher(int mssSize, byte[] buffer, int startIndex, Action<byte[], int, int> m_flusher)
{
    int offset;

    public bool HasRecords => offset > startIndex + HEAD_SIZE;

    public bool Fits(DatagramSendData slot) => HasRoom(DATA_SIZE + slot.len);

    bool HasRoom(int size) => offset + size <= startIndex + mssSize;

    public void Start(DatagramHead head)
    {
        offset = startIndex;
        Serialize(buffer, ref offset, head.ts);
        Serialize(buffer, ref offset, head.una);
        Serialize(buffer, ref offset, head.wnd);
    }

    public void Push(DatagramHead head, DatagramAck ack)
    {
        BeginRecord(head, ACK, ACK_SIZE);
        Serialize(buffer, ref offset, ack.sn);
        Serialize(buffer, ref offset, ack.ts);
    }

    public void Push(DatagramHead head, DatagramSendData slot)
    {
        BeginRecord(head, DATA, DATA_SIZE + slot.len);
        Serialize(buffer, ref offset, slot.sn);
        Serialize(buffer, ref offset, slot.len);
        slot.data.AsSpan(0, slot.len).CopyTo(buffer.AsSpan(offset));
        offset += slot.len;
    }

    void BeginRecord(DatagramHead head, byte type, int size)
    {
        if (!HasRoom(size))
        {
            flush();
            Start(head);
        }
        buffer[offset++] = type;
    }

    public void flush()
    {
        m_flusher(buffer, startIndex, offset - startIndex);
        offset = startIndex;
    }
}
