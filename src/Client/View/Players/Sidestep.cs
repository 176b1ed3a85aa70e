namespace Courtlark.Client;

/// <summary>A player steps aside for others: see <see cref="ElbowRoom"/>.</summary>
public sealed class Sidestep(PlayerView view)
{
    /// <summary>Metres from a player's place to where he is drawn at most: less for the one whom one steers, more for those who cheer or mourn with their arms.</summary>
    const float FARTHEST = 0.95f, OWN_FARTHEST = 0.55f, FARTHEST_WITH_ARMS = 1.05f;

    /// <summary>Seconds of the way across the picture, and of the one into it, which is hardly seen.</summary>
    const float ASIDE_TIME = 0.15f, BEHIND_TIME = 0.07f;

    /// <summary>Metres a second.</summary>
    const float FASTEST_STEP = 2.6f;

    /// <summary>Degrees that the chest leans for a metre aside.</summary>
    const float LEAN = 22;

    float asideSpeed, behindSpeed;

    /// <summary>Metres to the right of his place.</summary>
    public float Aside { get; private set; }

    /// <summary>Metres behind his place.</summary>
    public float Behind { get; private set; }

    public Vector3 Offset => new(Aside, 0, Behind);

    /// <summary>Metres a second.</summary>
    public float Pace => MathF.Abs(asideSpeed) + MathF.Abs(behindSpeed);

    public float Farthest => view.NeedsArmsRoom ? FARTHEST_WITH_ARMS : view.IsMainRole ? OWN_FARTHEST : FARTHEST;

    public void Rest() => Aside = Behind = asideSpeed = behindSpeed = 0;

    public void GoAside(float wanted)
    {
        var before = Offset;
        Aside = Approach(Aside, wanted, ref asideSpeed, ASIDE_TIME);
        asideSpeed = Math.Clamp(asideSpeed, -FASTEST_STEP, FASTEST_STEP);
        Follow(before);
    }

    public void GoBehind(float wanted)
    {
        var before = Offset;
        Behind = Approach(Behind, wanted, ref behindSpeed, BEHIND_TIME);
        Follow(before);
    }

    /// <summary>Whoever jumps or falls beside an opponent stays where he is.</summary>
    float Approach(float from, float wanted, ref float speed, float time)
    {
        if (view.Push.Opponents == default)
            return Move.Damp(from, wanted, ref speed, time);
        speed = 0;
        return from;
    }

    /// <summary>During a pose nothing places the root, which still has the whole way in it.</summary>
    void Follow(Vector3 before)
    {
        if (!view.IsPlaced)
            view.model?.root?.Position += Offset - before;
    }

    public void Update()
    {
        if (!view.IsPlaced || view.model is not { root: { } root } model)
            return;
        root.Position += Offset;
        if (!view.player.m_bWithBall && model.chest is { } chest)
            chest.Rotation = Turn.About(Vector3.UnitZ, -LEAN * (Aside + view.Push.Offset.X)) * chest.Rotation;
    }
}
