using System.Numerics;
using Courtlark.Content.Portable;

namespace Courtlark.Content.Motion;

/// <summary>
/// A value over time: cubic pieces through its keys, flat at every turning point, so that a key is really reached and never
/// overshot. A key may carry its own speed, as when the ball leaves a hand.
/// </summary>
sealed class Curve
{
    readonly record struct Key(float Time, float Value, float? Speed);

    readonly List<Key> keys = [];

    /// <summary>Seconds after which the curve repeats, 0 for one that doesn't.</summary>
    public float Loop;

    public bool IsEmpty => keys.Count == 0;

    public void Set(float time, float value, float? speed = null)
    {
        if (Loop > 0)
            time = Wrap(time + 1e-4f, Loop) - 1e-4f;
        keys.RemoveAll(key => MathF.Abs(key.Time - time) < 1e-4f);
        var next = keys.FindIndex(key => key.Time > time);
        keys.Insert(next < 0 ? keys.Count : next, new(time, value, speed));
    }

    public float At(float time)
    {
        if (keys.Count == 0)
            return 0;
        if (keys.Count == 1)
            return keys[0].Value;
        if (Loop > 0)
            time = keys[0].Time + Wrap(time - keys[0].Time, Loop);
        else if (time <= keys[0].Time)
            return keys[0].Value + (keys[0].Speed ?? 0) * (time - keys[0].Time);
        else if (time >= keys[^1].Time)
            return keys[^1].Value;

        var i = keys.FindLastIndex(key => key.Time <= time);
        Key a = KeyAt(i), b = KeyAt(i + 1);
        float length = b.Time - a.Time, u = (time - a.Time) / length, u2 = u * u, u3 = u2 * u;
        return (2 * u3 - 3 * u2 + 1) * a.Value + (u3 - 2 * u2 + u) * length * Slope(i)
            + (3 * u2 - 2 * u3) * b.Value + (u3 - u2) * length * Slope(i + 1);
    }

    public static float Wrap(float value, float length) => value - MathF.Floor(value / length) * length;

    Key KeyAt(int i)
    {
        if (Loop <= 0)
            return keys[Math.Clamp(i, 0, keys.Count - 1)];
        var round = (int)MathF.Floor((float)i / keys.Count);
        var key = keys[i - round * keys.Count];
        return key with { Time = key.Time + round * Loop };
    }

    float Slope(int i)
    {
        Key before = KeyAt(i - 1), key = KeyAt(i), after = KeyAt(i + 1);
        if (key.Speed is { } speed)
            return speed;
        if (Loop <= 0 && (i <= 0 || i >= keys.Count - 1))
            return 0;
        float h0 = key.Time - before.Time, h1 = after.Time - key.Time;
        float d0 = (key.Value - before.Value) / h0, d1 = (after.Value - key.Value) / h1;

        // The weighted harmonic mean never overshoots.
        return d0 * d1 <= 0 ? 0 : 3 * (h0 + h1) / ((2 * h1 + h0) / d0 + (h1 + 2 * h0) / d1);
    }
}

/// <summary>A place over time.</summary>
sealed class Track
{
    readonly Curve x = new(), y = new(), z = new();

    public float Loop
    {
        set => x.Loop = y.Loop = z.Loop = value;
    }

    public bool IsEmpty => x.IsEmpty;

    public void Set(float time, Vector3 value, Vector3? speed = null)
    {
        x.Set(time, value.X, speed?.X);
        y.Set(time, value.Y, speed?.Y);
        z.Set(time, value.Z, speed?.Z);
    }

    public Vector3 At(float time) => new(x.At(time), y.At(time), z.At(time));
}

/// <summary>A place that moves on arcs around a joint: its distance has a curve of its own, so that a hand never cuts through the body.</summary>
sealed class Arc
{
    readonly Track direction = new();
    readonly Curve distance = new();

    public float Loop
    {
        set => direction.Loop = distance.Loop = value;
    }

    public bool IsEmpty => distance.IsEmpty;

    public void Set(float time, Vector3 place, Vector3? speed = null)
    {
        direction.Set(time, place, speed);
        distance.Set(time, place.Magnitude(), speed is { } v ? Vectors.Dot(v, Vectors.Normalize(place)) : null);
    }

    public Vector3 At(float time) => Vectors.Normalize(direction.At(time)) * distance.At(time);
}
