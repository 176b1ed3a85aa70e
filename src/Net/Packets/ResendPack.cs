namespace Courtlark.Net;

/// <summary>A packet with a request, which waits for its answer and may be sent again.</summary>
public sealed class ResendPack(uint msgID, object buffer, uint msgType)
{
    static int globalIndex = -1;

    /// <summary>The message, or the encoded body as bytes.</summary>
    public readonly object buffer = buffer;
    public readonly uint msgID = msgID;
    public readonly uint msgType = msgType;
    public readonly uint index = (uint)Interlocked.Increment(ref globalIndex);

    /// <summary>The next one has the number 0.</summary>
    public static void Clear() => Volatile.Write(ref globalIndex, -1);
}
