namespace Courtlark.Client;

/// <summary>The ring of the player whom one steers glides over the floor to the next one: on a pass together with the ball. His arrow is there at once, since on its way it would mark others.</summary>
public sealed class Handover(PlayerView view)
{
    /// <summary>Seconds for the way to another player, and for the rest of it once he has the ball.</summary>
    const float HANDOVER_TIME = 0.22f, ARRIVAL_TIME = 0.08f;

    /// <summary>Of the way, that is done before he has the ball.</summary>
    const float ALMOST = 0.95f;

    /// <summary>Of the size of the ring.</summary>
    const float SMALLEST_RING = 0.4f;

    /// <summary>From whom they come, and how much of the way is done.</summary>
    PlayerView? previous;
    float done = 1;

    /// <summary>One's own marks are still on their way to him.</summary>
    public bool IsUnderWay => done < 1;

    /// <summary>From his feet to where his ring is meanwhile.</summary>
    Vector3 RingAway => IsUnderWay && previous is { gameObject: not null } ? (1 - done) * (previous.Feet - view.Feet) : Vector3.Zero;

    /// <summary>Small on its way, so that it marks nobody whom it passes.</summary>
    public void PlaceRing(SceneObject ring)
    {
        ring.Position += RingAway;
        var scale = 1 - (1 - SMALLEST_RING) * Math.Min(4 * done * (1 - done) * 2, 1);
        scale *= view.infoVisualizer?.RingSize ?? 1;
        ring.Scale = new(scale, 1, scale);
    }

    public void Begin(Player? from)
    {
        previous = from != null && view.player.match.IsInState(MatchState.State.ePlaying) ? view.matchView.GetPlayerView(from.index) : null;
        done = previous == null ? 1 : 0;
    }

    public void Update(float deltaTime)
    {
        if (!IsUnderWay)
            return;
        if (PassToHim is { } ball && previous is { gameObject: not null } passer)
        {
            var way = (view.Feet - passer.Feet) with { Y = 0 };
            done = Math.Max(done, Math.Min(Vector3.Dot(ball - passer.Feet, way) / Math.Max(way.LengthSquared(), 0.01f), ALMOST));
        }
        else
            done = Math.Min(done + deltaTime / (view.player.m_bWithBall ? ARRIVAL_TIME : HANDOVER_TIME), 1);
    }

    /// <summary>Where a ball is that flies to him.</summary>
    Vector3? PassToHim => view.player.match.mCurScene.mBall is { m_owner: null, m_ballState: BallState.eUseBall_Pass or BallState.eUseBall_Alleyoop } ball && ball.m_catcher == view.player
        ? view.PlayedBall : null;
}
