using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using static Courtlark.Net.ReliableDefines;

namespace Courtlark.Net;

/// <summary>
/// The reliable protocol of all links over UDP: a byte stream in numbered payloads, acknowledged selectively, with redundant copies
/// beside new data. It has no socket and no clock. Call <see cref="_MakeReliableBuffer"/> first; <see cref="Send"/> is for any thread,
/// all else for one.
/// </summary>
/// <param name="output">Sends the first bytes of a buffer as one datagram. The buffer is used again at once.</param>
public sealed class RcpEx(ulong conv, Action<byte[], int> output)
{
    /// <summary>The other side hangs up: a datagram without any segment.</summary>
    public const int CLOSE_SIZE = CONV_SIZE + CRC_SIZE;

    /// <summary>The largest datagrams that no router has to split.</summary>
    const int IPV4_DATAGRAM = 548, IPV6_DATAGRAM = 1232;

    readonly record struct PutCmd(uint nowTs, ArraySegment<byte> data);

    public ulong m_convId = conv;
    public ushort m_maxWindowSize = 64;

    /// <summary>How many unacknowledged payloads ride along with a new one, at most.</summary>
    public ushort m_redundant = 2;
    public bool m_enableChecksum = true;
    public bool m_enableDelayAck;

    /// <summary>Milliseconds.</summary>
    public uint m_delayAckTime;

    readonly Crc16 m_outputCrc16 = new();
    readonly SwitchQueue<PutCmd> m_atomDataCache = new();
    ReliableBuffer m_buffer = null!;
    ReliableFlusher m_flusher = null!;

    /// <summary>The time of the latest update, in milliseconds.</summary>
    uint current;

    /// <summary>Bytes that waited for room in the send window after the latest update. It grows while the peer is silent.</summary>
    public int Backlog => m_buffer.Backlog;

    /// <summary>Whether the peer has acknowledged all that was sent before the latest update.</summary>
    public bool IsDrained => m_buffer.IsDrained;

    public void _MakeReliableBuffer(EndPoint remote)
    {
        var size = remote.AddressFamily == AddressFamily.InterNetwork ? IPV4_DATAGRAM : IPV6_DATAGRAM;
        var mss = size - CONV_SIZE - CRC_SIZE;
        m_buffer = new(m_maxWindowSize, (ushort)(mss - HEAD_SIZE - DATA_SIZE)) { AckDelay = m_enableDelayAck, AckDelayTime = m_delayAckTime };
        m_flusher = new(mss, new byte[size], CONV_SIZE, Frame);
    }

    void Frame(byte[] buffer, int start, int length)
    {
        BinaryPrimitives.WriteUInt64LittleEndian(buffer, m_convId);
        var end = start + length;
        if (m_enableChecksum)
        {
            m_outputCrc16.Reset();
            m_outputCrc16.ProcessBytes(buffer, 0, end);
            Serialize(buffer, ref end, m_outputCrc16.Checksum);
        }
        output(buffer, end);
    }

    /// <summary>The bytes are copied at the next update and must not change until then.</summary>
    public void Send(uint time, ArraySegment<byte> bytes) => m_atomDataCache.Push(new(time, bytes));

    /// <summary>Sends what is due. Call it every 5 ms.</summary>
    public void Update(uint time)
    {
        current = time;
        m_atomDataCache.Switch();
        while (!m_atomDataCache.Empty())
        {
            var put = m_atomDataCache.Pop();
            m_buffer.Put(put.nowTs, put.data);
        }
        m_buffer.Update(time, m_flusher, m_redundant);
    }

    /// <summary>Takes a whole datagram. A damaged one is dropped.</summary>
    public void Input(ReadOnlySpan<byte> datagram, Action close)
    {
        if (datagram.Length == CLOSE_SIZE)
            close();
        else if (IsIntact(datagram))
            m_buffer.Input(current, datagram[CONV_SIZE..^CRC_SIZE]);
    }

    /// <summary>Whether a datagram has a head and its checksum is right. The close signal has neither.</summary>
    public static bool IsIntact(ReadOnlySpan<byte> datagram) =>
        datagram.Length >= CONV_SIZE + HEAD_SIZE + CRC_SIZE
        && Crc16.Of(datagram[..^CRC_SIZE]) == BinaryPrimitives.ReadUInt16LittleEndian(datagram[^CRC_SIZE..]);

    /// <summary>The size of the next payload; 0 when none waits. Payloads begin and end anywhere in the stream.</summary>
    public int PeekSize() => m_buffer.peekSize();

    public int Recv(Span<byte> into) => m_buffer.Get(into);
}
