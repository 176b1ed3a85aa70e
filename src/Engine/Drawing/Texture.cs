namespace Courtlark.Engine;

public class Texture : Asset
{
    public Texture(int width, int height) { }
    public static Texture? Read(byte[] image) => default!;
    public byte[] ToPng() => default!;
    public int Width => default!;
    public int Height => default!;
    public bool Repeat { get; set; } = default!;
    public bool Smooth { get; set; } = default!;
    public static Texture Pack(IReadOnlyList<Texture> parts, int size, int most, List<Rect> places) => default!;
}
