namespace Courtlark.Client;

/// <summary>From where a scorer is seen: from before him, with the ring, unless it says otherwise.</summary>
/// <param name="Distance">Metres from the camera to him, as the next.</param>
/// <param name="Upwards">How steeply the camera looks up.</param>
/// <param name="Turn">Degrees around him, to the side of the ring.</param>
/// <param name="HasRing">The ring is in the picture, however near he is to it.</param>
sealed record GoalFraming(float Distance = 5.6f, float Height = 1, float Upwards = 0.05f, float Turn = 0, bool HasRing = true)
{
    public static readonly GoalFraming Front = new(), Low = new(4.7f, 0.5f, 0.12f),
        Side = new(4.9f, 0.7f, 0.09f, Turn: 38, HasRing: false), Near = new(3.1f, 1.2f, 0.12f, Turn: 20, HasRing: false);

    /// <summary>So low that the score has room below the winners.</summary>
    public static readonly GoalFraming Last = new(Height: 0.5f);
}

/// <summary>The picture of a scorer from near. The ring stands beside him, and a friend has room on his other side.</summary>
sealed class GoalShot
{
    /// <summary>Metres from the camera at which the ring is low enough to be in the picture, and from him to the point below it.</summary>
    const float RING_DISTANCE = 8.6f, BEFORE_RING = 2.6f;

    /// <summary>Metres of court that he may be shown on.</summary>
    const float HALF_WIDTH = 4.6f, DEPTH = 11;

    /// <summary>Of half a picture, for each metre of distance.</summary>
    const float PICTURE = 0.493f;

    /// <summary>From the middle of the picture, as parts of its half: the scorer and the ring.</summary>
    const float SCORER = 0.04f, RING = 0.36f;

    /// <summary>Degrees away from the mural behind the basket.</summary>
    const float FARTHEST_TURN = 50;

    readonly Vector3 right;

    /// <summary>Into the depth of the picture and to the side of the ring, as the camera looks.</summary>
    readonly Vector3 seenAhead, seenRight;
    readonly float distance, side;

    public Vector3 Scorer { get; }

    /// <summary>On the floor below it.</summary>
    public Vector3 Ring { get; }

    public Vector3 Eye { get; }

    /// <summary>Along the ground, from before the scorer into the depth.</summary>
    public Vector3 Ahead { get; }

    /// <summary>Of the camera.</summary>
    public Vector3 Forward { get; }

    public GoalShot(Vector3 scorer, Vector3 ring, GoalFraming framing)
    {
        Ring = ring with { Y = 0 };
        Scorer = Clear(scorer with { Y = 0 }, Ring);
        var toRing = Ring - Scorer;
        var away = toRing.Length();
        toRing /= away;
        distance = framing.HasRing ? Math.Max(framing.Distance, RING_DISTANCE - away) : framing.Distance;
        var beside = (RING * (distance + away) + SCORER * distance) * PICTURE;
        var turn = MathF.Asin(Math.Min(beside / away, 0.6f)) * 180 / MathF.PI;
        var straight = MathF.Atan2(toRing.X, toRing.Z) * 180 / MathF.PI;
        // On the left the display covers more of the picture.
        side = straight - turn > -FARTHEST_TURN ? 1 : -1;
        Ahead = Vector3.Transform(Vector3.UnitZ, Turn.About(Vector3.UnitY, Math.Clamp(straight - side * turn, -FARTHEST_TURN, FARTHEST_TURN)));
        right = side * Vector3.Cross(Vector3.UnitY, Ahead);
        var around = Turn.About(Vector3.UnitY, -side * framing.Turn);
        (seenAhead, seenRight) = (Vector3.Transform(Ahead, around), Vector3.Transform(right, around));
        Eye = Scorer + SCORER * PICTURE * distance * seenRight - distance * seenAhead + framing.Height * Vector3.UnitY;
        Forward = seenAhead + framing.Upwards * Vector3.UnitY;
    }

    /// <summary>Below the ring he would hide the pole and himself: he has run a little way by now.</summary>
    static Vector3 Clear(Vector3 scorer, Vector3 ring)
    {
        var way = scorer - ring;
        if (way.Length() < BEFORE_RING)
            scorer = ring + BEFORE_RING * Vector3.Normalize(way - BEFORE_RING * Vector3.UnitZ);
        return new(Math.Clamp(scorer.X, -HALF_WIDTH, HALF_WIDTH), 0, Math.Min(scorer.Z, DEPTH));
    }

    /// <summary>A place on the ground.</summary>
    /// <param name="across">From the middle of the picture, as a part of its half: above 0 on the side of the ring.</param>
    /// <param name="behind">Metres behind the scorer.</param>
    public Vector3 At(float across, float behind) => Scorer + behind * seenAhead + ((distance + behind) * across + SCORER * distance) * PICTURE * seenRight;

    /// <summary>The side of him that the friend comes from.</summary>
    public Vector3 FriendSide => -right;

    /// <summary>The friend comes to the scorer's right hand.</summary>
    public bool IsFriendRight => side > 0;
}
