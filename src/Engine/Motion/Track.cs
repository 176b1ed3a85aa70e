using System.Numerics;

namespace Courtlark.Engine;

/// <summary>What of an object a clip moves.</summary>
enum Channel
{ At, Rotation, Angles, Scale, Alpha, Color, Active }

/// <summary>One moved thing: an object by its path below the player, and values at equal distances over the clip's length.</summary>
sealed record Track(string Path, Channel Channel, Vector4[] Values);

/// <summary>What a clip plays; renamed copies of the clip share it.</summary>
sealed class Tracks(float length, int steps, IReadOnlyList<Track> all)
{
    public static readonly Tracks None = new(0, 1, []);

    public float Length => length;
    public IReadOnlyList<Track> All => all;

    /// <summary>The sample before a moment, and how far it is to the next one.</summary>
    public (int Index, float Part) Find(float time)
    {
        if (length <= 0)
            return (0, 0);
        var at = Math.Clamp(time / length, 0, 1) * steps;
        var index = Math.Min((int)at, steps - 1);
        return (index, at - index);
    }

    public static Vector4 Between(Track track, (int Index, float Part) at)
    {
        var values = track.Values;
        return values.Length == 1 ? values[0] : Vector4.Lerp(values[at.Index], values[at.Index + 1], at.Part);
    }
}
