namespace Courtlark.Engine.Tests;

public sealed class TextureTests : EngineTest
{
    [Fact]
    public void PNG_keeps_every_pixel()
    {
        var texture = new Texture(37, 5);
        new Random(1).NextBytes(texture.Pixels);
        var again = Texture.Read(texture.ToPng())!;
        Assert.Equal((37, 5), (again.Width, again.Height));
        Assert.Equal(texture.Pixels, again.Pixels);
    }

    [Fact]
    public void JPEG_is_read()
    {
        // The smallest there is: eight by eight pixels of one grey, which takes twelve bits.
        byte[] image = [0xFF, 0xD8, 0xFF, 0xDB, 0, 67, 0, .. Enumerable.Repeat((byte)1, 64),
            0xFF, 0xC0, 0, 11, 8, 0, 8, 0, 8, 1, 1, 0x11, 0,
            0xFF, 0xC4, 0, 20, 0x00, 1, .. new byte[15], 10, 0xFF, 0xC4, 0, 20, 0x10, 1, .. new byte[15], 0,
            0xFF, 0xDA, 0, 8, 1, 1, 0, 0, 63, 0, 0x48, 0x0F, 0xFF, 0xD9];
        var texture = Texture.Read(image)!;
        Assert.Equal((8, 8, Color.Bytes(200, 200, 200)), (texture.Width, texture.Height, texture.PixelAt(3, 5)));
    }

    [Fact]
    public void What_is_no_picture_is_null() => Assert.Null(Texture.Read([1, 2, 3, 4]));

    [Theory]
    [InlineData(64, 64, 64)]
    [InlineData(16, 64, 64)]
    [InlineData(16, 32, 32)]
    public void Packed_parts_keep_their_colours_apart(int size, int most, int expectedSize)
    {
        var parts = Enumerable.Range(1, 6).Select(i =>
        {
            var part = new Texture(8 + i * 2, 20 - i);
            part.Pixels.AsSpan().Fill((byte)(i * 40));
            return part;
        }).ToList();
        var places = new List<Rect>();
        var whole = Texture.Pack(parts, size, most, places);
        Assert.Equal((expectedSize, 6), (whole.Width, places.Count));
        for (var i = 0; i < parts.Count; i++)
        {
            var (left, bottom) = ((int)MathF.Round(places[i].X * whole.Width), (int)MathF.Round(places[i].Y * whole.Height));
            var (right, top) = ((int)MathF.Round((places[i].X + places[i].Width) * whole.Width) - 1, (int)MathF.Round((places[i].Y + places[i].Height) * whole.Height) - 1);
            Assert.Equal([parts[i].PixelAt(0, 0), parts[i].PixelAt(0, 0)], [whole.PixelAt(left, bottom), whole.PixelAt(right, top)]);
        }
    }
}
