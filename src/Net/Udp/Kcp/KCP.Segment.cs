using System.Buffers.Binary;
using static Courtlark.Net.ReliableDefines;

namespace Courtlark.Net;

public sealed partial class KCP
{
    /// <summary>Data; the acknowledgement of one segment; a question for the peer's window; the answer to it.</summary>
    const byte PUSH = 81, ACK = 82, WASK = 83, WINS = 84;

    const int HEADER_SIZE = 32, CHECKSUM_AT = 24, LENGTH_AT = 28;

    /// <summary>A piece of a message, or a command without data. On the wire: a little-endian header, then the data.</summary>
    sealed class Segment(int size)
    {
        static readonly byte[] s_EmptyBuffer = [];

        public readonly byte[] data = size == 0 ? s_EmptyBuffer : new byte[size];
        public int data_length;
        public ulong conv;
        public byte cmd;

        /// <summary>How many fragments of the same message follow.</summary>
        public byte frg;

        /// <summary>The free slots of the sender's receive queue.</summary>
        public ushort wnd;

        /// <summary>The time of sending and the sequence number; in an acknowledgement, those of the segment acknowledged.</summary>
        public uint ts, sn;

        /// <summary>The sender has received every segment before this number.</summary>
        public uint una;

        /// <summary>When it is due again, and the time-out that led there.</summary>
        public uint resendts, rto;

        /// <summary>How often an acknowledgement has skipped it, and how often it was sent.</summary>
        public uint fastack, xmit;

        public Span<byte> Data => data.AsSpan(0, data_length);

        /// <summary>Writes the header, with 0 in place of the checksum, and returns its size.</summary>
        public int encode(Span<byte> buffer, int offset)
        {
            Serialize(buffer, ref offset, conv);
            Serialize(buffer, ref offset, cmd);
            Serialize(buffer, ref offset, frg);
            Serialize(buffer, ref offset, wnd);
            foreach (var field in (ReadOnlySpan<uint>)[ts, sn, una, 0, (uint)data_length])
                Serialize(buffer, ref offset, field);
            return HEADER_SIZE;
        }

        /// <summary>Reads the header up to the checksum.</summary>
        public void decode(ReadOnlySpan<byte> bytes)
        {
            conv = Deserialize<ulong>(ref bytes);
            cmd = Deserialize<byte>(ref bytes);
            frg = Deserialize<byte>(ref bytes);
            wnd = Deserialize<ushort>(ref bytes);
            ts = Deserialize<uint>(ref bytes);
            sn = Deserialize<uint>(ref bytes);
            una = Deserialize<uint>(ref bytes);
        }
    }

    /// <summary>The size of the first segment with its header; 0 unless it is all there.</summary>
    static int SegmentSize(ReadOnlySpan<byte> bytes)
    {
        if (bytes.Length < HEADER_SIZE)
            return 0;
        var length = BinaryPrimitives.ReadUInt32LittleEndian(bytes[LENGTH_AT..]);
        return length <= bytes.Length - HEADER_SIZE ? HEADER_SIZE + (int)length : 0;
    }

    /// <summary>The checksum's own field counts as 0.</summary>
    static uint segment_checksum(ReadOnlySpan<byte> segment)
    {
        var hash = 0u;
        for (var i = 0; i < segment.Length; i++)
            hash = hash * 31 ^ (i is >= CHECKSUM_AT and < LENGTH_AT ? 0u : segment[i]);
        return hash;
    }

    /// <summary>Whether a datagram is nothing but whole segments with the right checksums.</summary>
    static bool check(ReadOnlySpan<byte> datagram)
    {
        while (SegmentSize(datagram) is > 0 and var size)
        {
            if (segment_checksum(datagram[..size]) != BinaryPrimitives.ReadUInt32LittleEndian(datagram[CHECKSUM_AT..]))
                return false;
            datagram = datagram[size..];
        }
        return datagram.IsEmpty;
    }

    /// <summary>A used segment still holds its old fields.</summary>
    Segment AllocateSegment(ReadOnlySpan<byte> data)
    {
        var segment = buffered_segments.Length > 0 ? buffered_segments.PopLast() : new(mss);
        segment.data_length = data.Length;
        data.CopyTo(segment.data);
        return segment;
    }

    void ReleaseSegment(Segment segment) => buffered_segments.Add(segment);

    void ReleaseFront(KcpArray<Segment> segments, int count)
    {
        foreach (var segment in segments.AsSpan()[..count])
            ReleaseSegment(segment);
        segments.RemoveFront(count);
    }
}
