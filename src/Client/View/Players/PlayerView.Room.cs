namespace Courtlark.Client;

/// <summary>Steps aside for others: see <see cref="ElbowRoom"/>.</summary>
public sealed partial class PlayerView
{
    /// <summary>Metres from a player's place to where he is drawn at most: less for the one whom one steers, more for those who cheer or mourn with their arms.</summary>
    const float FARTHEST_ASIDE = 0.95f, OWN_FARTHEST_ASIDE = 0.55f, FARTHEST_ARMS_ASIDE = 1.05f;

    public const float OWN_FREEDOM = 0.4f;

    /// <summary>Seconds of the way across the picture, and of the one into it, which is hardly seen.</summary>
    const float ASIDE_TIME = 0.15f, BEHIND_TIME = 0.07f;

    /// <summary>Metres a second: from the first on it takes steps instead of a shift of weight, and nobody steps faster than the second.</summary>
    const float STEPPING_PACE = 0.2f, FASTEST_STEP = 2.6f;

    /// <summary>Degrees that the chest leans for a metre aside.</summary>
    const float LEAN = 22;

    /// <summary>Seconds over which the pace is averaged.</summary>
    const float PACE_TIME = 0.1f;

    float asideSpeed, behindSpeed;
    Vector3 lastPlace;

    /// <summary>Metres to the right of his place.</summary>
    public float Aside { get; private set; }

    /// <summary>Metres behind his place.</summary>
    public float Behind { get; private set; }

    Vector3 Offset => new(Aside, 0, Behind);

    /// <summary>Metres a second.</summary>
    public Vector3 Pace { get; private set; }

    /// <summary>Metres a second by which he comes nearer to a point, along the floor.</summary>
    public float PaceTowards(Vector3 point)
    {
        var way = (point - Place) with { Y = 0 };
        return way == Vector3.Zero ? 0 : Vector3.Dot(Pace, way) / way.Length();
    }

    /// <summary>Where the match has him.</summary>
    public Vector3 Place => Vector3.Transform(IM.Utils.Convert(_player.rootLocalPos), gameObject!.ToWorld);

    /// <summary>On the floor below where he is drawn.</summary>
    public Vector3 Feet => gameObject!.Position + Offset + Shove + weight.Offset + drift.Offset;

    /// <summary>From where the match has him to where he is drawn.</summary>
    public Vector3 Displacement => Feet - IM.Utils.Convert(_player.position);

    /// <summary>How much of the room that two need he makes. One's own player goes where he is steered.</summary>
    public float Freedom => !IsPlaced || errand is { IsPosed: true } || _player.m_bWithBall
        || _player.m_StateMachine?.m_curState is IStateDunk or PlayerState_LayupAction ? 0
        : FindTouch() != null ? 0.1f : IsMainRole ? OWN_FREEDOM : 1;

    public bool NeedsArmsRoom => animView is { FollowsMatch: false };
    public float FarthestAside => NeedsArmsRoom ? FARTHEST_ARMS_ASIDE : IsMainRole ? OWN_FARTHEST_ASIDE : FARTHEST_ASIDE;

    /// <summary>He is on his way aside or back.</summary>
    bool IsStepping => MathF.Abs(asideSpeed) + MathF.Abs(behindSpeed) + shoveSpeed.Length() + weight.Speed.Length() + drift.Speed.Length() > STEPPING_PACE;

    public void StepAside(float wanted)
    {
        if (Opponents != default)
        {
            asideSpeed = 0;
            return;
        }
        var before = Offset;
        Aside = Move.Damp(Aside, wanted, ref asideSpeed, ASIDE_TIME);
        asideSpeed = Math.Clamp(asideSpeed, -FASTEST_STEP, FASTEST_STEP);
        Follow(before);
    }

    public void StepBehind(float wanted)
    {
        if (Opponents != default)
        {
            behindSpeed = 0;
            return;
        }
        var before = Offset;
        Behind = Move.Damp(Behind, wanted, ref behindSpeed, BEHIND_TIME);
        Follow(before);
    }

    /// <summary>During a pose nothing places the root, which still has the whole way in it.</summary>
    void Follow(Vector3 before)
    {
        if (!IsPlaced)
            model?.root?.Position += Offset - before;
    }

    public void MeasurePace(float deltaTime)
    {
        if (deltaTime <= 0)
            return;
        var place = Place;
        Pace = Vector3.Lerp(Pace, (place - lastPlace) / deltaTime, Math.Min(deltaTime / PACE_TIME, 1));
        lastPlace = place;
    }

    void GoAside()
    {
        if (!IsPlaced || model is not { root: { } root })
            return;
        root.Position += Offset;
        if (!_player.m_bWithBall && model.chest is { } chest)
            chest.Rotation = Turn.About(Vector3.UnitZ, -LEAN * (Aside + Shove.X)) * chest.Rotation;
    }

    /// <summary>What marks him goes along.</summary>
    void TakeAlong(SceneObject? mark) => mark?.Position = Feet with { Y = mark.Position.Y };

    /// <summary>A pose begins in its exact place, and so does who is put elsewhere.</summary>
    void EndAside()
    {
        model?.root?.Position -= Offset + Shove + weight.Offset + drift.Offset;
        weight.Rest();
        drift.Rest();
        Shove = shoveSpeed = Vector3.Zero;
        Aside = Behind = asideSpeed = behindSpeed = 0;
        standstill.End();
    }
}
