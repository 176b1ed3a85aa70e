namespace Courtlark.Client;

/// <summary>Debug lines; each lasts one frame.</summary>
public static partial class GameUtils
{
    /// <summary>Degrees.</summary>
    const float ARC_STEP = 5;

    /// <summary>For developers, from the console's script line: the views draw their debug lines.</summary>
    public static bool DrawsGizmos { get; set; }

    public static void DrawWireArc(Vector3 center, Vector3 axis, Vector3 from, float angle, float radius, Color color)
    {
        var steps = (int)(angle / ARC_STEP);
        for (var i = 0; i < steps; i++)
            Draw.Line(Point(i), Point(i + 1), color);

        Vector3 Point(int step) => center + radius * Vector3.Transform(from, Turn.About(axis, step * angle / steps));
    }

    /// <summary>A grid on the ground in the shape of a three-point line: arcs in the middle, straight edges in the sectors at both ends.</summary>
    /// <param name="angles">Where each sector begins, in degrees from the right. The last one ends at 180.</param>
    /// <param name="distances">Of the rings, evenly spaced from 0.</param>
    /// <param name="nonArcNum">Straight sectors at each end.</param>
    public static void DrawSectors(Vector3 center, List<float> angles, List<float> distances, int nonArcNum, Color color)
    {
        if (angles.Count == 0 || distances.Count < 2)
            return;
        center.Y = 0;
        List<float> rays = [.. angles, 180];
        var (arcFrom, arcTo) = (rays[nonArcNum], rays[angles.Count - nonArcNum]);
        var outer = distances[1] * distances.Count;
        var corner = GroundDirection(arcFrom);
        foreach (var (index, angle) in rays.Index())
        {
            var way = GroundDirection(angle);
            var isStraight = index < nonArcNum || index >= angles.Count - nonArcNum;
            Draw.Line(center, center + way * (isStraight ? outer * Math.Abs(corner.X / way.X) : outer), color);
        }
        foreach (var radius in distances.Append(outer))
        {
            DrawWireArc(center, Vector3.UnitY, corner, arcTo - arcFrom, radius, color);
            var (start, end) = (center + Vector3.UnitX * corner.X * radius, center + corner * radius);
            Draw.Line(start, end, color);
            Draw.Line(start with { X = -start.X }, end with { X = -end.X }, color);
        }
    }

    /// <summary>Right, turned about the up axis.</summary>
    internal static Vector3 GroundDirection(float degrees) => Vector3.Transform(Vector3.UnitX, Turn.About(Vector3.UnitY, degrees));
}
