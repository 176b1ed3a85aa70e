namespace Courtlark.Protocol;

/// <summary>A message holds its fields and nothing else. One thread at a time uses it, and once sent it stays as it is: it may be sent again.</summary>
public abstract class Message
{
    UnknownFields? unknownFields;

    /// <summary>Fields that arrived with the message but that its class does not know; they are sent on with it.</summary>
    public UnknownFields? GetExtensionObject(bool createIfMissing) =>
        createIfMissing ? unknownFields ??= new() : unknownFields;

    internal abstract void Read(ref MessageReader reader);

    /// <summary>Writes from the last field to the first, because the writer goes from back to front.</summary>
    internal abstract void Write(ref MessageWriter writer);
}
