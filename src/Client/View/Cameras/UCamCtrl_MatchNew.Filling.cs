namespace Courtlark.Client;

/// <summary>Brings the camera as near as it can come with all players, the ball and the basket in view.</summary>
public sealed partial class UCamCtrl_MatchNew
{
    /// <summary>Seconds of look-ahead, and metres a second above which a player has been repositioned and isn't running.</summary>
    const float LEAD = 0.2f, FASTEST = 12;

    /// <summary>Metres that the camera may be too far away, and off centre, before it moves: otherwise it would sway with every step.</summary>
    const float SLACK = 3, BESIDE = 1.2f;

    /// <summary>Metres kept in view: to either side of a player, above his feet, above a shooter's feet, and around the ball.</summary>
    const float BODY_REACH = 0.45f, BODY_HEIGHT = 2.3f, SHOT_HEIGHT = 5.2f, BALL_ROOM = 0.3f;

    /// <summary>Metres to either side of the followed player, with the ring at his feet.</summary>
    const float OWN_REACH = 0.9f;

    /// <summary>Metres from the middle of a body to its top and bottom, and to its sides.</summary>
    const float BODY_HALF = 1, BODY_SIDE = 0.6f;

    /// <summary>Metres kept in view below the followed player's feet, for his ring and name, and before a play below everybody's.</summary>
    const float MARKS = 0.15f, WHOLE_MARKS = 0.5f;

    /// <summary>Part of the players' way to the next play that is in view before they set off.</summary>
    const float FORESEEN = 0.9f;

    /// <summary>Metres farther that the camera may draw back for a loose ball.</summary>
    const float LOOSE_REACH = 4;

    /// <summary>How many times slower the camera moves in than it draws back. Sideways it always keeps up.</summary>
    static readonly Vector3 calm = new(1, 2.2f, 2.2f);

    /// <summary>The top of the backboard, in metres from the ring.</summary>
    static readonly Vector3 boardTop = new(0, 0.9f, 0.4f);

    /// <summary>Seconds of its flight in which the ball is kept in view.</summary>
    static readonly Number[] ballTimes = [Number.zero, new(0, 250), new(0, 500), new(0, 750)];

    /// <summary>The same for a loose ball, which rolls farther than it flies.</summary>
    static readonly float[] looseTimes = [0, 0.3f, 0.6f, 0.9f];

    /// <summary>Where the camera is heading.</summary>
    Vector3 held;

    /// <summary>Metres that the camera may move from its place along the line of sight. 0: it stays there.</summary>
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
                // So the camera hardly has to draw back while they walk to the next play.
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
        // Before a jump it lies hidden in the middle of the court.
        var ball = view.ballView is { IsHidden: true } ? null : court.mBall;
        if (ball is { m_owner: null, m_ballState: BallState.eLoseBall or BallState.eRebound })
        {
            reach += LOOSE_REACH;
            foreach (var later in looseTimes)
                if (view.ballView?.PlaceIn(later) is { } coming)
                {
                    frame.Add(coming + Vector3.UnitY * BALL_ROOM);
                    frame.Add(coming - Vector3.UnitY * BALL_ROOM);
                }
        }
        else if (ball is { m_owner: null })
            foreach (var later in ballTimes)
                if (ball.GetPositionInAir(ball.m_fTime + later, out var coming))
                    frame.Add(IM.Utils.Convert(coming) + Vector3.UnitY * BALL_ROOM);
        return held = !instantly && m_curMatch!.IsInState(MatchState.State.ePlaying) ? frame.Hold(held, SLACK, BESIDE, place, reach) : frame.Nearest(place, reach);
    }

    /// <summary>Metres a second that the camera may add to keep the followed player in view.</summary>
    const float HURRY = 10;

    /// <summary>When players run apart and the camera can't show them all, it keeps the followed player in the picture.</summary>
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

    /// <summary>A place up to so many metres nearer from which the backboard and this player are still in view.</summary>
    /// <param name="way">How far the player will move meanwhile.</param>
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
