namespace Courtlark.Client;

/// <summary>A cubic curve from <see cref="p0"/> to <see cref="p3"/>. The control points are offsets: p1 from the start, p2 from the end.</summary>
public sealed class Bezier(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3)
{
    /// <summary>The two latest points that any curve gave.</summary>
    public static Vector3 lastPosition, curPosition;

    public Vector3 p0 = p0, p1 = p1, p2 = p2, p3 = p3;

    /// <summary>Free for scripts.</summary>
    public float ti;

    /// <summary>The points for which the coefficients hold.</summary>
    (Vector3, Vector3, Vector3, Vector3) computedFor;
    Vector3 a, b, c;

    public Vector3 GetPointAtTime(float t)
    {
        if (computedFor != (p0, p1, p2, p3))
        {
            computedFor = (p0, p1, p2, p3);
            c = 3 * p1;
            b = 3 * (p3 + p2 - (p0 + p1)) - c;
            a = p3 - p0 - c - b;
        }
        lastPosition = curPosition;
        return curPosition = ((a * t + b) * t + c) * t + p0;
    }

    /// <summary>The direction on the screen from one point of the curve to another, in degrees from 0 up to 360.</summary>
    public float GetAngle(float t, float nextT)
    {
        var camera = Camera.Main ?? throw new InvalidOperationException("A curve's angle on the screen needs a main camera.");
        var from = camera.WorldToView(GetPointAtTime(t));
        var way = camera.WorldToView(GetPointAtTime(nextT)) - from;
        return (Vector2ToAngle(new(way.X * camera.PixelWidth, way.Y * camera.PixelHeight)) + 360) % 360;
    }

    public float Vector2ToAngle(Vector2 vector) => MathF.Atan2(vector.Y, vector.X) * 180 / MathF.PI;

    /// <summary>Anticlockwise in the x-y plane, through the full circle.</summary>
    public float angle_360(Vector3 from, Vector3 to) => Vector3.Cross(from, to).Z > 0 ? Turn.Angle(from, to) : 360 - Turn.Angle(from, to);
}
