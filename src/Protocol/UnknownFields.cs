namespace Courtlark.Protocol;

/// <summary>Fields as they came, one after the other.</summary>
public sealed class UnknownFields
{
    byte[] bytes = [];
    int length;

    public ReadOnlySpan<byte> Bytes => bytes.AsSpan(0, length);

    internal void Add(ReadOnlySpan<byte> field)
    {
        if (length + field.Length > bytes.Length)
            Array.Resize(ref bytes, Math.Max(length + field.Length, 2 * length));
        field.CopyTo(bytes.AsSpan(length));
        length += field.Length;
    }
}
