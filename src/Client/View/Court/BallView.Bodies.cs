namespace Courtlark.Client;

/// <summary>
/// The match lets a ball that has scored fall through the side of the net and through whoever stands below. It is seen to drop out of
/// the net and to roll off his head and shoulders.
/// </summary>
public sealed partial class BallView
{
    /// <summary>Metres from the middle of a body to the middle of a ball that touches it.</summary>
    const float BODY_AND_BALL = 0.34f;

    /// <summary>Metres below the ring at which a ball is out of the net, and metres a second by which net and bodies turn it aside.</summary>
    const float NET_LENGTH = 0.55f, PACE_ASIDE = 3;

    /// <summary>The net leads it to its middle, past whoever hangs on the ring. None below the net.</summary>
    Vector3? WayThroughNet(Vector3 ball)
    {
        var way = IM.Utils.Convert(Basket.m_rim.center) - ball;
        if (way.Y >= NET_LENGTH)
            return null;
        way.Y = 0;
        return way.Length() < (float)Basket.m_rim.radius ? way : Vector3.Zero;
    }

    /// <summary>The way from there to where it touches nobody.</summary>
    Vector3 WayOffBodies(Vector3 ball)
    {
        var way = Vector3.Zero;
        foreach (var player in _matchView.match.playerMgr.m_Players)
            if (_matchView.GetPlayerView(player.index)?.model is { root.ActiveInScene: true, pelvis: { } pelvis, head: { } head })
                way += WayOff(ball + way, pelvis.Position, head.Position);
        return way;
    }

    static Vector3 WayOff(Vector3 ball, Vector3 pelvis, Vector3 head)
    {
        var middle = Vector3.Lerp(pelvis, head, Math.Clamp((ball.Y - pelvis.Y) / Math.Max(head.Y - pelvis.Y, 0.1f), 0, 1));
        var above = Math.Clamp(ball.Y - head.Y, 0, BODY_AND_BALL);
        var room = MathF.Sqrt(BODY_AND_BALL * BODY_AND_BALL - above * above);
        var way = (ball - middle) with { Y = 0 };
        var distance = way.Length();
        if (distance >= room)
            return Vector3.Zero;
        // From the very middle it falls towards the court.
        return distance < 0.01f ? -Vector3.UnitZ * room : way * (room / distance - 1);
    }
}
