using System.Numerics;

namespace Courtlark.Engine;

/// <summary>An arm or a leg: the bone at its end hangs on two others.</summary>
public static class Limb
{
    /// <summary>Bends both joints so that the end reaches the goal, or comes as near as the limb is long. The joint in the middle stays on its side.</summary>
    public static void Reach(SceneObject end, Vector3 goal)
    {
        if (end.Parent is not { Parent: { } upper } lower)
            return;
        Vector3 top = upper.Position, middle = lower.Position, tip = end.Position;
        float first = (middle - top).Length(), second = (tip - middle).Length();
        var way = goal - top;
        var distance = Math.Clamp(way.Length(), MathF.Abs(first - second) + 0.01f, (first + second) * 0.998f);
        // The shoulder or hip itself lies in no direction: the limb folds up where it is.
        way = Vector3.Normalize(way.LengthSquared() > 1e-8f ? way : middle - top);
        var side = middle - (top + tip) / 2;
        side -= way * Vector3.Dot(side, way);
        side = side.LengthSquared() > 1e-8f ? Vector3.Normalize(side) : Vector3.Normalize(Vector3.Cross(way, upper.Right));
        var along = (first * first - second * second + distance * distance) / (2 * distance);
        var bent = top + way * along + side * MathF.Sqrt(Math.Max(0, first * first - along * along));

        upper.Rotation = Turn.Between(middle - top, bent - top) * upper.Rotation;
        lower.Rotation = Turn.Between(end.Position - lower.Position, top + way * distance - lower.Position) * lower.Rotation;
    }
}
