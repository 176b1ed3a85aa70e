using System.Buffers.Binary;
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
    int depth, layout;

    public int Position { get; private set; }

    public int Field { get; private set; }

    /// <summary>Goes to the next field; false when the message is over.</summary>
    public bool Next()
    {
        if (Position == end)
            return false;
        start = Position;
        var key = Varint();
        if (key is < 8 or > uint.MaxValue)
            throw new MessageException("no field has this number");
        Field = (int)(key >> 3);
        layout = (int)key & 7;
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
        if (layout == VARINT)
            list.Add((int)Varint());
        else
            for (var outer = Enter(); MoreBefore(outer);)
                list.Add((int)Varint());
    }

    public void UInt32s(List<uint> list)
    {
        if (layout == VARINT)
            list.Add((uint)Varint());
        else
            for (var outer = Enter(); MoreBefore(outer);)
                list.Add((uint)Varint());
    }

    public void UInt64s(List<ulong> list)
    {
        if (layout == VARINT)
            list.Add(Varint());
        else
            for (var outer = Enter(); MoreBefore(outer);)
                list.Add(Varint());
    }

    public void Strings(List<string> list) => list.Add(String());

    public void Enums<T>(List<T> list, Func<int, T> listed)
    {
        if (layout == VARINT)
            list.Add(listed((int)Varint()));
        else
            for (var outer = Enter(); MoreBefore(outer);)
                list.Add(listed((int)Varint()));
    }

    /// <summary>Keeps a field that the message's class does not declare.</summary>
    public void Unknown(Message message)
    {
        switch (layout)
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

    bool MoreBefore(int outer)
    {
        if (Position < end)
            return true;
        end = outer;
        return false;
    }

    void Expect(int expected)
    {
        if (layout != expected)
            throw new MessageException($"field {Field} is laid out as another type");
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
        var value = 0ul;
        for (var shift = 0; shift < 70; shift += 7)
        {
            if (Position == end)
                throw Cut();
            var next = body[Position++];
            value |= (ulong)(next & 0x7F) << shift;
            if (next < 0x80)
                return value;
        }
        throw new MessageException("a number is longer than ten bytes");
    }

    MessageException Cut() => new($"field {Field} is cut off");
}
