using System.Numerics;

namespace Courtlark.Engine;

/// <summary>Steps of a motion from one value to another.</summary>
public static class Move
{
    public static float Towards(float from, float to, float most) =>
        MathF.Abs(to - from) <= most ? to : from + MathF.CopySign(most, to - from);

    public static Vector3 Towards(Vector3 from, Vector3 to, float most)
    {
        var way = to - from;
        var length = way.Length();
        return length <= most || length == 0 ? to : from + way * (most / length);
    }

    /// <summary>Follows a target like a critically damped spring that takes about this many seconds; keep the speed for the next call.</summary>
    public static float Damp(float from, float to, ref float speed, float time)
    {
        if (Clock.Delta <= 0)
            return from;
        var pull = 2 / MathF.Max(time, 0.0001f);
        var fade = MathF.Exp(-pull * Clock.Delta);
        var distance = from - to;
        var momentum = (speed + pull * distance) * Clock.Delta;
        var next = (distance + momentum) * fade;
        if (distance != 0 && MathF.Sign(next) == -MathF.Sign(distance))
        {
            speed = 0;
            return to;
        }
        speed = (speed - pull * momentum) * fade;
        return to + next;
    }

    /// <summary>Turns an even way from 0 to 1 into one that begins and ends slowly.</summary>
    public static float Smooth(float part) => part * part * (3 - 2 * part);

    /// <summary>Equal but for the rounding of floats.</summary>
    public static bool Same(float a, float b) =>
        MathF.Abs(a - b) <= MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 8 * float.Epsilon);
}
