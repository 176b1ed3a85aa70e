using System.Numerics;
using Courtlark.Engine;
using static Courtlark.Content.Bodies.Shapes;

namespace Courtlark.Content.Bodies;

/// <summary>A texture that is computed pixel by pixel, with smooth edges.</summary>
/// <param name="Colors">Red, green and blue, row by row from the top.</param>
sealed record Painting(int Width, int Height, byte[] Colors)
{
    public byte[] ToPng() => Png.Write(Width, Height, Colors);

    /// <summary>The colour at a place, from the lower left corner, 0 to 1.</summary>
    public Vector3 At(Vector2 uv)
    {
        var (column, row) = (Math.Clamp((int)(uv.X * Width), 0, Width - 1), Math.Clamp((int)((1 - uv.Y) * Height), 0, Height - 1));
        var at = (row * Width + column) * 3;
        return new Vector3(Colors[at], Colors[at + 1], Colors[at + 2]) / 255;
    }

    /// <param name="paint">Draws on a pixel; u from the left, v from the bottom, 0 to 1.</param>
    public static Painting Paint(int width, int height, Action<Pixel, float, float> paint)
    {
        var colors = new byte[width * height * 3];
        Parallel.For(0, height, row =>
        {
            var pixel = new Pixel();
            for (var column = 0; column < width; column++)
            {
                pixel.Color = Vector3.One;
                paint(pixel, (column + .5f) / width, 1 - (row + .5f) / height);
                var at = (row * width + column) * 3;
                for (var i = 0; i < 3; i++)
                    colors[at + i] = (byte)MathF.Round(255 * Part(pixel.Color[i]));
            }
        });
        return new(width, height, colors);
    }

    public static Painting Plain(Vector3 color) => Paint(4, 4, (pixel, _, _) => pixel.Color = color);

    public static Vector3 Color(string hex) => hex is ['#', .. { Length: 6 } digits]
        ? new Vector3(Convert.ToInt32(digits[..2], 16), Convert.ToInt32(digits[2..4], 16), Convert.ToInt32(digits[4..], 16)) / 255
        : throw new FormatException($"'{hex}' should be a colour such as #F2652B");
}

sealed class Pixel
{
    public Vector3 Color;

    /// <summary>Covers what is inside a shape.</summary>
    /// <param name="soft">How wide its edge is, in the shape's units.</param>
    public void Cover(float distance, Vector3 color, float soft, float share = 1) =>
        Color = Vector3.Lerp(Color, color, Shapes.Part(.5f - distance / soft) * share);
}
