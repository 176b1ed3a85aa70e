namespace Courtlark.Engine;

/// <summary>How a value moves over time: a smooth line through keys; before the first and after the last it stays level.</summary>
public sealed class Curve
{
    readonly List<Key> keys = [];

    public Curve(params (float Time, float Value)[] keys)
    {
        foreach (var (time, value) in keys)
            Add(time, value, 0, 0);
    }

    public float End => keys.Count == 0 ? 0 : keys[^1].Time;

    public void Add(float time, float value, float slopeIn, float slopeOut)
    {
        var index = keys.Count;
        while (index > 0 && keys[index - 1].Time > time)
            index--;
        keys.Insert(index, new(time, value, slopeIn, slopeOut));
    }

    public float At(float time)
    {
        if (keys.Count == 0)
            return 0;
        if (time <= keys[0].Time)
            return keys[0].Value;
        for (var i = 1; i < keys.Count; i++)
            if (time < keys[i].Time)
                return Between(keys[i - 1], keys[i], time);
        return keys[^1].Value;
    }

    static float Between(Key a, Key b, float time)
    {
        var length = b.Time - a.Time;
        var t = (time - a.Time) / length;
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * length * a.SlopeOut
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * length * b.SlopeIn;
    }

    readonly record struct Key(float Time, float Value, float SlopeIn, float SlopeOut);
}
