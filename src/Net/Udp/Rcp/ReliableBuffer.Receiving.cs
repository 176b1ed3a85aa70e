using static Courtlark.Net.ReliableDefines;

namespace Courtlark.Net;

public sealed partial class ReliableBuffer
{
    readonly ReliableRingBuffer<DatagramRecvData> recvBuffer;
    readonly ReliableRingBuffer<DatagramAck> ackQueue;
    ushort recvWindowSize;

    /// <summary>The number of the oldest receive slot; the application has everything before it.</summary>
    uint recvEarliestSn;

    /// <summary>Bytes of the oldest receive slot that were handed out already.</summary>
    ushort recvReaderIndex_;
    bool ackDelayMode;
    uint ackDelayTime;

    /// <summary>When the queued acknowledgements are due.</summary>
    uint ackNextTs;

    public bool AckDelay { set => ackDelayMode = value; }
    public uint AckDelayTime { set => ackDelayTime = value; }

    /// <summary>Reads the head and the records of a datagram. A cut record ends the reading; those before it stand.</summary>
    public void Input(uint time, ReadOnlySpan<byte> body)
    {
        if (body.Length < HEAD_SIZE)
            return;
        var head = new DatagramHead(Deserialize<uint>(ref body), Deserialize<uint>(ref body), Deserialize<ushort>(ref body));
        recvWindowSize = Math.Clamp(head.wnd, recvWindowSize, maxWindowSize);
        una(head);
        var acknowledged = false;
        while (!body.IsEmpty)
        {
            var size = RecordSize(body);
            if (size > body.Length)
                break;
            var record = body[..size];
            body = body[size..];
            switch (Deserialize<byte>(ref record))
            {
                case ACK:
                    ack(time, Deserialize<uint>(ref record), Deserialize<uint>(ref record));
                    acknowledged = true;
                    break;
                case DATA:
                    var sn = Deserialize<uint>(ref record);
                    push(time, head, sn, record[sizeof(ushort)..]);
                    break;
            }
        }
        if (acknowledged)
            resetResentts();
    }

    /// <summary>A byte of an unknown type is a record by itself.</summary>
    static int RecordSize(ReadOnlySpan<byte> records) => records switch
    {
        [ACK, ..] => ACK_SIZE,
        [DATA, _, _, _, _, var low, var high, ..] => DATA_SIZE + (low | high << 8),
        [DATA, ..] => DATA_SIZE,
        _ => 1,
    };

    /// <summary>Stores a payload. One that leaves a gap behind the open slots is acknowledged only when it arrives again.</summary>
    void push(uint time, DatagramHead head, uint sn, ReadOnlySpan<byte> payload)
    {
        if (sn == MODULUS)
            return;
        var frontier = CalcNextSequenceNo(recvEarliestSn, (uint)Math.Min(recvBuffer.Count, recvWindowSize - 1));
        if (NeedAckSequenceNo(frontier, sn, recvWindowSize))
            putAck(time, head, sn);
        var index = CalcDiffSequenceNo(recvEarliestSn, sn);
        if (index >= recvWindowSize)
            return;
        while (recvBuffer.Count <= index)
            recvBuffer.Push().available = false;
        var slot = recvBuffer[(int)index];
        if (slot.available)
            return;
        (slot.sn, slot.len, slot.available) = (sn, (ushort)Math.Min(maxPacketLength, payload.Length), true);
        payload[..slot.len].CopyTo(slot.data);
        DropReadSlots();
    }

    void putAck(uint time, DatagramHead head, uint sn)
    {
        for (var i = 0; i < ackQueue.Count; i++)
            if (ackQueue[i].sn == sn)
                return;
        if (ackQueue.Empty)
            ackNextTs = time + (ackDelayMode ? ackDelayTime : 0);
        if (ackQueue.Full)
            ackQueue.Pop();
        ackQueue.Push(new(sn, head.ts));
    }

    /// <summary>The head acknowledges what was handed out. The newest record goes in any case, because the peer measures the round trip by it.</summary>
    void WriteAcks(DatagramHead head, ReliableFlusher flusher)
    {
        if (ackQueue.Empty || ackNextTs > head.ts)
            return;
        while (!ackQueue.Empty)
        {
            var queued = ackQueue.Pop();
            if (ackQueue.Empty || queued.sn > recvEarliestSn)
                flusher.Push(head, queued);
        }
        ackNextTs = 0;
    }

    /// <summary>The size of the next payload in order; 0 while it hasn't arrived.</summary>
    public int peekSize() => CanRead ? recvBuffer.Top.len : 0;

    bool CanRead => !recvBuffer.Empty && recvBuffer.Top.available;

    /// <summary>Copies out as much of the stream as has arrived in order and fits, and returns how many bytes.</summary>
    public int Get(Span<byte> into)
    {
        var filled = 0;
        while (filled < into.Length && CanRead)
        {
            var slot = recvBuffer.Top;
            var count = Math.Min(slot.len - recvReaderIndex_, into.Length - filled);
            slot.data.AsSpan(recvReaderIndex_, count).CopyTo(into[filled..]);
            filled += count;
            recvReaderIndex_ += (ushort)count;
            DropReadSlots();
        }
        return filled;
    }

    /// <summary>An empty payload counts as read: nobody would ask for it, and it would hold up all that follows.</summary>
    void DropReadSlots()
    {
        while (CanRead && recvReaderIndex_ == recvBuffer.Top.len)
        {
            recvBuffer.Pop();
            recvReaderIndex_ = 0;
            recvEarliestSn = CalcNextSequenceNo(recvEarliestSn, 1);
        }
    }
}
