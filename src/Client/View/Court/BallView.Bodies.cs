namespace Courtlark.Client;

/// <summary>
/// In the match a ball that has scored falls through the side of the net and through players below. Here it drops out of the bottom of
/// the net and rolls off their heads and shoulders.
/// </summary>
public sealed partial class BallView
{
    /// <summary>Metres between the centres of a body and a ball that touch.</summary>
    const float BODY_AND_BALL = 0.34f;

    /// <summary>Metres below the ring at which a ball is out of the net, and metres a second at which net and bodies push it aside.</summary>
    const float NET_LENGTH = 0.55f, PACE_ASIDE = 3;

    /// <summary>Degrees between the directions tried for a ball that is knocked away, so that it doesn't end at somebody's feet, and metres ahead at which they are checked.</summary>
    const float TRIED_TURN = 40, FREE_WAY = 1.4f;

    /// <summary>Metres to the next player beyond which more room is no better.</summary>
    const float MOST_ROOM = 2.5f;

    /// <summary>The offset to the centre of the net, past anybody hanging on the ring; null below the net.</summary>
    Vector3? WayThroughNet(Vector3 ball)
    {
        var way = IM.Utils.Convert(Basket.m_rim.center) - ball;
        if (way.Y >= NET_LENGTH)
            return null;
        way.Y = 0;
        return way.Length() < (float)Basket.m_rim.radius ? way : Vector3.Zero;
    }

    /// <summary>The offset that moves the ball clear of all bodies.</summary>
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
        // A ball exactly above him falls towards the court.
        return distance < 0.01f ? -Vector3.UnitZ * room : way * (room / distance - 1);
    }

    /// <summary>The direction, near the wanted one, in which the ball stays farthest from all players, or from all but one.</summary>
    public Vector3 FindFreeWay(Vector3 wanted, Player? except = null)
    {
        wanted = Vector3.Normalize(wanted);
        var (freest, most) = (wanted, float.NegativeInfinity);
        foreach (var turns in stackalloc[] { 0, 1, -1, 2, -2 })
        {
            var tried = Vector3.Transform(wanted, Turn.About(Vector3.UnitY, turns * TRIED_TURN));
            var room = MOST_ROOM;
            foreach (var player in _matchView.match.playerMgr.m_Players)
                if (player != except && _matchView.GetPlayerView(player.index) is { gameObject: not null } body)
                    room = Math.Min(room, GameUtils.HorizonalDistance(seenAt + tried * FREE_WAY, body.Feet));
            // Behind them, they would hide it.
            room -= Math.Max(tried.Z, 0);
            if (room > most)
                (freest, most) = (tried, room);
        }
        return freest;
    }
}
