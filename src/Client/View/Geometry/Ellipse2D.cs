namespace Courtlark.Client;

/// <summary>An ellipse on the ground, whose axes lie along x and y. Its outline counts as outside.</summary>
public sealed class Ellipse2D
{
    const float RADIANS = 0.017453292f;

    public Vector2 vPos;

    /// <summary>The half-axes.</summary>
    public Vector2 vExtends = new(2, 1);

    public void Set(Vector2 centre, Vector2 halfAxes) => (vPos, vExtends) = (centre, halfAxes);

    public bool IsPointInside(Vector2 point) => ToUnitCircle(point).LengthSquared() < 1;

    /// <summary>Evenly spread over the area.</summary>
    public Vector2 GetRandomPoint() => PointAt(Random.Shared.NextSingle() * MathF.Tau, MathF.Sqrt(Random.Shared.NextSingle()));

    public Vector2 GetPointForDegree(int degrees) => PointAt((degrees % 360 + 360) % 360 * RADIANS, 1);

    /// <summary>Whether any of the segment lies inside.</summary>
    public bool CheckCollision(Vector2 a, Vector2 b)
    {
        var from = ToUnitCircle(a);
        var way = ToUnitCircle(b) - from;
        var nearest = way.Length() < 1e-5f ? 0 : Math.Clamp(-Vector2.Dot(from, way) / way.LengthSquared(), 0, 1);
        return (from + way * nearest).LengthSquared() < 1;
    }

    Vector2 ToUnitCircle(Vector2 point) => (point - vPos) / vExtends;
    Vector2 PointAt(float radians, float part) => vPos + new Vector2(MathF.Cos(radians), MathF.Sin(radians)) * part * vExtends;
}
