namespace Courtlark.Client;

/// <summary>
/// A ball picked out of the air is far from where the player's next clip holds it. The hand that caught it brings it there, around his
/// body and not through it.
/// </summary>
sealed class Gather(PlayerView view)
{
    /// <summary>Seconds that this takes at most, and the smoothing time of the movement.</summary>
    const float LONGEST = 0.5f, GATHER_TIME = 0.11f;

    /// <summary>Least distance in metres from his centre to a ball that passes in front of him.</summary>
    const float BEFORE = 0.4f;

    /// <summary>The ball relative to his body: degrees to the right, metres from his centre, metres above the floor; and how fast each changes.</summary>
    Vector3 at, speed;
    float left;
    bool hadBall;

    public void Update(float deltaTime)
    {
        if (view.model is not { ball: { } ball, chest: { } chest, root: { } root, palms: [{ } right, { } other] } model)
            return;
        var front = Vector3.Normalize(view.AheadAt(root.Rotation) with { Y = 0 });
        var hasBall = view.player.m_bWithBall && view.FollowsMatch;
        if (hasBall && !hadBall && view.player.m_bOnGround && view.PlayedBall is { } seen)
        {
            var catching = Vector3.Distance(right.Position, seen) < Vector3.Distance(other.Position, seen) ? right : other;
            (at, speed, left) = (Around(catching.Position), Vector3.Zero, LONGEST);
        }
        hadBall = hasBall;
        if (!hasBall || left <= 0)
            return;
        // In the air it has to be there sooner, in time for a shot.
        left -= view.player.m_bOnGround ? deltaTime : 3 * deltaTime;
        var held = Around(ball.Position);
        var time = GATHER_TIME * Math.Clamp(left / LONGEST * 2, 0.01f, 1);
        at = Move.Damp(at, held, ref speed, time);
        var distance = Math.Max(at.Y, Math.Min(BEFORE, MathF.Abs(at.X - held.X) / 90));
        var way = Vector3.Transform(front, Turn.About(Vector3.UnitY, at.X)) * distance;
        Carry.Bring(model, (chest.Position + way) with { Y = at.Z }, at.X - held.X);

        Vector3 Around(Vector3 place)
        {
            var way = place - chest.Position;
            return new(Gaze.Aim(front, way).Right, (way with { Y = 0 }).Length(), place.Y);
        }
    }
}
