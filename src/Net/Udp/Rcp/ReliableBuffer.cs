using static Courtlark.Net.ReliableDefines;

namespace Courtlark.Net;

/// <summary>The windows, acknowledgements and timers of <see cref="RcpEx"/>. This file is the sending half. Times are milliseconds.</summary>
public sealed partial class ReliableBuffer
{
    readonly ushort maxWindowSize, maxPacketLength;
    readonly ReliableRtoCalc rtoCalc = new();
    readonly ReliableRingBuffer<DatagramSendData> sendBuffer;

    /// <summary>Indices of the newest slots that wait for their acknowledgement, during an update.</summary>
    readonly ReliableRingBuffer<int> redundants = new(0, () => 0);

    /// <summary>Bytes for which the send window has no room yet.</summary>
    readonly ReliableByteBuffer putBuffer = new();
    ushort sendWindowSize;
    uint sendEarliestSn, sendNextSn;

    /// <param name="firstSn">Where both directions begin to count; 0 between real peers.</param>
    public ReliableBuffer(ushort maxWindowSize, ushort maxPacketLength, uint firstSn = 0)
    {
        this.maxWindowSize = maxWindowSize;
        this.maxPacketLength = maxPacketLength;
        recvWindowSize = sendWindowSize = (ushort)Math.Max(maxWindowSize / 4, 1);
        recvEarliestSn = sendEarliestSn = sendNextSn = firstSn;
        sendBuffer = new(maxWindowSize, () => new(maxPacketLength));
        recvBuffer = new(maxWindowSize, () => new(maxPacketLength));
        ackQueue = new(maxWindowSize, () => default);
    }

    /// <summary>Bytes that wait for room in the send window.</summary>
    public int Backlog => putBuffer.Count;

    /// <summary>Whether the peer has acknowledged every byte.</summary>
    public bool IsDrained => sendBuffer.Empty && Backlog == 0;

    public void Put(uint time, ReadOnlySpan<byte> bytes)
    {
        if (putBuffer.Count == 0)
            putBuffer.Put(bytes[putSendBuffer(time, bytes)..]);
        else
        {
            putBuffer.Put(bytes);
            fullSendBuffer(time);
        }
    }

    /// <summary>Fills the newest slot if it was never sent, then opens new ones. Returns how many bytes found room.</summary>
    int putSendBuffer(uint time, ReadOnlySpan<byte> bytes)
    {
        var placed = !sendBuffer.Empty && sendBuffer.Tail.resent == 0 ? Append(sendBuffer.Tail, bytes) : 0;
        while (placed < bytes.Length && sendBuffer.Count < sendWindowSize)
        {
            var slot = sendBuffer.Push();
            (slot.sn, slot.len, slot.resent, slot.resendts, slot.rto, slot.ack) = (sendNextSn, 0, 0, 0, 0, false);
            sendNextSn = CalcNextSequenceNo(sendNextSn, 1);
            placed += Append(slot, bytes[placed..]);
        }

        // Delayed acknowledgements leave with the new data.
        if (placed > 0 && !ackQueue.Empty)
            ackNextTs = time;
        return placed;
    }

    int Append(DatagramSendData slot, ReadOnlySpan<byte> bytes)
    {
        var count = Math.Min(maxPacketLength - slot.len, bytes.Length);
        bytes[..count].CopyTo(slot.data.AsSpan(slot.len));
        slot.len += (ushort)count;
        return count;
    }

    void fullSendBuffer(uint time)
    {
        while (putBuffer.Data(out var bytes))
        {
            var placed = putSendBuffer(time, bytes);
            putBuffer.Consume(placed);
            if (placed < bytes.Length)
                return;
        }
    }

    /// <param name="redundant">How many unacknowledged payloads may ride along with a new one.</param>
    public void Update(uint time, ReliableFlusher flusher, int redundant)
    {
        var head = new DatagramHead(time, recvEarliestSn, sendWindowSize);
        flusher.Start(head);
        WriteAcks(head, flusher);
        redundants.Reserve(redundant);
        if (WriteDueSlots(head, flusher, redundant))
            while (!redundants.Empty && flusher.Fits(sendBuffer[redundants.Top]))
                Transmit(head, flusher, sendBuffer[redundants.Pop()]);
        redundants.Clear();
        if (flusher.HasRecords)
            flusher.flush();
        if (sendBuffer.Count < sendWindowSize)
            fullSendBuffer(time);
    }

    /// <summary>Returns whether one of them went out for the first time. The newest of those that aren't due are noted as redundant copies.</summary>
    bool WriteDueSlots(DatagramHead head, ReliableFlusher flusher, int redundant)
    {
        var sentNew = false;
        for (var i = 0; i < sendBuffer.Count; i++)
        {
            var slot = sendBuffer[i];
            if (slot.ack)
                continue;
            if (slot.resendts <= head.ts)
            {
                sentNew |= slot.resent == 0;
                Transmit(head, flusher, slot);
            }
            else if (redundant > 0)
            {
                if (redundants.Full)
                    redundants.Pop();
                redundants.Push(i);
            }
        }
        return sentNew;
    }

    void Transmit(DatagramHead head, ReliableFlusher flusher, DatagramSendData slot)
    {
        flusher.Push(head, slot);
        slot.rto = rtoCalc.NextRto(slot.rto);
        slot.resendts = head.ts + slot.rto;
        slot.resent++;
    }

    /// <summary>The cumulative acknowledgement: the peer's application has everything before the head's number.</summary>
    void una(DatagramHead head)
    {
        var consumed = CalcDiffSequenceNo(sendEarliestSn, head.una);
        if (consumed > sendBuffer.Count)
            return;
        for (var i = 0; i < consumed; i++)
            DropOldestSendSlot();
    }

    void ack(uint time, uint sn, uint ts)
    {
        sendWindowSize = (ushort)Math.Min(2 * sendWindowSize, maxWindowSize);
        if (time >= ts)
            rtoCalc.Update(time - ts);
        var index = CalcDiffSequenceNo(sendEarliestSn, sn);
        if (index >= sendBuffer.Count)
            return;
        sendBuffer[(int)index].ack = true;
        while (!sendBuffer.Empty && sendBuffer.Top.ack)
            DropOldestSendSlot();
    }

    void DropOldestSendSlot()
    {
        sendBuffer.Pop();
        sendEarliestSn = CalcNextSequenceNo(sendEarliestSn, 1);
    }

    /// <summary>The peer answers, so no slot needs to wait longer than the current estimate.</summary>
    void resetResentts()
    {
        for (var i = 0; i < sendBuffer.Count; i++)
            if (sendBuffer[i] is { ack: false } slot && slot.rto > rtoCalc.Rto)
                (slot.resendts, slot.rto) = (slot.resendts - slot.rto + rtoCalc.Rto, rtoCalc.Rto);
    }
}
