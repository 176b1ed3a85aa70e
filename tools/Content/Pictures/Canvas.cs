using Courtlark.Engine;

namespace Courtlark.Content.Pictures;

/// <summary>A picture to draw lines on, for looking at what was made.</summary>
sealed class Canvas(int width, int height)
{
    readonly byte[] pixels = new byte[width * height * 3];

    public void Fill(int x, int y, int w, int h, int color)
    {
        for (var row = y; row < y + h; row++)
            for (var column = x; column < x + w; column++)
                Set(column, row, color);
    }

    public void Line(double x1, double y1, double x2, double y2, int color)
    {
        var steps = (int)Math.Ceiling(Math.Max(Math.Abs(x2 - x1), Math.Abs(y2 - y1))) + 1;
        for (var i = 0; i <= steps; i++)
            Set((int)Math.Round(x1 + (x2 - x1) * i / steps), (int)Math.Round(y1 + (y2 - y1) * i / steps), color);
    }

    void Set(int x, int y, int color)
    {
        if (x < 0 || y < 0 || x >= width || y >= height)
            return;
        var at = (y * width + x) * 3;
        pixels[at] = (byte)(color >> 16);
        pixels[at + 1] = (byte)(color >> 8);
        pixels[at + 2] = (byte)color;
    }

    public void Save(string file) => File.WriteAllBytes(file, Png.Write(width, height, pixels));
}
