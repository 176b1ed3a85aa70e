using System.Numerics;

namespace Courtlark.Content.Bodies;

/// <summary>The surface of a shape as triangles; seen from outside they run counter-clockwise.</summary>
sealed class Surface
{
    const int BLOCK = 6;

    public List<Vector3> Points { get; } = [];
    public Vector3[] Normals { get; private set; } = [];
    public List<int> Triangles { get; } = [];

    /// <summary>One point in each cell that the surface passes, moved onto it; neighbours make the triangles.</summary>
    /// <param name="fold">Folds up to twice this size, in metres, don't show in the light.</param>
    public static Surface Of(Func<Vector3, float> field, Axis x, Axis y, Axis z, float fold = .004f) => Of(field, x.Lines, y.Lines, z.Lines, fold);

    /// <summary>Builds a rod from rings with this many points each; the last is closed by half a ball, the first stays open.</summary>
    public static Surface Rod((Vector3 Middle, float Radius)[] rings, int sides)
    {
        var (end, thick) = rings[^1];
        var ahead = Vector3.Normalize(end - rings[^2].Middle);
        (Vector3 Middle, float Radius)[] all = [.. rings, (end + ahead * thick * .55f, thick * .835f), (end + ahead * thick * .87f, thick * .49f), (end + ahead * thick, 0)];
        var surface = new Surface { Normals = new Vector3[all.Length * sides] };
        for (var i = 0; i < all.Length; i++)
        {
            var (before, after) = (all[Math.Max(0, i - 1)], all[Math.Min(all.Length - 1, i + 1)]);
            var way = after.Middle - before.Middle;
            var along = Vector3.Normalize(way);
            var up = Vector3.Normalize(Vector3.UnitY - along * along.Y);
            var side = Vector3.Cross(along, up);
            for (var corner = 0; corner < sides; corner++)
            {
                var (sin, cos) = MathF.SinCos(2 * MathF.PI * corner / sides);
                var around = up * cos + side * sin;
                surface.Normals[surface.Points.Count] = i == all.Length - 1 ? ahead : Vector3.Normalize(around * way.Length() - along * (after.Radius - before.Radius));
                surface.Points.Add(all[i].Middle + around * all[i].Radius);
            }
        }
        for (var a = 0; a < surface.Points.Count - sides; a++)
        {
            var b = a % sides == sides - 1 ? a + 1 - sides : a + 1;
            surface.AddQuad(a, b, b + sides, a + sides, false);
        }
        return surface;
    }

    static Surface Of(Func<Vector3, float> field, float[] xs, float[] ys, float[] zs, float fold)
    {
        int nx = xs.Length, ny = ys.Length, nz = zs.Length;
        var grid = Fill(field, xs, ys, zs);
        var surface = new Surface();
        var cells = new int[grid.Length];
        for (var z = 0; z < nz - 1; z++)
            for (var y = 0; y < ny - 1; y++)
                for (var x = 0; x < nx - 1; x++)
                    if (Crossing(x, y, z) is { } point)
                    {
                        cells[At(x, y, z)] = surface.Points.Count;
                        surface.Points.Add(point);
                    }

        for (var z = 1; z < nz - 1; z++)
            for (var y = 1; y < ny - 1; y++)
                for (var x = 1; x < nx - 1; x++)
                {
                    var isIn = grid[At(x, y, z)] < 0;
                    if (isIn != grid[At(x + 1, y, z)] < 0)
                        surface.AddQuad(cells[At(x, y - 1, z - 1)], cells[At(x, y, z - 1)], cells[At(x, y, z)], cells[At(x, y - 1, z)], !isIn);
                    if (isIn != grid[At(x, y + 1, z)] < 0)
                        surface.AddQuad(cells[At(x - 1, y, z - 1)], cells[At(x, y, z - 1)], cells[At(x, y, z)], cells[At(x - 1, y, z)], isIn);
                    if (isIn != grid[At(x, y, z + 1)] < 0)
                        surface.AddQuad(cells[At(x - 1, y - 1, z)], cells[At(x, y - 1, z)], cells[At(x, y, z)], cells[At(x - 1, y, z)], !isIn);
                }
        surface.MoveOnto(field, fold);
        return surface;

        int At(int x, int y, int z) => (z * ny + y) * nx + x;

        Vector3? Crossing(int x, int y, int z)
        {
            Span<float> corners = stackalloc float[8];
            var inside = 0;
            for (var c = 0; c < 8; c++)
                if ((corners[c] = grid[At(x + (c & 1), y + (c >> 1 & 1), z + (c >> 2))]) < 0)
                    inside++;
            if (inside is 0 or 8)
                return null;
            var sum = Vector3.Zero;
            var count = 0;
            for (var axis = 0; axis < 3; axis++)
                for (var from = 0; from < 8; from++)
                {
                    var to = from | 1 << axis;
                    if (to == from || corners[from] < 0 == corners[to] < 0)
                        continue;
                    sum += Vector3.Lerp(Corner(from), Corner(to), corners[from] / (corners[from] - corners[to]));
                    count++;
                }
            return sum / count;

            Vector3 Corner(int c) => new(xs[x + (c & 1)], ys[y + (c >> 1 & 1)], zs[z + (c >> 2)]);
        }
    }

