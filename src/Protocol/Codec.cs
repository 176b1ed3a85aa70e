namespace Courtlark.Protocol;

/// <summary>Turns messages into the bodies of packets and back. A body that is wrong anywhere fails as a whole.</summary>
public static class Codec
{
    const int LARGEST_KEPT_BUFFER = 1 << 20;

    [ThreadStatic]
    static byte[]? buffer;

    public static byte[] Encode(Message message) => EncodeShared(message).ToArray();

    /// <summary>Encodes without a copy: the bytes are valid until this thread encodes again.</summary>
    public static ReadOnlySpan<byte> EncodeShared(Message message)
    {
        var writer = new MessageWriter(buffer ?? new byte[4096]);
        try
        {
            writer.Content(message);
        }
        catch (MessageException error)
        {
            throw new MessageException($"{message.GetType()}: {error.Message}");
        }
        if (writer.Buffer.Length <= LARGEST_KEPT_BUFFER)
            buffer = writer.Buffer;
        return writer.Written;
    }

    public static T Decode<T>(ReadOnlySpan<byte> body) where T : Message, new()
    {
        var message = new T();
        Decode(body, message);
        return message;
    }

    /// <summary>Decodes into a class that <see cref="MessageTypes"/> has found.</summary>
    public static Message Decode(Type type, ReadOnlySpan<byte> body)
    {
        var message = (Message)Activator.CreateInstance(type)!;
        Decode(body, message);
        return message;
    }

    static void Decode(ReadOnlySpan<byte> body, Message message)
    {
        var reader = new MessageReader(body);
        try
        {
            message.Read(ref reader);
        }
        catch (MessageException error)
        {
            throw new MessageException($"{message.GetType()}, byte {reader.Position}: {error.Message}");
        }
    }
}
