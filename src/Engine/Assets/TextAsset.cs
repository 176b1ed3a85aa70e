namespace Courtlark.Engine;

/// <summary>A file as it is: a table, a script, a list.</summary>
public sealed class TextAsset : Asset
{
    string? text;

    internal TextAsset(byte[] bytes) => Bytes = bytes;

    public byte[] Bytes { get; }
    public string Text => text ??= ContentFile.Decode(Bytes);
}
