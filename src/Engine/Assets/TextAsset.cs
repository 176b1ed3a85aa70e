namespace Courtlark.Engine;

public sealed class TextAsset : Asset
{
    public string Text => default!;
    public byte[] Bytes => default!;
}
