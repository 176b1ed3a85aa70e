namespace Courtlark.Client;

/// <summary>A player leans against each change of his movement: forward to set off, back to stop, and inwards in a turn.</summary>
sealed class Weight(PlayerView view)
{
    /// <summary>Degrees that he leans per metre a second of change, most degrees, and seconds for which the lean lasts.</summary>
    const float LEAN = 4, FARTHEST_LEAN = 5, LEANING_TIME = 0.2f;

    /// <summary>Degrees that his chest leans on top of that per metre a second, and at most; metres that his hips drop per metre a second, and at most.</summary>
    const float CHEST_LEAN = 3, FARTHEST_CHEST_LEAN = 10, DROP = 0.01f, DEEPEST_DROP = 0.04f;

    /// <summary>Metres to the next player: up to the first he stays upright, from the second on he leans freely.</summary>
    const float TIGHT = 0.9f, FREE = 2;

    /// <summary>The velocity that his balance has adapted to, in metres a second.</summary>
    Vector3 balancedPace;

    /// <summary>Metres by which his hips are lower, as he braces himself.</summary>
    public float Drop { get; private set; }

    public void Update(float deltaTime)
    {
        balancedPace = Vector3.Lerp(balancedPace, view.Footing.Velocity, 1 - MathF.Exp(-deltaTime / LEANING_TIME));
        var change = view.Footing.Velocity - balancedPace;
        var force = change.Length();
        Drop = 0;
        if (!view.FollowsMatch || !view.player.m_bOnGround || force < 0.1f || view.model is not { root: { } root, chest: { } chest })
            return;
        var (axis, room) = (Vector3.Cross(Vector3.UnitY, change), Room);
        root.Rotation = Turn.About(axis, Math.Min(force * LEAN, FARTHEST_LEAN * room)) * root.Rotation;
        if (view.player.m_bWithBall)
            return;
        Drop = Math.Min(force * DROP, DEEPEST_DROP);
        chest.Rotation = Turn.About(axis, Math.Min(force * CHEST_LEAN, FARTHEST_CHEST_LEAN * room)) * chest.Rotation;
    }

    /// <summary>How much room he has to lean, 0 to 1, as his head moves far aside.</summary>
    float Room
    {
        get
        {
            var nearest = FREE;
            foreach (var other in view.Others)
                nearest = Math.Min(nearest, GameUtils.HorizonalDistance(other.Feet, view.Feet));
            return Math.Clamp((nearest - TIGHT) / (FREE - TIGHT), 0, 1);
        }
    }
}
