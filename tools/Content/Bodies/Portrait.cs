using System.Numerics;
using Courtlark.Content.Motion;
using Courtlark.Engine;
using static Courtlark.Content.Bodies.Shapes;

namespace Courtlark.Content.Bodies;

/// <summary>
/// A picture of a player with his arms down, seen from ahead: for cards and lists. The light is that of the shader Toon/Body.
/// </summary>
/// <param name="size">Pixels on each side.</param>
/// <param name="middle">Height of the picture's middle, in metres.</param>
/// <param name="reach">Metres from there to its edges.</param>
/// <param name="isRound">The lower half fits into a ring; hair may stand out above. Otherwise the body ends at the picture's lower edge, where a card has its own.</param>
/// <param name="isRival">Draws the clothes in the opponents' white and blue.</param>
sealed class Portrait(int size, float middle, float reach, bool isRound = false, bool isRival = false)
{
    /// <summary>Dots across and down that are averaged for each pixel.</summary>
    const int FINE = 3;

    /// <summary>Width of the outline, in dots.</summary>
    const float LINE = 5;

    static readonly Vector3 sun = Vector3.Normalize(new(-.72f, .50f, .48f)), behind = Vector3.Normalize(new(.75f, .25f, -.55f));
    static readonly Quaternion turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, .30f);

    /// <summary>From the rest pose to arms that hang, in radians.</summary>
    const float ARMS_DOWN = .70f;

    readonly int dots = size * FINE;
    readonly Vector3[] colors = new Vector3[size * size * FINE * FINE];
    readonly float[] depths = [.. Enumerable.Repeat(float.MinValue, size * size * FINE * FINE)];

    public void Draw(Part part, Painting texture)
    {
        Vertex[] vertices = [.. part.Vertices.Select(LowerArm).Select(v => v with { Point = Vector3.Transform(v.Point, turn), Normal = Vector3.Normalize(Vector3.Transform(v.Normal, turn)) })];
        for (var i = 0; i < part.Triangles.Count; i += 3)
        {
            var (a, b, c) = (vertices[part.Triangles[i]], vertices[part.Triangles[i + 1]], vertices[part.Triangles[i + 2]]);
            Fill(Place(a), Place(b), Place(c), (share, isFront) => Shade(Mix(a, b, c, share), texture, isFront));
            // The outline is the back of a swollen body, where it shows around the body itself.
            Fill(Place(a, LINE), Place(b, LINE), Place(c, LINE), (share, isFront) =>
                isFront || IsCloth(a) && Mix(a, b, c, share).Extra.W < .001f ? null : LineColor(Mix(a, b, c, share), texture));
        }
    }

    public byte[] ToPng()
    {
        var pixels = new byte[size * size * 4];
        for (var row = 0; row < size; row++)
            for (var column = 0; column < size; column++)
            {
                var (sum, count) = (Vector3.Zero, 0);
                for (var dot = 0; dot < FINE * FINE; dot++)
                {
                    var from = ((size - 1 - row) * FINE + dot / FINE) * dots + column * FINE + dot % FINE;
                    var (x, y) = (from % dots + .5f - dots / 2f, from / dots + .5f - dots / 2f);
                    if (depths[from] == float.MinValue || isRound && y < 0 && x * x + y * y > dots * dots / 4f)
                        continue;
                    sum += colors[from];
                    count++;
                }
                var at = (row * size + column) * 4;
                for (var i = 0; i < 3 && count > 0; i++)
                    pixels[at + i] = (byte)MathF.Round(255 * Part(sum[i] / count));
                pixels[at + 3] = (byte)(255 * count / (FINE * FINE));
            }
        return Png.Write(size, size, pixels, 4);
    }

    static Vertex LowerArm(Vertex vertex)
    {
        var (bones, weights) = (vertex.Bones, vertex.Weights);
        var share = Share(bones.A, weights.X) + Share(bones.B, weights.Y) + Share(bones.C, weights.Z) + Share(bones.D, weights.W);
        if (share == 0)
            return vertex;
        var isLeft = vertex.Point.X > 0;
        var shoulder = Skeleton.Rest[isLeft ? Skeleton.UpperArm : Skeleton.UpperArm + Skeleton.ArmStep];
        var lowered = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, (isLeft ? -ARMS_DOWN : ARMS_DOWN) * share);
        return vertex with { Point = shoulder + Vector3.Transform(vertex.Point - shoulder, lowered), Normal = Vector3.Transform(vertex.Normal, lowered) };

        static float Share(int bone, float weight) => bone is >= Skeleton.UpperArm and < Skeleton.Thigh and not Skeleton.Collar + Skeleton.ArmStep ? weight : 0;
    }

    /// <summary>In dots from the lower left corner; the nearest has the largest depth.</summary>
    Vector3 Place(Vertex vertex, float swollen = 0)
    {
        var scale = dots / 2 / reach;
        var outward = new Vector2(vertex.Normal.X, vertex.Normal.Y);
        outward *= swollen * vertex.Extra.Y / MathF.Max(outward.Length(), .001f);
        return new(dots / 2 + vertex.Point.X * scale + outward.X, dots / 2 + (vertex.Point.Y - middle) * scale + outward.Y, vertex.Point.Z - swollen * .0004f);
    }

    void Fill(Vector3 a, Vector3 b, Vector3 c, Func<Vector3, bool, Vector3?> paint)
    {
        var area = Cross(a, b, c.X, c.Y);
        if (MathF.Abs(area) < 1e-6f)
            return;
        var (low, high) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        for (var y = Math.Max((int)low.Y, 0); y <= Math.Min((int)high.Y, dots - 1); y++)
            for (var x = Math.Max((int)low.X, 0); x <= Math.Min((int)high.X, dots - 1); x++)
            {
                var share = new Vector3(Cross(b, c, x + .5f, y + .5f), Cross(c, a, x + .5f, y + .5f), Cross(a, b, x + .5f, y + .5f)) / area;
                if (share.X < 0 || share.Y < 0 || share.Z < 0)
                    continue;
                var depth = Vector3.Dot(share, new(a.Z, b.Z, c.Z));
                var at = y * dots + x;
                if (depth > depths[at] && paint(share, area > 0) is { } color)
                    (depths[at], colors[at]) = (depth, color);
            }

        static float Cross(Vector3 from, Vector3 to, float x, float y) => (to.X - from.X) * (y - from.Y) - (to.Y - from.Y) * (x - from.X);
    }

    static Vertex Mix(Vertex a, Vertex b, Vertex c, Vector3 share) => a with
    {
        Normal = Vector3.Normalize(a.Normal * share.X + b.Normal * share.Y + c.Normal * share.Z),
        Uv = a.Uv * share.X + b.Uv * share.Y + c.Uv * share.Z,
        Extra = a.Extra * share.X + b.Extra * share.Y + c.Extra * share.Z,
    };

    static Stuff Stuff(Vertex vertex) => (Stuff)(int)(vertex.Extra.Z + .5f);

    static bool IsCloth(Vertex vertex) => Stuff(vertex) is Bodies.Stuff.Cloth or Bodies.Stuff.Band;

    /// <summary>The colour of clothes, changed for opponents as the shader does.</summary>
    Vector3 Kit(Vector3 color) => !isRival ? color : Vector3.Lerp(
        new Vector3(.10f, .27f, .66f) * (.72f + .55f * Vector3.Dot(color, new(.3f, .59f, .11f))), new(.93f, .945f, .96f), Rise(.28f, .5f, color.X - color.Z));

    Vector3 LineColor(Vertex vertex, Painting texture)
    {
        var color = texture.At(vertex.Uv) * (Stuff(vertex) == Bodies.Stuff.Cloth ? Vector3.One : vertex.Color);
        if (IsCloth(vertex))
            color = Kit(color);
        return Stuff(vertex) is Bodies.Stuff.Skin or Bodies.Stuff.Face ? color * new Vector3(.30f, .17f, .17f) : Vector3.Lerp(color * .22f, new(.10f, .08f, .16f), .55f);
    }

    Vector3? Shade(Vertex vertex, Painting texture, bool isFront)
    {
        var (stuff, n, sky) = (Stuff(vertex), vertex.Normal, vertex.Extra.X);
        if (IsCloth(vertex) ? vertex.Extra.W < 0 : !isFront)
            return null;
        var color = texture.At(vertex.Uv);
        if (stuff != Bodies.Stuff.Cloth)
            color *= vertex.Color;
        else if (vertex.Extra.W < .014f)
            color = vertex.Color;
        if (IsCloth(vertex))
            color = Kit(color);
        if (!isFront)
            return color * new Vector3(.30f, .25f, .38f);

        var shade = stuff switch
        {
            Bodies.Stuff.Skin or Bodies.Stuff.Face => new Vector3(.79f, .58f, .61f),
            Bodies.Stuff.Hair => new(.52f, .46f, .62f),
            Bodies.Stuff.Band => new(.62f, .60f, .84f),
            _ => new(.56f, .50f, .72f),
        };
        if (stuff == Bodies.Stuff.Hair)
            color *= float.Lerp(.62f, 1.12f, Rise(.35f, .95f, sky));
        var facing = Vector3.Dot(n, sun);
        var towards = facing + (sky - .92f) * .55f;
        var dark = color * shade * float.Lerp(.9f, 1, Rise(-.42f, -.36f, towards)) * float.Lerp(.72f, 1, Rise(.25f, .75f, sky));
        var bright = color * new Vector3(1.06f, .985f, .88f) * float.Lerp(.93f, 1.05f, Rise(.15f, .95f, facing));
        var shown = Vector3.Lerp(dark, bright, Rise(-.01f, .05f, towards));
        var fromBehind = Vector3.Dot(n, behind);
        shown += new Vector3(1, .86f, .66f) * Vector3.Lerp(new(.3f), color, .6f) * Rise(.56f, .66f, 1 - MathF.Max(n.Z, 0) + .22f * fromBehind) * Rise(-.1f, .25f, fromBehind) * .8f;
        shown = Vector3.Clamp(shown, Vector3.Zero, Vector3.One);
        return Vector3.Lerp(shown, shown * shown * (new Vector3(3) - 2 * shown), .3f);
    }
}
