using System.Numerics;

namespace Courtlark.Content.Bodies;

/// <summary>Distances to simple shapes, negative inside, in metres; and ways to join them.</summary>
static class Shapes
{
    public static float Part(float x) => Math.Clamp(x, 0, 1);

    /// <summary>0 at from, 1 at to, smooth between; from may be the larger one.</summary>
    public static float Rise(float from, float to, float x)
    {
        var t = Part((x - from) / (to - from));
        return t * t * (3 - 2 * t);
    }

    public static float Ball(Vector3 p, Vector3 middle, float radius) => (p - middle).Length() - radius;

    public static float Egg(Vector3 p, Vector3 middle, Vector3 radii)
    {
        p -= middle;
        float a = (p / radii).Length(), b = (p / (radii * radii)).Length();
        return b < 1e-6f ? -Math.Min(radii.X, Math.Min(radii.Y, radii.Z)) : a * (a - 1) / b;
    }

    /// <summary>A rod with round ends of two sizes.</summary>
    public static float Limb(Vector3 p, Vector3 a, Vector3 b, float radiusA, float radiusB)
    {
        var (way, from) = (b - a, p - a);
        var at = Part(Vector3.Dot(from, way) / way.LengthSquared());
        return (from - way * at).Length() - float.Lerp(radiusA, radiusB, at);
    }

    public static float Brick(Vector3 p, Vector3 middle, Vector3 half, float round)
    {
        p = Vector3.Abs(p - middle) - half + new Vector3(round);
        return Vector3.Max(p, Vector3.Zero).Length() + Math.Min(Math.Max(p.X, Math.Max(p.Y, p.Z)), 0) - round;
    }

    /// <summary>Both shapes, their joint rounded over a width.</summary>
    public static float Join(float a, float b, float width)
    {
        var h = Math.Max(width - Math.Abs(a - b), 0) / width;
        return Math.Min(a, b) - h * h * width * .25f;
    }

    /// <summary>What both shapes share, its edge rounded.</summary>
    public static float Common(float a, float b, float width) => -Join(-a, -b, width);

    public static Vector3 Slope(Func<Vector3, float> field, Vector3 p, float step) => new Vector3(
        field(p + new Vector3(step, 0, 0)) - field(p - new Vector3(step, 0, 0)),
        field(p + new Vector3(0, step, 0)) - field(p - new Vector3(0, step, 0)),
        field(p + new Vector3(0, 0, step)) - field(p - new Vector3(0, 0, step))) / (2 * step);
}
