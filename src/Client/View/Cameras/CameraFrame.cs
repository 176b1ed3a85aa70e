namespace Courtlark.Client;

/// <summary>How near a camera may come, without turning, before something leaves its picture.</summary>
public struct CameraFrame
{
    /// <summary>Parts of half the picture that are free of displays: to the sides, above and below.</summary>
    const float SIDES = 0.95f, ABOVE = 0.84f, BELOW = 0.84f;

    readonly Vector3 right, up, forward;
    readonly float slope, rise, fall;
    float farthestRight = float.MinValue, farthestLeft = float.MaxValue, highest = float.MinValue, lowest = float.MaxValue;

    /// <param name="lens">Degrees from bottom to top.</param>
    /// <param name="aspect">Of the picture: its width for a height of 1.</param>
    public CameraFrame(Quaternion rotation, float lens, float aspect)
    {
        right = Vector3.Transform(Vector3.UnitX, rotation);
        up = Vector3.Transform(Vector3.UnitY, rotation);
        forward = Vector3.Transform(Vector3.UnitZ, rotation);
        var half = MathF.Tan(lens * MathF.PI / 360);
        (slope, rise, fall) = (half * aspect * SIDES, half * ABOVE, half * BELOW);
    }

    /// <summary>This point has to be seen.</summary>
    public void Add(Vector3 point)
    {
        var (x, y, z) = (Vector3.Dot(point, right), Vector3.Dot(point, up), Vector3.Dot(point, forward));
        farthestRight = MathF.Max(farthestRight, x - slope * z);
        farthestLeft = MathF.Min(farthestLeft, x + slope * z);
        highest = MathF.Max(highest, y - rise * z);
        lowest = MathF.Min(lowest, y + fall * z);
    }

    /// <summary>The place from which all is seen largest, as near to the given one as it can be, and at most so many metres before it.</summary>
    public readonly Vector3 Nearest(Vector3 place, float most) => At(Math.Clamp(NearestAlong, Along(place) - most, Along(place) + most), place);

    /// <summary>The same, but it stays where it is held as long as all is seen from there.</summary>
    /// <param name="slack">Metres that this may be farther than need be.</param>
    /// <param name="beside">Metres to the side of where all would be in the middle.</param>
    public readonly Vector3 Hold(Vector3 held, float slack, float beside, Vector3 place, float most)
    {
        var along = Math.Clamp(Math.Clamp(Along(held), NearestAlong - slack, NearestAlong), Along(place) - most, Along(place) + most);
        var (across, middle) = (Vector3.Dot(held, right), (farthestRight + farthestLeft) / 2);
        return At(along, held + right * (Math.Clamp(across, middle - beside, middle + beside) - across));
    }

    readonly float Along(Vector3 place) => Vector3.Dot(place, forward);

    readonly float NearestAlong => MathF.Min((farthestLeft - farthestRight) / (2 * slope), (lowest - highest) / (rise + fall));

    readonly Vector3 At(float along, Vector3 beside) =>
        right * Between(farthestRight + slope * along, farthestLeft - slope * along, Vector3.Dot(beside, right))
        + up * Between(highest + rise * along, lowest - fall * along, Vector3.Dot(beside, up))
        + forward * along;

    /// <summary>Where there is no room between the bounds, their middle.</summary>
    static float Between(float low, float high, float wanted) => low > high ? (low + high) / 2 : Math.Clamp(wanted, low, high);
}
