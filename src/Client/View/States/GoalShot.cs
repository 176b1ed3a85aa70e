namespace Courtlark.Client;

/// <summary>Where the camera sees a scorer from: by default from in front of him, with the ring in the picture.</summary>
/// <param name="Distance">Metres from the camera to the scorer. The height is in metres, too.</param>
/// <param name="Upwards">How steeply the camera looks up.</param>
/// <param name="Turn">Degrees that the camera goes round him, on the ring's side.</param>
/// <param name="HasRing">The ring is in the picture, however near he is to it.</param>
/// <param name="Aside">Metres from the middle of the picture to the scorer, away from his friend.</param>
sealed record GoalFraming(float Distance = 5.6f, float Height = 1, float Upwards = 0.05f, float Turn = 0, bool HasRing = true, float Aside = -0.1f)
{
    /// <summary>Whoever jumps for joy stays below the score bar.</summary>
    public static readonly GoalFraming Front = new(), Low = new(5.2f, 0.5f, 0.12f),
        Side = new(5.4f, 0.7f, 0.13f, Turn: 38, HasRing: false), Near = new(3.8f, 1.25f, 0.14f, Turn: 20, HasRing: false, Aside: 0.1f);

    /// <summary>Two who walk beside each other, a little across the picture.</summary>
    public static readonly GoalFraming Pair = Side with { Aside = 0.95f };

    /// <summary>So low that the score has room below the winners, and so far that the tallest stays below the score bar.</summary>
    public static readonly GoalFraming Last = new(6.4f, 0.5f, 0.07f);
}

/// <summary>The close-up of a scorer. The ring is beside him, and a friend has room on his other side.</summary>
sealed class GoalShot
{
    /// <summary>Least distances from the ring in metres: the camera's, to have it in the picture, and the scorer's.</summary>
    const float RING_DISTANCE = 8.6f, BEFORE_RING = 2.6f;

    /// <summary>How far from the court's middle line, and how deep, the scorer may be shown, in metres.</summary>
    const float HALF_WIDTH = 4.6f, DEPTH = 11;

    /// <summary>Half the picture's width in metres, for each metre of distance.</summary>
    const float PICTURE = 0.493f;

    /// <summary>The ring's offset from the middle of the picture, as a part of half its width.</summary>
    const float RING = 0.36f;

    /// <summary>Most degrees that the camera turns away from the mural behind the basket.</summary>
    const float FARTHEST_TURN = 50;

    readonly Vector3 right;

    /// <summary>The camera's directions along the ground: into the picture, and to the ring's side of it.</summary>
    readonly Vector3 seenAhead, seenRight;
    readonly float distance, side, aside;

    public Vector3 Scorer { get; }

    /// <summary>The point on the floor below the ring.</summary>
    public Vector3 Ring { get; }

    public Vector3 Eye { get; }

    /// <summary>Along the ground, from in front of the scorer into the picture.</summary>
    public Vector3 Ahead { get; }

    /// <summary>The camera's direction.</summary>
    public Vector3 Forward { get; }

    public GoalShot(Vector3 scorer, Vector3 ring, GoalFraming framing)
    {
        Ring = ring with { Y = 0 };
        Scorer = Clear(scorer with { Y = 0 }, Ring);
        var toRing = Ring - Scorer;
        var away = toRing.Length();
        toRing /= away;
        distance = framing.HasRing ? Math.Max(framing.Distance, RING_DISTANCE - away) : framing.Distance;
        aside = framing.Aside;
        var beside = RING * (distance + away) * PICTURE - aside;
        var turn = MathF.Asin(Math.Min(beside / away, 0.6f)) * 180 / MathF.PI;
        var straight = MathF.Atan2(toRing.X, toRing.Z) * 180 / MathF.PI;
        // On the left the display covers more of the picture.
        side = straight - turn > -FARTHEST_TURN ? 1 : -1;
        Ahead = Vector3.Transform(Vector3.UnitZ, Turn.About(Vector3.UnitY, Math.Clamp(straight - side * turn, -FARTHEST_TURN, FARTHEST_TURN)));
        right = side * Vector3.Cross(Vector3.UnitY, Ahead);
        var around = Turn.About(Vector3.UnitY, -side * framing.Turn);
        (seenAhead, seenRight) = (Vector3.Transform(Ahead, around), Vector3.Transform(right, around));
        Eye = Scorer - aside * seenRight - distance * seenAhead + framing.Height * Vector3.UnitY;
        Forward = seenAhead + framing.Upwards * Vector3.UnitY;
    }

    /// <summary>Moves a scorer out from below the ring, as if he had run on a little.</summary>
    static Vector3 Clear(Vector3 scorer, Vector3 ring)
    {
        var way = scorer - ring;
        if (way.Length() < BEFORE_RING)
            scorer = ring + BEFORE_RING * Vector3.Normalize(way - BEFORE_RING * Vector3.UnitZ);
        return new(Math.Clamp(scorer.X, -HALF_WIDTH, HALF_WIDTH), 0, Math.Min(scorer.Z, DEPTH));
    }

    /// <summary>A place on the ground.</summary>
    /// <param name="across">Offset from the middle of the picture, as a part of half its width; positive on the ring's side.</param>
    /// <param name="behind">Metres behind the scorer.</param>
    public Vector3 At(float across, float behind) => Scorer + behind * seenAhead + ((distance + behind) * across * PICTURE - aside) * seenRight;

    /// <summary>The same by metres from the scorer to the friend's side, as they look at the scorer's own distance.</summary>
    public Vector3 Beside(float metres, float behind) => Scorer + behind * seenAhead - metres * (distance + behind) / distance * seenRight;

    /// <summary>The side of him that the friend comes from.</summary>
    public Vector3 FriendSide => -right;

    /// <summary>The friend comes to the scorer's right hand.</summary>
    public bool IsFriendRight => side > 0;
}