    /// <summary>The field at all crossings of the lines. Blocks far from the surface are asked only once.</summary>
    static float[] Fill(Func<Vector3, float> field, float[] xs, float[] ys, float[] zs)
    {
        int nx = xs.Length, ny = ys.Length, nz = zs.Length;
        int bx = (nx + BLOCK - 1) / BLOCK, by = (ny + BLOCK - 1) / BLOCK, bz = (nz + BLOCK - 1) / BLOCK;
        var grid = new float[nx * ny * nz];
        Parallel.For(0, bx * by * bz, block =>
        {
            int x0 = block % bx * BLOCK, y0 = block / bx % by * BLOCK, z0 = block / (bx * by) * BLOCK;
            int x1 = Math.Min(nx, x0 + BLOCK), y1 = Math.Min(ny, y0 + BLOCK), z1 = Math.Min(nz, z0 + BLOCK);
            var low = new Vector3(xs[x0], ys[y0], zs[z0]);
            var high = new Vector3(xs[Math.Min(nx - 1, x1)], ys[Math.Min(ny - 1, y1)], zs[Math.Min(nz - 1, z1)]);
            var middle = field((low + high) / 2);
            var isFar = Math.Abs(middle) > (high - low).Length() * .95f + .01f;
            for (var z = z0; z < z1; z++)
                for (var y = y0; y < y1; y++)
                    for (var x = x0; x < x1; x++)
                        grid[(z * ny + y) * nx + x] = isFar ? middle : field(new(xs[x], ys[y], zs[z]));
        });
        return grid;
    }

    void AddQuad(int a, int b, int c, int d, bool isFlipped)
    {
        if (isFlipped)
            (b, d) = (d, b);
        // Along the shorter diagonal.
        Triangles.AddRange((Points[a] - Points[c]).LengthSquared() < (Points[b] - Points[d]).LengthSquared() ? [a, b, c, a, c, d] : [b, c, d, b, d, a]);
    }

    void MoveOnto(Func<Vector3, float> field, float fold)
    {
        const float farthest = .008f;
        var points = Points.ToArray();
        Normals = new Vector3[points.Length];
        Parallel.For(0, points.Length, i =>
        {
            ref var p = ref points[i];
            for (var round = 0; round < 3; round++)
            {
                var slope = Shapes.Slope(field, p, .0015f);
                if (slope.LengthSquared() < .05f)
                    break;
                var way = slope * (field(p) / slope.LengthSquared());
                p -= way.Length() > farthest ? way * (farthest / way.Length()) : way;
            }
            var normal = Shapes.Slope(field, p, fold);
            Normals[i] = normal.LengthSquared() < 1e-8f ? Vector3.UnitY : Vector3.Normalize(normal);
        });
        Points.Clear();
        Points.AddRange(points);
    }
}

/// <summary>Where the grid has lines along one axis, from spans (from, to, step): fine at joints, long along limbs.</summary>
readonly record struct Axis(float[] Lines)
{
    public static implicit operator Axis((float From, float To, float Step) span) => Of(span);

    public static Axis Of(params ReadOnlySpan<(float From, float To, float Step)> spans)
    {
        List<float> lines = [spans[0].From];
        foreach (var (from, to, step) in spans)
        {
            var count = Math.Max(1, (int)MathF.Round((to - from) / step));
            for (var i = 1; i <= count; i++)
                lines.Add(from + (to - from) * i / count);
        }
        // A surface that ends at the last line would have a hole there.
        return new([2 * lines[0] - lines[1], .. lines, 2 * lines[^1] - lines[^2]]);
    }
}
