namespace Courtlark.Client;

/// <summary>
/// Whoever stands with the ball or dribbles on the spot, his back to the match camera, would hide it. He turns his hips until it is
/// beside him in the picture, and looks where he did before.
/// </summary>
sealed class HipTurn(PlayerView view)
{
    /// <summary>Degrees from the camera's line of sight at which the ball before him is beside his body, and most degrees that he turns.</summary>
    const float VISIBLE = 65, FARTHEST = 60;

    /// <summary>Degrees from that line up to which his defender decides to which side he turns.</summary>
    const float UNDECIDED = 10;

    /// <summary>Metres a second at which his legs no longer let him turn aside.</summary>
    const float RUNNING = 3.5f;

    /// <summary>Smoothing time in seconds, and share of the turn that the head takes back.</summary>
    const float TURNING_TIME = 0.13f, LOOK_BACK = 0.75f;

    readonly Player player = view.player;

    /// <summary>Degrees to the right of where the match has him face.</summary>
    float turned, speed;

    /// <summary>1: the ball is to appear to the right of him in the picture, -1: to the left; 0 while he doesn't turn.</summary>
    int side;

    bool IsFree => view.FollowsMatch && player is { m_bWithBall: true, m_bOnGround: true } && player.CurState()
        is PlayerState.State.eCrossOver or PlayerState.State.eHold or PlayerState.State.eStand or PlayerState.State.eCatch or PlayerState.State.eKnocked;

    public void Update(float deltaTime)
    {
        if (view.model is not { root: { } root, head: { } head, chest: { } chest, ball: { } ball } || Camera.Main is not { } camera)
            return;
        if (!IsFree)
            side = 0;
        var wanted = IsFree ? FindTurn(ball.Position - chest.Position, chest.Position - camera.Object.Position) : 0;
        turned = Move.Damp(turned, wanted * Math.Clamp(1 - view.Pace.Length() / RUNNING, 0, 1), ref speed, TURNING_TIME);
        if (!view.IsPlaced || MathF.Abs(turned) < 0.5f)
            return;
        root.Rotation = Turn.About(Vector3.UnitY, turned) * root.Rotation;
        head.Rotation = Turn.About(Vector3.UnitY, -LOOK_BACK * turned) * head.Rotation;
    }

    /// <param name="ball">From his chest.</param>
    /// <param name="sight">From the camera to his chest.</param>
    float FindTurn(Vector3 ball, Vector3 sight)
    {
        var off = Gaze.Aim(sight, ball).Right;
        if (MathF.Abs(off) >= VISIBLE)
            return 0;
        if (side == 0)
            side = (MathF.Abs(off) < UNDECIDED ? SideAwayFromRival(sight) : off) < 0 ? -1 : 1;
        return Math.Min(VISIBLE - off * side, FARTHEST) * side;
    }

    /// <returns>Below 0 for the left.</returns>
    float SideAwayFromRival(Vector3 sight) => MatchView.NearestRival(player) is { } rival && view.matchView.ViewOf(rival) is { gameObject: not null } guard
        ? -Gaze.Aim(sight, guard.Feet - view.Feet).Right : 1;
}
