namespace Courtlark.Client;

/// <summary>The match reverses a player from one step to the next. Here his body has inertia: it carries on for a moment, and leans against the change.</summary>
sealed class Weight(PlayerView view)
{
    /// <summary>Seconds until he moves as the match has him move.</summary>
    const float TURNING_TIME = 0.14f;

    /// <summary>Degrees that he leans per metre a second of change, most degrees, and seconds for which the lean lasts.</summary>
    const float LEAN = 4, FARTHEST_LEAN = 5, LEANING_TIME = 0.2f;

    /// <summary>Degrees that his chest leans on top of that per metre a second, and at most; metres that his hips drop per metre a second, and at most.</summary>
    const float CHEST_LEAN = 3, FARTHEST_CHEST_LEAN = 10, DROP = 0.01f, DEEPEST_DROP = 0.04f;

    /// <summary>Metres to the next player: up to the first he stays upright, from the second on he leans freely.</summary>
    const float TIGHT = 0.9f, FREE = 2;

    Vector3 placedAt, placedPace;

    /// <summary>The velocity that his balance has adapted to, in metres a second.</summary>
    Vector3 balancedPace;

    /// <summary>Metres along the floor from where the match has him to where his weight has carried him.</summary>
    public Vector3 Offset { get; private set; }

    /// <summary>Metres a second.</summary>
    public Vector3 Speed { get; private set; }

    /// <summary>Metres by which his hips are lower, as he braces himself.</summary>
    public float Drop { get; private set; }

    public void Rest()
    {
        Offset = Speed = Vector3.Zero;
        Drop = 0;
    }

    public void Update(float deltaTime)
    {
        if (view.model?.root is not { } root || deltaTime <= 0)
            return;
        var way = (root.Position - placedAt) with { Y = 0 };
        placedAt = root.Position;
        if (!view.FollowsMatch || way.Length() > PlayerView.MOVED)
        {
            placedPace = balancedPace = Vector3.Zero;
            Rest();
            return;
        }
        if (view.player.m_bOnGround)
            Speed += placedPace - way / deltaTime;
        placedPace = way / deltaTime;
        // A critically damped spring that may overshoot once.
        const float pull = 2 / TURNING_TIME;
        var momentum = (Speed + pull * Offset) * deltaTime;
        var fade = MathF.Exp(-pull * deltaTime);
        (Offset, Speed) = ((Offset + momentum) * fade, (Speed - pull * momentum) * fade);
        root.Position += Offset;
        LeanInto(root, placedPace + Speed, deltaTime);
    }

    /// <summary>Forward to set off, back to stop, and inwards in a turn.</summary>
    void LeanInto(SceneObject root, Vector3 pace, float deltaTime)
    {
        balancedPace = Vector3.Lerp(balancedPace, pace, 1 - MathF.Exp(-deltaTime / LEANING_TIME));
        var change = pace - balancedPace;
        var force = change.Length();
        Drop = !view.player.m_bOnGround || view.player.m_bWithBall ? 0 : Math.Min(force * DROP, DEEPEST_DROP);
        if (!view.player.m_bOnGround || force < 0.1f)
            return;
        var (axis, room) = (Vector3.Cross(Vector3.UnitY, change), Room);
        root.Rotation = Turn.About(axis, Math.Min(force * LEAN, FARTHEST_LEAN * room)) * root.Rotation;
        if (!view.player.m_bWithBall && view.model!.chest is { } chest)
            chest.Rotation = Turn.About(axis, Math.Min(force * CHEST_LEAN, FARTHEST_CHEST_LEAN * room)) * chest.Rotation;
    }

    /// <summary>How much room he has to lean, 0 to 1, as his head moves far aside.</summary>
    float Room
    {
        get
        {
            var nearest = FREE;
            foreach (var other in view.Others)
                nearest = Math.Min(nearest, GameUtils.HorizonalDistance(other.Place, view.Place));
            return Math.Clamp((nearest - TIGHT) / (FREE - TIGHT), 0, 1);
        }
    }
}
