namespace Courtlark.Client;

/// <summary>Players, ball and basket fill the picture: it comes as near as all of them stay in view.</summary>
public sealed partial class UCamCtrl_MatchNew
{
    /// <summary>Seconds by which it looks ahead, and metres a second above which somebody has been put elsewhere.</summary>
    const float LEAD = 0.2f, FASTEST = 12;

    /// <summary>Metres that it stays farther away than need be, and beside the middle, instead of going to and fro with each step on the court.</summary>
    const float SLACK = 3, BESIDE = 1.2f;

    /// <summary>Metres to either side of a player, above his feet, up to where a shot will fly, and above the ball.</summary>
    const float BODY_REACH = 0.45f, BODY_HEIGHT = 2.3f, SHOT_HEIGHT = 5.2f, BALL_ROOM = 0.3f;

    /// <summary>The same for one's own player with his ring.</summary>
    const float OWN_REACH = 0.9f;

    /// <summary>Metres from the middle of a body to where it ends, above, below and beside.</summary>
    const float BODY_HALF = 1, BODY_SIDE = 0.6f;

    /// <summary>Metres below one's own player, for his ring and name, and below all who get ready, for the whole of theirs.</summary>
    const float MARKS = 0.15f, WHOLE_MARKS = 0.5f;

    /// <summary>The part of their way to the next play that is in view before they go it.</summary>
    const float FORESEEN = 0.9f;

    /// <summary>Metres that it draws back farther for a loose ball.</summary>
    const float LOOSE_REACH = 4;

    /// <summary>How much slower it comes nearer than it draws back. Sideways it always keeps up.</summary>
    static readonly Vector3 calm = new(1, 2.2f, 2.2f);

    /// <summary>From the ring.</summary>
    static readonly Vector3 boardTop = new(0, 0.9f, 0.4f);

    /// <summary>Seconds of its flight in which the ball is kept in view.</summary>
    static readonly Number[] ballTimes = [Number.zero, new(0, 250), new(0, 500), new(0, 750)];

    /// <summary>The same for a loose ball, which rolls farther than it flies.</summary>
    static readonly float[] looseTimes = [0, 0.3f, 0.6f, 0.9f];

    /// <summary>Where it is heading.</summary>
    Vector3 held;

    /// <summary>How far it may go from its place along the line of sight. 0: it stays there.</summary>
    [Setting] public float m_FillReach;

    /// <summary>Party modes are played all over the court.</summary>
    bool Fills => m_FillReach > 0 && m_curMatch is not GameMatch_Party;

    Vector3 Fill(Vector3 place, Quaternion rotation, bool instantly)
    {
        if (GameSystem.Instance.mClient?.mCurMatchView is not { match.mCurScene: { } court } view || Object.Get<Camera>() is not { } camera)
            return place;
        var lead = instantly ? 0 : LEAD;
        var frame = FrameOf(camera, rotation);
        foreach (var player in view.match.playerMgr.m_Players)
            if (view.GetPlayerView(player.index) is { gameObject.ActiveInScene: true } one)
            {
                See(one.Place + (one.Pace.Length() < FASTEST ? one.Pace * lead : Vector3.Zero));
                // On the way to the next play it hardly has to draw back from them.
                if (awaited != null && one.Goal is { } goal)
                    See(Vector3.Lerp(one.Place, goal, FORESEEN));

                void See(Vector3 feet)
                {
                    var (side, top) = (Vector3.UnitX * BODY_REACH, Vector3.UnitY * (IsShooting(player) ? SHOT_HEIGHT : BODY_HEIGHT));
                    frame.Add(feet - side - (awaited != null ? WHOLE_MARKS : one.IsMainRole ? MARKS : 0) * Vector3.UnitY);
                    frame.Add(feet + side);
                    frame.Add(feet - side + top);
                    frame.Add(feet + side + top);
                }
            }
        frame.Add(BoardTop(court));
        var reach = m_FillReach;
        if (court.mBall is { m_owner: null, m_ballState: BallState.eLoseBall or BallState.eRebound })
        {
            reach += LOOSE_REACH;
            foreach (var later in looseTimes)
                if (view.ballView?.PlaceIn(later) is { } coming)
                {
                    frame.Add(coming + Vector3.UnitY * BALL_ROOM);
                    frame.Add(coming - Vector3.UnitY * BALL_ROOM);
                }
        }
        else if (court.mBall is { m_owner: null } ball)
            foreach (var later in ballTimes)
                if (ball.GetPositionInAir(ball.m_fTime + later, out var coming))
                    frame.Add(IM.Utils.Convert(coming) + Vector3.UnitY * BALL_ROOM);
        return held = !instantly && m_curMatch!.IsInState(MatchState.State.ePlaying) ? frame.Hold(held, SLACK, BESIDE, place, reach) : frame.Nearest(place, reach);
    }

    /// <summary>Metres a second by which it hurries after one's own player.</summary>
    const float HURRY = 10;

    /// <summary>Where two sides run apart it can't follow both at once: one's own player doesn't leave the picture.</summary>
    Vector3 KeepOwn(Vector3 place)
    {
        if (!Fills || awaited != null || GameSystem.Instance.mClient?.mCurMatchView is not { } view || view.ViewOf(view.mainRole) is not { gameObject: not null } own
            || Object.Get<Camera>() is not { } camera)
            return place;
        var frame = FrameOf(camera, Object.Rotation);
        frame.Add(own.Place - Vector3.UnitX * OWN_REACH);
        frame.Add(own.Place + Vector3.UnitX * OWN_REACH);
        return place with { X = Move.Towards(place.X, frame.Nearest(place, 0).X, HURRY * Clock.Delta) };
    }

    /// <summary>Up to so many metres nearer, as far as the board stays in view, and this player.</summary>
    /// <param name="way">That he will go meanwhile.</param>
    public Vector3 NearerTo(PlayerView? one, Vector3 way, float metres)
    {
        var from = Object.Position;
        if (m_curMatch == null || Object.Get<Camera>() is not { } camera)
            return from;
        var frame = FrameOf(camera, Object.Rotation);
        frame.Add(BoardTop(m_curMatch.mCurScene));
        if (one?.model?.pelvis is { Position: var middle })
            foreach (var side in (ReadOnlySpan<float>)[-1, 1])
            {
                frame.Add(middle + side * BODY_SIDE * Object.Right);
                frame.Add(middle + side * BODY_HALF * Vector3.UnitY);
                frame.Add(middle + way + side * BODY_SIDE * Object.Right - BODY_HALF * Vector3.UnitY);
            }
        return frame.Nearest(from + metres / 2 * Object.Forward, metres / 2);
    }

    static Vector3 BoardTop(GameScene court) => IM.Utils.Convert(court.mBasket.m_vShootTarget) + boardTop;

    static CameraFrame FrameOf(Camera camera, Quaternion rotation) => new(rotation, camera.FieldOfView, (float)camera.PixelWidth / camera.PixelHeight);

    static bool IsShooting(Player player) => player.m_StateMachine.m_curState is { m_eState: PlayerState.State.ePrepareToShoot or PlayerState.State.eShoot };
}
