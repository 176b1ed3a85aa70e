using System.Globalization;
using System.Numerics;
using Courtlark.Content.Bodies;

namespace Courtlark.Content.Places;

/// <summary>
/// Adds simple solids to one mesh. Places are those of the match: metres, x right, y up, z towards the base line.
/// Line: width of the outline, 0 to 1; shine: how much it glows by itself.
/// </summary>
sealed class Modeller
{
    public Part Mesh { get; } = new();

    /// <summary>What counts as (0, 0, 0) in the mesh.</summary>
    public Vector3 Origin { get; init; }

    public static Vector3 Hex(string color)
    {
        var value = int.Parse(color.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        return new Vector3(value >> 16, value >> 8 & 0xFF, value & 0xFF) / 255;
    }

    /// <summary>Corners as seen from outside: lower left, lower right, upper right, upper left. The texture measures metres, or covers it once.</summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 color, bool inMetres = false, float openBelow = 1)
    {
        var normal = Vector3.Normalize(Vector3.Cross(c - a, b - a));
        var size = inMetres ? new Vector2((b - a).Length(), (d - a).Length()) : Vector2.One;
        var start = Mesh.Vertices.Count;
        Add(a, normal, color, 0, 0, default, openBelow);
        Add(b, normal, color, 0, 0, size with { Y = 0 }, openBelow);
        Add(c, normal, color, 0, 0, size);
        Add(d, normal, color, 0, 0, size with { X = 0 });
        AddTriangles([start, start + 2, start + 1, start, start + 3, start + 2]);
    }

    /// <summary>
    /// A cloth in small parts, which a shader can bend. Its functions take places on it: x from 0 at the left to 1, y from 0 below to 1.
    /// Loose: metres that gusts carry a place, and that it ripples by; cloths with the same phase move together.
    /// </summary>
    public void Cloth(Func<Vector2, Vector3> surface, Func<Vector2, Vector3> color, Func<Vector2, Vector2> loose, int columns, int rows, float phase = 0)
    {
        const float Step = 0.01f;
        var start = Mesh.Vertices.Count;
        for (var row = 0; row <= rows; row++)
            for (var column = 0; column <= columns; column++)
            {
                Vector2 at = new(column / (float)columns, row / (float)rows);
                var normal = Vector3.Cross(surface(at + Step * Vector2.UnitY) - surface(at - Step * Vector2.UnitY), surface(at + Step * Vector2.UnitX) - surface(at - Step * Vector2.UnitX));
                Add(surface(at), Vector3.Normalize(normal), color(at), loose(at).Y, phase, at, loose(at).X);
                if (row == rows || column == columns)
                    continue;
                var i = start + row * (columns + 1) + column;
                AddTriangles([i, i + columns + 2, i + 1, i, i + columns + 1, i + columns + 2]);
            }
    }

    public void Box(Vector3 middle, Vector3 half, Vector3 color, float turn = 0, float line = 1, float shine = 0)
    {
        var rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn * MathF.PI / 180);
        ReadOnlySpan<Vector3> axes = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ];
        for (var side = 0; side < 6; side++)
        {
            var normal = axes[side / 2] * (side % 2 == 0 ? 1 : -1);
            var u = axes[(side / 2 + 1) % 3];
            var v = Vector3.Cross(normal, u);
            var start = Mesh.Vertices.Count;
            foreach (var (x, y) in ((float, float)[])[(-1, -1), (1, -1), (1, 1), (-1, 1)])
                Add(middle + Vector3.Transform((normal + u * x + v * y) * half, rotation), Vector3.Transform(normal, rotation), color, line, shine);
            AddTriangles([start, start + 1, start + 2, start, start + 2, start + 3]);
        }
    }

    public void Cylinder(Vector3 a, Vector3 b, float radiusA, float radiusB, Vector3 color, int sides = 10, float line = 1, bool closed = true, float shine = 0)
    {
        var along = Vector3.Normalize(b - a);
        var u = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
        var v = Vector3.Cross(along, u);
        var start = Mesh.Vertices.Count;
        for (var i = 0; i <= sides; i++)
        {
            var outward = Around(i);
            Add(a + outward * radiusA, outward, color, line, shine);
            Add(b + outward * radiusB, outward, color, line, shine);
            if (i < sides)
                AddTriangles([start + i * 2, start + i * 2 + 2, start + i * 2 + 3, start + i * 2, start + i * 2 + 3, start + i * 2 + 1]);
        }
        if (!closed)
            return;
        foreach (var (end, radius, normal) in ((Vector3, float, Vector3)[])[(a, radiusA, -along), (b, radiusB, along)])
        {
            var middle = Mesh.Vertices.Count;
            Add(end, normal, color, line, shine);
            for (var i = 0; i <= sides; i++)
            {
                Add(end + Around(i) * radius, normal, color, line, shine);
                if (i < sides)
                    AddTriangles(normal == along ? [middle, middle + i + 1, middle + i + 2] : [middle, middle + i + 2, middle + i + 1]);
            }
        }

        Vector3 Around(int i) => u * MathF.Cos(i * MathF.Tau / sides) + v * MathF.Sin(i * MathF.Tau / sides);
    }

    /// <summary>A closed surface around a middle; reach tells how far it is in each direction.</summary>
    public void Round(Vector3 middle, Func<Vector3, float> reach, Func<Vector3, Vector3> color, int rows = 16, float line = 1, Func<Vector3, float>? open = null)
    {
        var columns = rows * 2;
        var start = Mesh.Vertices.Count;
        for (var row = 0; row <= rows; row++)
            for (var column = 0; column <= columns; column++)
            {
                var direction = At(row, column);
                // The normal comes from two neighbours a little aside.
                var across = Vector3.Normalize(Vector3.Cross(direction, MathF.Abs(direction.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
                var other = Vector3.Cross(direction, across);
                var point = Surface(direction);
                var normal = Vector3.Normalize(Vector3.Cross(Surface(Vector3.Normalize(direction + across * 0.02f)) - point, Surface(Vector3.Normalize(direction + other * 0.02f)) - point));
                Add(middle + point, normal, color(direction), line, 0, default, open?.Invoke(direction) ?? 1);
                if (row == rows || column == columns)
                    continue;
                var i = start + row * (columns + 1) + column;
                AddTriangles([i, i + 1, i + columns + 2, i, i + columns + 2, i + columns + 1]);
            }

        Vector3 Surface(Vector3 direction) => direction * reach(direction);

        Vector3 At(int row, int column)
        {
            var (sin, cos) = MathF.SinCos(row * MathF.PI / rows);
            var turn = column % columns * MathF.Tau / columns;
            return new(sin * MathF.Cos(turn), cos, sin * MathF.Sin(turn));
        }
    }

    /// <summary>Any form, coloured by place.</summary>
    public void Form(Surface form, Func<Vector3, Vector3> color, float line = 1)
    {
        var start = Mesh.Vertices.Count;
        foreach (var (point, normal) in form.Points.Zip(form.Normals))
            Add(point, normal, color(point), line, 0);
        foreach (var corners in form.Triangles.Chunk(3))
            AddTriangles([start + corners[0], start + corners[1], start + corners[2]]);
    }

    // Files are right-handed: x is mirrored, and with it the order of the corners.
    void AddTriangles(params ReadOnlySpan<int> corners)
    {
        for (var i = 0; i < corners.Length; i += 3)
            Mesh.Triangles.AddRange([corners[i], corners[i + 2], corners[i + 1]]);
    }

    void Add(Vector3 point, Vector3 normal, Vector3 color, float line, float shine, Vector2 uv = default, float open = 1)
    {
        point -= Origin;
        Mesh.Vertices.Add(new(point with { X = -point.X }, normal with { X = -normal.X }, uv, color, new(open, line, shine, 1), default, default));
    }
}
