namespace Courtlark.Client;

/// <summary>How close a camera may come, without turning, before something leaves its picture.</summary>
public struct CameraFrame
{
    /// <summary>Shares of half the picture that the display leaves free: to the sides, above and below.</summary>
    const float SIDES = 0.95f, ABOVE = 0.84f, BELOW = 0.84f;

    readonly Vector3 right, up, forward;
    readonly float slope, rise, fall;
    float farthestRight = float.MinValue, farthestLeft = float.MaxValue, highest = float.MinValue, lowest = float.MaxValue;

    /// <param name="lens">Vertical field of view in degrees.</param>
    /// <param name="aspect">Width of the picture divided by its height.</param>
    public CameraFrame(Quaternion rotation, float lens, float aspect)
    {
        right = Vector3.Transform(Vector3.UnitX, rotation);
        up = Vector3.Transform(Vector3.UnitY, rotation);
        forward = Vector3.Transform(Vector3.UnitZ, rotation);
        var half = MathF.Tan(lens * MathF.PI / 360);
        (slope, rise, fall) = (half * aspect * SIDES, half * ABOVE, half * BELOW);
    }

    /// <summary>Adds a point that has to stay in the picture.</summary>
    public void Add(Vector3 point)
    {
        var (x, y, z) = (Vector3.Dot(point, right), Vector3.Dot(point, up), Vector3.Dot(point, forward));
        farthestRight = MathF.Max(farthestRight, x - slope * z);
        farthestLeft = MathF.Min(farthestLeft, x + slope * z);
        highest = MathF.Max(highest, y - rise * z);
        lowest = MathF.Min(lowest, y + fall * z);
    }

    /// <summary>The place from which all points are seen largest, as close to the given one as possible, and at most so many metres in front of it or behind.</summary>
    public readonly Vector3 Nearest(Vector3 place, float most) => At(Math.Clamp(NearestAlong, Along(place) - most, Along(place) + most), place);

    /// <summary>The same, but the camera stays where it is held as long as all points are in the picture.</summary>
    /// <param name="slack">Metres that it may be farther away than necessary.</param>
    /// <param name="beside">Metres that it may be to the side of where the points are centred.</param>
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

    /// <summary>Their midpoint if the bounds leave no room.</summary>
    static float Between(float low, float high, float wanted) => low > high ? (low + high) / 2 : Math.Clamp(wanted, low, high);
}
