namespace Courtlark.Client;

/// <summary>A Catmull-Rom curve through given points.</summary>
public sealed class Spline
{
    Vector3[] arPos = [];

    public bool IsOK => arPos.Length >= 2;
    public int PointNum => arPos.Length;

    /// <summary>The array is kept, not copied.</summary>
    public void SetSplinePoints(Vector3[]? points) => arPos = points ?? [];

    /// <param name="t">0 is the first point, 1 the second, and so on.</param>
    public Vector3 GetPoint(float t) => Hermite(arPos, t, 0.5f);

    /// <param name="tangent">The tangent at a point, in parts of the way between its neighbours.</param>
    internal static Vector3 Hermite(ReadOnlySpan<Vector3> points, float t, float tangent)
    {
        var last = points.Length - 1;
        t = Math.Clamp(t, 0, last);
        var i = (int)t;
        if (i >= last)
            return points[last];
        var (from, to) = (points[i], points[i + 1]);
        var leaving = tangent * (to - points[Math.Max(i - 1, 0)]);
        var arriving = tangent * (points[Math.Min(i + 2, last)] - from);
        var s = t - i;
        var (s2, s3) = (s * s, s * s * s);
        return (2 * s3 - 3 * s2 + 1) * from + (3 * s2 - 2 * s3) * to + (s3 - 2 * s2 + s) * leaving + (s3 - s2) * arriving;
    }
}
