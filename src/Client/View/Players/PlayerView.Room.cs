namespace Courtlark.Client;

/// <summary>Where a player is drawn, and how much room he needs and makes.</summary>
public sealed partial class PlayerView
{
    /// <summary>Metres a second above which moving aside takes steps instead of a shift of weight.</summary>
    const float STEPPING_PACE = 0.2f;

    /// <summary>Seconds over which the pace is averaged.</summary>
    const float PACE_TIME = 0.1f;

    Vector3 lastPlace;

    /// <summary>Metres a second.</summary>
    public Vector3 Pace { get; private set; }

    /// <summary>Metres a second by which he comes nearer to a point, along the floor.</summary>
    public float PaceTowards(Vector3 point)
    {
        var way = (point - Place) with { Y = 0 };
        return way == Vector3.Zero ? 0 : Vector3.Dot(Pace, way) / way.Length();
    }

    /// <summary>Nobody else stands nearer to this point of the court.</summary>
    public bool IsNearestTo(Vector3 point)
    {
        var way = GameUtils.HorizonalDistance(Feet, point);
        foreach (var other in Others)
            if (GameUtils.HorizonalDistance(other.Feet, point) < way)
                return false;
        return true;
    }

    /// <summary>Where the match has him.</summary>
    public Vector3 Place => Vector3.Transform(IM.Utils.Convert(_player.rootLocalPos), gameObject!.ToWorld);

    /// <summary>On the floor below where he is drawn.</summary>
    public Vector3 Feet => gameObject!.Position + Aside;

    /// <summary>Between his palms.</summary>
    public Vector3 Hands => model is { palms: [{ } right, { } left] } ? (right.Position + left.Position) / 2 : Bulk.Middle;

    /// <summary>Metres along the floor that a dive takes him away from his <see cref="Footing"/>.</summary>
    public Vector3 Lunge => dive.Offset;

    /// <summary>The sum of all offsets from his place in the match.</summary>
    Vector3 Aside => Footing.Offset + Lunge;

    /// <summary>From where the match has him to where he is drawn.</summary>
    public Vector3 Displacement => Feet - IM.Utils.Convert(_player.position);

    /// <summary>Relative weight of how far he makes room for others. The controlled player mostly goes where he is steered.</summary>
    public float Yielding => !IsPlaced || IsPosed ? 0 : IsOnWayToRing ? 0.05f : _player.m_bWithBall || FindTouch() != null ? 0.1f
        : IsMainRole && !_player.match.IsInState(MatchState.State.eGoal) ? 0.4f : 1;

    /// <summary>From his last step before a dunk or a layup until he stands again.</summary>
    public bool IsOnWayToRing => _player.m_StateMachine?.m_curState is IStateDunk or PlayerState_LayupAction;

    public bool NeedsArmsRoom => animView is { FollowsMatch: false } or { IsBeaten: true } || waiting.WaitsForRebound;

    /// <summary>Metres a second at which his body moves over the floor.</summary>
    public Vector3 Velocity => Footing.Velocity + dive.Speed;

    /// <summary>He is on his way aside or back.</summary>
    bool IsStepping => Vector3.Distance(Footing.Velocity, Pace with { Y = 0 }) + dive.Speed.Length() > STEPPING_PACE;

    void MeasurePace(float deltaTime)
    {
        if (deltaTime <= 0)
            return;
        var place = Place;
        Pace = Vector3.Distance(place, lastPlace) > MOVED ? Vector3.Zero : Vector3.Lerp(Pace, (place - lastPlace) / deltaTime, Math.Min(deltaTime / PACE_TIME, 1));
        lastPlace = place;
    }

    /// <summary>Moves one of his marks along with him.</summary>
    void TakeAlong(SceneObject? mark) => mark?.Position = Feet with { Y = mark.Position.Y };

    /// <summary>Clears all offsets, as a pose begins in its exact place, and so does a player who is put elsewhere.</summary>
    void EndAside()
    {
        PlaceRoot();
        dive.Rest();
        Footing.Rest();
        standstill.End();
    }
}
