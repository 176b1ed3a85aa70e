using System.Buffers.Binary;
using System.Numerics;
using System.Text;

namespace Courtlark.Protocol;

/// <summary>
/// Writes a body from its last byte to its first. So the length of a nested message is known when it is due, and one pass is enough.
/// </summary>
ref struct MessageWriter(byte[] buffer)
{
    /// <summary>More than any number takes with its key.</summary>
    const int NUMBER_ROOM = 20;

    int start = buffer.Length;

    public byte[] Buffer { get; private set; } = buffer;

    public readonly ReadOnlySpan<byte> Written => Buffer.AsSpan(start);

    /// <summary>The message's own fields, then those that its class does not know.</summary>
    public void Content(Message message)
    {
        if (message.GetExtensionObject(false) is { } unknown)
            Bytes(unknown.Bytes);
        message.Write(ref this);
    }

    public void Bool(uint key, bool value) => UInt64(key, value ? 1u : 0u);

    public void Int32(uint key, int value) => UInt64(key, (ulong)value);

    public void UInt32(uint key, uint value) => UInt64(key, value);

    public void Int64(uint key, long value) => UInt64(key, (ulong)value);

    public void UInt64(uint key, ulong value)
    {
        Reserve(NUMBER_ROOM);
        Varint(value);
        Varint(key);
    }

    public void Float(uint key, float value)
    {
        Reserve(NUMBER_ROOM);
        start -= 4;
        BinaryPrimitives.WriteSingleLittleEndian(Buffer.AsSpan(start), value);
        Varint(key);
    }

    public void Double(uint key, double value)
    {
        Reserve(NUMBER_ROOM);
        start -= 8;
        BinaryPrimitives.WriteDoubleLittleEndian(Buffer.AsSpan(start), value);
        Varint(key);
    }

    public void String(uint key, string value)
    {
        var length = Encoding.UTF8.GetByteCount(value);
        Reserve(length + NUMBER_ROOM);
        start -= length;
        Encoding.UTF8.GetBytes(value, Buffer.AsSpan(start));
        Varint((uint)length);
        Varint(key);
    }

    public void Message(uint key, Message message)
    {
        var end = Buffer.Length - start;
        Content(message);
        UInt64(key, (uint)(Buffer.Length - start - end));
    }

    public void Int32s(uint key, List<int>? list)
    {
        for (var i = (list?.Count ?? 0) - 1; i >= 0; i--)
            Int32(key, list![i]);
    }

    public void UInt32s(uint key, List<uint>? list)
    {
        for (var i = (list?.Count ?? 0) - 1; i >= 0; i--)
            UInt64(key, list![i]);
    }

    public void UInt64s(uint key, List<ulong>? list)
    {
        for (var i = (list?.Count ?? 0) - 1; i >= 0; i--)
            UInt64(key, list![i]);
    }

    public void Strings(uint key, List<string>? list)
    {
        for (var i = (list?.Count ?? 0) - 1; i >= 0; i--)
            String(key, list![i] ?? throw Missing());
    }

    public void Messages<T>(uint key, List<T>? list) where T : Message
    {
        for (var i = (list?.Count ?? 0) - 1; i >= 0; i--)
            Message(key, list![i] ?? throw Missing());
    }

    public void Enums<T>(uint key, List<T>? list, Func<T, int> listed)
    {
        for (var i = (list?.Count ?? 0) - 1; i >= 0; i--)
            Int32(key, listed(list![i]));
    }

    static MessageException Missing() => new("a list has an element that is missing");

    void Bytes(ReadOnlySpan<byte> bytes)
    {
        Reserve(bytes.Length);
        start -= bytes.Length;
        bytes.CopyTo(Buffer.AsSpan(start));
    }

    void Varint(ulong value)
    {
        if (value < 0x80)
        {
            Buffer[--start] = (byte)value;
            return;
        }
        start -= (BitOperations.Log2(value) + 7) / 7;
        var position = start;
        for (; value >= 0x80; value >>= 7)
            Buffer[position++] = (byte)(value | 0x80);
        Buffer[position] = (byte)value;
    }

    void Reserve(int room)
    {
        if (room <= start)
            return;
        var written = Written;
        var larger = new byte[Math.Max(2 * Buffer.Length, written.Length + room)];
        start = larger.Length - written.Length;
        written.CopyTo(larger.AsSpan(start));
        Buffer = larger;
    }
}
