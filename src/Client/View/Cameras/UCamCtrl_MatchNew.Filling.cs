namespace Courtlark.Client;

/// <summary>Players, ball and basket fill the picture: it comes as near as all of them stay in view.</summary>
public sealed partial class UCamCtrl_MatchNew
{
    /// <summary>Seconds by which it looks ahead, and metres a second above which somebody has been put elsewhere.</summary>
    const float LEAD = 0.5f, FASTEST = 12;

    /// <summary>Metres to either side of a player, above his feet, up to where a shot will fly, and above the ball.</summary>
    const float BODY_REACH = 0.5f, BODY_HEIGHT = 2.3f, SHOT_HEIGHT = 5.2f, BALL_ROOM = 0.3f;

    /// <summary>How much slower it comes nearer than it draws back.</summary>
    const float CALM = 2.2f;

    /// <summary>From the ring.</summary>
    static readonly Vector3 boardTop = new(0, 1, 0.4f);

    /// <summary>Seconds of its flight in which the ball is kept in view.</summary>
    static readonly Number[] ballTimes = [Number.zero, new(0, 250), new(0, 500), new(0, 750)];

    /// <summary>How far it may go from its place along the line of sight. 0: it stays there.</summary>
    [Setting] public float m_FillReach;

    /// <summary>Party modes are played all over the court.</summary>
    Vector3 Fill(Vector3 place, float pitch, float lead)
    {
        if (GameSystem.Instance.mClient?.mCurMatchView is not { match: not GameMatch_Party and { mCurScene: { } court } } view || Object.Get<Camera>() is not { } camera)
            return place;
        var frame = new CameraFrame(Turn.By(pitch, 0, 0), camera.FieldOfView, (float)camera.PixelWidth / camera.PixelHeight);
        foreach (var player in view.match.playerMgr.m_Players)
            if (view.GetPlayerView(player.index) is { gameObject.ActiveInScene: true } one)
            {
                var (coming, side) = (one.Place + (one.Pace.Length() < FASTEST ? one.Pace * lead : Vector3.Zero), Vector3.UnitX * BODY_REACH);
                var top = Vector3.UnitY * (IsShooting(player) ? SHOT_HEIGHT : BODY_HEIGHT);
                frame.Add(coming - side);
                frame.Add(coming + side);
                frame.Add(coming - side + top);
                frame.Add(coming + side + top);
            }
        frame.Add(IM.Utils.Convert(court.mBasket.m_vShootTarget) + boardTop);
        if (court.mBall is { m_owner: null } ball)
            foreach (var later in ballTimes)
                if (ball.GetPositionInAir(ball.m_fTime + later, out var coming))
                    frame.Add(IM.Utils.Convert(coming) + Vector3.UnitY * BALL_ROOM);
        return frame.Nearest(place, m_FillReach);
    }

    static bool IsShooting(Player player) => player.m_StateMachine.m_curState is { m_eState: PlayerState.State.ePrepareToShoot or PlayerState.State.eShoot };
}
