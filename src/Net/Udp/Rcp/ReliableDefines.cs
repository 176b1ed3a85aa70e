using System.Numerics;

namespace Courtlark.Net;

/// <summary>
/// The wire format of <see cref="RcpEx"/>. A datagram is the conversation id, a head, records and a CRC-16, all little-endian.
/// Sequence numbers count modulo 0xFFFFFFFF, so that number never occurs.
/// </summary>
public static class ReliableDefines
{
    public const int CONV_SIZE = 8, HEAD_SIZE = 10, CRC_SIZE = 2;

    /// <summary>The first byte of a record.</summary>
    public const byte DATA = 2, ACK = 3;

    /// <summary>Bytes of a record with its type byte; a data record's payload follows.</summary>
    public const int DATA_SIZE = 7, ACK_SIZE = 9;

    public const uint MODULUS = uint.MaxValue;

    /// <param name="ts">The sender's time in milliseconds.</param>
    /// <param name="una">The oldest number that the sender has not yet handed to its application.</param>
    /// <param name="wnd">The sender's send window.</param>
    public readonly record struct DatagramHead(uint ts, uint una, ushort wnd);

    /// <param name="ts">When its sender let it go, by his clock.</param>
    public readonly record struct DatagramAck(uint sn, uint ts);

    /// <summary>A slot of the receive window.</summary>
    public sealed class DatagramRecvData(int capacity)
    {
        public readonly byte[] data = new byte[capacity];
        public uint sn;
        public ushort len;
        public bool available;
    }

    /// <summary>A slot of the send window.</summary>
    public sealed class DatagramSendData(int capacity)
    {
        public readonly byte[] data = new byte[capacity];
        public uint sn;
        public ushort len;

        /// <summary>Times sent so far.</summary>
        public uint resent;

        /// <summary>When it is due again, and the time-out that led there, in milliseconds.</summary>
        public uint resendts, rto;
        public bool ack;
    }

    public static uint CalcNextSequenceNo(uint sn, uint distance) => (uint)(((ulong)sn + distance) % MODULUS);

    /// <summary>How far stop lies ahead of start.</summary>
    public static uint CalcDiffSequenceNo(uint start, uint stop) => (uint)(((ulong)stop + MODULUS - start) % MODULUS);

    /// <summary>Whether a number is at or before the frontier of the receive window, also just after the numbers have wrapped.</summary>
    public static bool NeedAckSequenceNo(uint frontier, uint sn, uint window) =>
        sn <= frontier || sn >= (window > frontier ? 0x80000000 : MODULUS - window);

    public static void Serialize<T>(Span<byte> bytes, ref int offset, T value) where T : IBinaryInteger<T>
    {
        // WriteLittleEndian is a default interface method and would box the value.
        value.TryWriteLittleEndian(bytes.Slice(offset, value.GetByteCount()), out var size);
        offset += size;
    }

    /// <summary>Takes a number off the front of the bytes.</summary>
    public static T Deserialize<T>(ref ReadOnlySpan<byte> bytes) where T : IBinaryInteger<T>, IUnsignedNumber<T>
    {
        var size = T.Zero.GetByteCount();
        var value = T.ReadLittleEndian(bytes[..size], isUnsigned: true);
        bytes = bytes[size..];
        return value;
    }
}
