namespace Courtlark.Client;

/// <summary>
/// The picture of a scorer from near, from head to shoes. The ring stands beside him, a friend has room on his other side, and he
/// comes towards the camera.
/// </summary>
sealed class GoalShot
{
    /// <summary>Metres: from the camera to him, and how high it stands; at the end lower, so that the score has room below the winners.</summary>
    const float DISTANCE = 5.6f, EYE_HEIGHT = 1, LOW_EYE_HEIGHT = 0.5f;

    /// <summary>Metres from the camera at which the ring is low enough to be in the picture, and from him to the point below it.</summary>
    const float RING_DISTANCE = 8.6f, BEFORE_RING = 2.6f;

    /// <summary>Metres of court that he may be shown on.</summary>
    const float HALF_WIDTH = 4.6f, DEPTH = 11;

    /// <summary>Of half a picture, for each metre of distance, and how steeply the camera looks up.</summary>
    const float PICTURE = 0.493f, UPWARDS = 0.05f;

    /// <summary>From the middle of the picture, as parts of its half: the scorer and the ring.</summary>
    const float SCORER = 0.04f, RING = 0.36f;

    /// <summary>Degrees away from the mural behind the basket.</summary>
    const float FARTHEST_TURN = 50;

    readonly Vector3 right;
    readonly float distance, side;

    public Vector3 Scorer { get; }

    /// <summary>On the floor below it.</summary>
    public Vector3 Ring { get; }

    public Vector3 Eye { get; }

    /// <summary>Along the ground, into the picture.</summary>
    public Vector3 Ahead { get; }

    public Vector3 Forward => Ahead + UPWARDS * Vector3.UnitY;

    public GoalShot(Vector3 scorer, Vector3 ring, bool isEnd = false)
    {
        Ring = ring with { Y = 0 };
        Scorer = Clear(scorer with { Y = 0 }, Ring);
        var toRing = Ring - Scorer;
        var away = toRing.Length();
        toRing /= away;
        distance = Math.Max(DISTANCE, RING_DISTANCE - away);
        var beside = (RING * (distance + away) + SCORER * distance) * PICTURE;
        var turn = MathF.Asin(Math.Min(beside / away, 0.6f)) * 180 / MathF.PI;
        var straight = MathF.Atan2(toRing.X, toRing.Z) * 180 / MathF.PI;
        // On the left the display covers more of the picture.
        side = straight - turn > -FARTHEST_TURN ? 1 : -1;
        Ahead = Vector3.Transform(Vector3.UnitZ, Turn.About(Vector3.UnitY, Math.Clamp(straight - side * turn, -FARTHEST_TURN, FARTHEST_TURN)));
        right = side * Vector3.Cross(Vector3.UnitY, Ahead);
        Eye = Scorer - distance * Ahead + SCORER * PICTURE * distance * right + (isEnd ? LOW_EYE_HEIGHT : EYE_HEIGHT) * Vector3.UnitY;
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
    public Vector3 At(float across, float behind) => Eye with { Y = 0 } + (distance + behind) * (Ahead + across * PICTURE * right);

    /// <summary>The side of him that the friend comes from.</summary>
    public Vector3 FriendSide => -right;

    /// <summary>The ring stands right of the scorer, and the friend comes to his other hand.</summary>
    public bool IsRingRight => side > 0;
}
