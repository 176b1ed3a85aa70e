using System.Numerics;

namespace Courtlark.Engine;

/// <summary>A path through points, along which a <see cref="Ride"/> moves objects. Its object moves them, but doesn't turn or scale them.</summary>
public sealed class Route : Component
{
    [Setting] public Vector3[] Nodes { get; set; } = [];

    /// <summary>The nodes in the world.</summary>
    public Vector3[] Points => [.. Nodes.Select(node => node + Object.Position)];

    /// <summary>A place on the smooth line through all points; 0 is the first, 1 the last, and each has the same share.</summary>
    public static Vector3 Between(IReadOnlyList<Vector3> points, float part)
    {
        if (points.Count < 2)
            return points.Count == 0 ? default : points[0];
        var at = Math.Clamp(part, 0, 1) * (points.Count - 1);
        var i = Math.Min((int)at, points.Count - 2);
        var t = at - i;
        Vector3 b = points[i], c = points[i + 1];
        var a = i > 0 ? points[i - 1] : 2 * b - c;
        var d = i + 2 < points.Count ? points[i + 2] : 2 * c - b;
        return 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
    }
}
