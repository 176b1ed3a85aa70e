using System.Numerics;

namespace Courtlark.Content.Pictures;

/// <summary>Draws round bodies onto a part of a canvas: balls and tapered sticks, lit from the upper left, the nearest one in front.</summary>
/// <param name="scale">Dots for a metre.</param>
sealed class Clay(Canvas canvas, int left, int top, int width, int height, float scale)
{
    static readonly Vector3 light = Vector3.Normalize(new(-.5f, .75f, .6f));

    readonly float[] depths = [.. Enumerable.Repeat(float.MinValue, width * height)];

    /// <summary>X to the right, Y up from the ground line, Z toward the eye; metres.</summary>
    public void Stick(Vector3 a, Vector3 b, float thickA, float thickB, int color)
    {
        float reach = Math.Max(thickA, thickB), ground = height - 14;
        var (minX, maxX) = ((int)((Math.Min(a.X, b.X) - reach) * scale), (int)((Math.Max(a.X, b.X) + reach) * scale) + 1);
        var (minY, maxY) = ((int)((Math.Min(a.Y, b.Y) - reach) * scale), (int)((Math.Max(a.Y, b.Y) + reach) * scale) + 1);
        var along = new Vector2(b.X - a.X, b.Y - a.Y);
        for (var y = minY; y <= maxY; y++)
            for (var x = minX; x <= maxX; x++)
            {
                int column = x, row = (int)ground - y;
                if (column < 0 || row < 0 || column >= width || row >= height)
                    continue;
                var place = new Vector2(x, y) / scale;
                var share = along.LengthSquared() < 1e-8f ? 0
                    : Math.Clamp(Vector2.Dot(place - new Vector2(a.X, a.Y), along) / along.LengthSquared(), 0, 1);
                var centre = Vector3.Lerp(a, b, share);
                var thick = float.Lerp(thickA, thickB, share);
                var off = place - new Vector2(centre.X, centre.Y);
                var rest = thick * thick - off.LengthSquared();
                if (rest < 0)
                    continue;
                var depth = centre.Z + MathF.Sqrt(rest);
                if (depth <= depths[row * width + column])
                    continue;
                depths[row * width + column] = depth;
                canvas.Fill(left + column, top + row, 1, 1, Shade(color, new Vector3(off, MathF.Sqrt(rest)) / thick));
            }
    }

    static int Shade(int color, Vector3 normal)
    {
        var lit = .42f + .58f * Math.Clamp(.25f + Vector3.Dot(normal, light), 0, 1);
        if (normal.Z < .28f)
            lit *= .45f;
        return Part(16) << 16 | Part(8) << 8 | Part(0);

        int Part(int shift) => (int)((color >> shift & 255) * lit);
    }
}
