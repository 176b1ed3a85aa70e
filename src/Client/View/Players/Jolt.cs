namespace Courtlark.Client;

/// <summary>When two players collide, their shoulders are knocked back and their chests lean away. A chest also follows a pass that it throws, and gives with one that it catches.</summary>
sealed class Jolt(PlayerView view)
{
    /// <summary>Metres between two players who touch, and closing speeds in metres a second: where the jolt begins, and where it is strongest.</summary>
    const float TOUCHING = 0.8f, GENTLE = 1, HARD = 4;

    /// <summary>Degrees that his chest leans away and turns.</summary>
    const float LEAN = 16, TWIST = 26;

    /// <summary>The jolt of throwing a pass, and of catching one.</summary>
    const float THROWN = 0.9f, CAUGHT = 0.6f;

    /// <summary>Seconds in which the jolt builds up, and fades.</summary>
    const float HIT_TIME = 0.07f, RECOVERY_TIME = 0.4f;

    /// <summary>Vectors along the floor, away from the other player or with the ball, at most 1 long: the jolt itself, and the smoothed one that is drawn.</summary>
    Vector3 hit, shown;

    public void Update(float deltaTime)
    {
        if (!view.FollowsMatch || !view.player.m_bOnGround || view.model is not { root: { } root, chest: { } chest })
        {
            hit = shown = Vector3.Zero;
            return;
        }
        // Whoever dribbles goes on with his last jolt, but takes no other, as his hand would leave the ball.
        if (!view.player.m_bWithBall || HoldsBall)
            FeelOthers();
        if (!view.player.m_bWithBall)
            FeelPass();
        hit = Move.Towards(hit, Vector3.Zero, deltaTime / RECOVERY_TIME);
        shown = Vector3.Lerp(shown, hit, 1 - MathF.Exp(-deltaTime / HIT_TIME));
        if (shown.LengthSquared() < 1e-4f)
            return;
        var toRight = Vector3.Cross(Vector3.UnitY, view.AheadAt(root.Rotation) with { Y = 0 });
        var turn = Turn.About(Vector3.Cross(Vector3.UnitY, shown), LEAN * shown.Length()) * Turn.About(Vector3.UnitY, -TWIST * Vector3.Dot(shown, toRight));
        chest.Rotation = turn * chest.Rotation;
        if (HoldsBall && view.model.ball is { } ball)
            ball.Position = chest.Position + Vector3.Transform(ball.Position - chest.Position, turn);
    }

    /// <summary>On the way to a layup or a dunk the ball is in his hands, and goes along with his chest.</summary>
    bool HoldsBall => view.player.m_bWithBall && view.player.CurState() is PlayerState.State.eLayup or PlayerState.State.eDunk;

    void FeelOthers()
    {
        foreach (var other in view.Others)
        {
            var apart = (view.Bulk.Middle - other.Bulk.Middle) with { Y = 0 };
            if (apart.Length() is not (> 0.01f and < TOUCHING and var distance))
                continue;
            var force = Math.Clamp((Vector3.Dot(other.Pace - view.Pace, apart) / distance - GENTLE) / (HARD - GENTLE), 0, 1);
            if (force > hit.Length())
                hit = apart / distance * force;
        }
    }

    void FeelPass()
    {
        if (view.matchView.ballView is not { ball: { m_ballState: BallState.eUseBall_Pass, m_passer: { } passer, m_catcher: { } catcher } } ball)
            return;
        var force = passer == view.player ? THROWN : ball.ArrivesIn(view.player) <= 0 ? CAUGHT : 0;
        if (force > hit.Length())
            hit = IM.Utils.Convert(MatchUtils.HorizonalNormalized(catcher.position, passer.position)) * force;
    }
}
