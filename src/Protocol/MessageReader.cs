using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Text;

namespace Courtlark.Protocol;

/// <summary>Reads a body field by field. It allocates only for bytes that are there, whatever a length claims.</summary>
ref struct MessageReader(ReadOnlySpan<byte> body)
{
    const int DEEPEST = 100;
    const int VARINT = 0, EIGHT_BYTES = 1, LENGTH = 2, FOUR_BYTES = 5;

    readonly ReadOnlySpan<byte> body = body;

    /// <summary>Where the message being read ends, and where its current field began.</summary>
    int end = body.Length, start;
    int depth;

    /// <summary>The current field's number and, in the last three bits, how it is laid out.</summary>
    uint key;

    public int Position { get; private set; }

    public readonly int Field => (int)(key >> 3);

    readonly int Layout => (int)(key & 7);

    /// <summary>Goes to the next field; false when the message is over.</summary>
    public bool Next()
    {
        if (Position == end)
            return false;
        start = Position;
        var next = Varint();
        if (next is < 8 or > uint.MaxValue)
            throw new MessageException("no field has this number");
        key = (uint)next;
        return true;
    }

    public int Int32()
    {
        Expect(VARINT);
        return (int)Varint();
    }

    public uint UInt32()
    {
        Expect(VARINT);
        return (uint)Varint();
    }

    public long Int64()
    {
        Expect(VARINT);
        return (long)Varint();
    }

    public ulong UInt64()
    {
        Expect(VARINT);
        return Varint();
    }

    public bool Bool()
    {
        Expect(VARINT);
        return Varint() != 0;
    }

    public float Float()
    {
        Expect(FOUR_BYTES);
        return BinaryPrimitives.ReadSingleLittleEndian(Take(4));
    }

    public double Double()
    {
        Expect(EIGHT_BYTES);
        return BinaryPrimitives.ReadDoubleLittleEndian(Take(8));
    }

    public string String()
    {
        Expect(LENGTH);
        return Encoding.UTF8.GetString(Take(Length()));
    }

    /// <summary>A field that occurs again adds to what the earlier ones read.</summary>
    public void Message(Message message)
    {
        var outer = Enter();
        if (++depth > DEEPEST)
            throw new MessageException("nested too deeply");
        message.Read(ref this);
        depth--;
        end = outer;
    }

    public void Messages<T>(List<T> list, T next) where T : Message
    {
        list.Add(next);
        Message(next);
    }

    public void Int32s(List<int> list)
    {
        if (Layout == VARINT)
            do
                list.Add((int)Varint());
            while (Again());
        else
            for (var outer = Enter(); MoreBefore(outer);)
                list.Add((int)Varint());
    }

    public void UInt32s(List<uint> list)
    {
        if (Layout == VARINT)
            do
                list.Add((uint)Varint());
            while (Again());
        else
            for (var outer = Enter(); MoreBefore(outer);)
                list.Add((uint)Varint());
    }

    public void UInt64s(List<ulong> list)
    {
        if (Layout == VARINT)
            do
                list.Add(Varint());
            while (Again());
        else
            for (var outer = Enter(); MoreBefore(outer);)
                list.Add(Varint());
    }

    public void Strings(List<string> list) => list.Add(String());

    public void Enums<T>(List<T> list, Func<int, T> listed)
    {
        if (Layout == VARINT)
            list.Add(listed((int)Varint()));
        else
            for (var outer = Enter(); MoreBefore(outer);)
                list.Add(listed((int)Varint()));
    }

    /// <summary>Keeps a field that the message's class does not declare.</summary>
    public void Unknown(Message message)
    {
        switch (Layout)
        {
            case VARINT: Varint(); break;
            case EIGHT_BYTES: Take(8); break;
            case LENGTH: Take(Length()); break;
            case FOUR_BYTES: Take(4); break;
            default: throw new MessageException($"field {Field} has a layout that is not in use");
        }
        message.GetExtensionObject(true)!.Add(body[start..Position]);
    }

    /// <summary>Narrows the reading to the field's own bytes and returns the end to go back to.</summary>
    int Enter()
    {
        Expect(LENGTH);
        var length = Length();
        var outer = end;
        end = Position + length;
        return outer;
    }

    /// <summary>Steps over the key of the next field when it is the same one again, as within a list; keys of one byte are enough for that.</summary>
    bool Again()
    {
        if (key >= 0x80 || Position == end || body[Position] != key)
            return false;
        Position++;
        return true;
    }

    bool MoreBefore(int outer)
    {
        if (Position < end)
            return true;
        end = outer;
        return false;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    readonly void Expect(int expected)
    {
        if (Layout != expected)
            throw Mistyped();
    }

    int Length()
    {
        var length = Varint();
        return length <= (ulong)(end - Position) ? (int)length : throw Cut();
    }

    ReadOnlySpan<byte> Take(int length)
    {
        if (length > end - Position)
            throw Cut();
        Position += length;
        return body.Slice(Position - length, length);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    ulong Varint()
    {
        if (Position < end && body[Position] < 0x80)
            return body[Position++];
        return LongVarint();
    }

    ulong LongVarint()
    {
        var rest = body[Position..end];
        if (rest.Length >= sizeof(ulong))
        {
            // Seven bits of each byte count; the first byte without the eighth is the last. Pairs, fours and then eights are moved together.
            var bytes = BinaryPrimitives.ReadUInt64LittleEndian(rest);
            var ends = ~bytes & 0x8080808080808080;
            if (ends != 0)
            {
                Position += BitOperations.TrailingZeroCount(ends) / 8 + 1;
                bytes &= ends ^ (ends - 1);
                bytes = bytes & 0x007F007F007F007F | (bytes & 0x7F007F007F007F00) >> 1;
                bytes = bytes & 0x00003FFF00003FFF | (bytes & 0x3FFF00003FFF0000) >> 2;
                return bytes & 0x000000000FFFFFFF | (bytes & 0x0FFFFFFF00000000) >> 4;
            }
        }

        var value = 0ul;
        for (var i = 0; i < 10; i++)
        {
            if (i == rest.Length)
                throw Cut();
            value |= (ulong)(rest[i] & 0x7F) << (7 * i);
            if (rest[i] < 0x80)
            {
                Position += i + 1;
                return value;
            }
        }
        throw new MessageException("a number is longer than ten bytes");
    }

    readonly MessageException Mistyped() => new($"field {Field} is laid out as another type");

    readonly MessageException Cut() => new($"field {Field} is cut off");
}
