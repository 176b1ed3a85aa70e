namespace Courtlark.Engine.Tests;

public sealed class TextureTests : EngineTest
{
    [Fact]
    public void PngKeepsEveryPixel()
    {
        var texture = new Texture(37, 5);
        new Random(1).NextBytes(texture.Pixels);
        var again = Texture.Read(texture.ToPng())!;
        Assert.Equal((37, 5), (again.Width, again.Height));
        Assert.Equal(texture.Pixels, again.Pixels);
    }

    [Fact]
    public void WhatIsNoPictureIsNull() => Assert.Null(Texture.Read([1, 2, 3, 4]));

    [Theory]
    [InlineData(64, 64, 64)]
    [InlineData(16, 64, 64)]
    [InlineData(16, 32, 32)]
    public void PackedPartsKeepTheirColoursApart(int size, int most, int expectedSize)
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
            var (left, bottom) = ((int)MathF.Round(places[i].X * whole.Width), (int)MathF.Round(places[i].Y * whole.Width));
            var (right, top) = ((int)MathF.Round((places[i].X + places[i].Width) * whole.Width) - 1, (int)MathF.Round((places[i].Y + places[i].Height) * whole.Width) - 1);
            Assert.Equal([parts[i].PixelAt(0, 0), parts[i].PixelAt(0, 0)], [whole.PixelAt(left, bottom), whole.PixelAt(right, top)]);
        }
    }
}
