namespace Courtlark.Client;

/// <summary>Whoever a pass flies past at arm's length leans out of its way. A defender does so only when it comes at his head; otherwise he grabs for it.</summary>
sealed class Bystander(PlayerView view)
{
    /// <summary>Metres along the floor from his chest to the way of the pass: where he leans most, and beyond which he doesn't, as a teammate and as a defender.</summary>
    const float CLOSE = 0.45f, FAR = 1.2f, FAR_FOR_DEFENDER = 0.8f;

    /// <summary>Seconds before and after the ball is beside him within which he leans.</summary>
    const float BEFORE = 0.3f, AFTER = 0.08f;

    /// <summary>Seconds in which he leans fully, and straightens up again.</summary>
    const float LEANING_TIME = 0.13f, RECOVERY_TIME = 0.5f;

    /// <summary>Degrees that his chest leans away, and metres that his hips sink.</summary>
    const float LEAN = 32, DUCK = 0.2f;

    /// <summary>Along the floor away from the ball, at most 1 long.</summary>
    Vector3 away;

    /// <summary>Metres by which his hips are lower.</summary>
    public float Drop => DUCK * away.Length();

    public void Update(float deltaTime)
    {
        if (view.model?.chest is not { } chest)
            return;
        var wanted = FindWayOff(chest.Position);
        away = Move.Towards(away, wanted, deltaTime / (wanted != Vector3.Zero ? LEANING_TIME : RECOVERY_TIME));
        if (away != Vector3.Zero)
            chest.Rotation = Turn.About(Vector3.Cross(Vector3.UnitY, away), LEAN * away.Length()) * chest.Rotation;
    }

    Vector3 FindWayOff(Vector3 chest)
    {
        if (!IsFree || view.PassingBall is not var (ball, left) || left is < -AFTER or > BEFORE)
            return Vector3.Zero;
        var apart = (chest - ball) with { Y = 0 };
        var far = view.player.m_team == view.matchView.ballView?.PassingTeam ? FAR : FAR_FOR_DEFENDER;
        var force = Math.Clamp((far - apart.Length()) / (far - CLOSE), 0, 1);
        // A ball that comes straight at him goes past on the camera's side.
        if (apart.Length() < CLOSE && Camera.Main is { } camera)
            apart = camera.Object.Forward with { Y = 0 };
        // No two lean alike.
        return Vector3.Normalize(apart) * force * (0.75f + view.Rhythm / 4);
    }

    bool IsFree => view.FollowsMatch && view.player is { m_bOnGround: true, m_bWithBall: false } && view.player.CurState() is PlayerState.State.eStand
        or PlayerState.State.eRun or PlayerState.State.eRush or PlayerState.State.eDefense or PlayerState.State.eSteal or PlayerState.State.eBoxout or PlayerState.State.ePickAndRoll;
}
