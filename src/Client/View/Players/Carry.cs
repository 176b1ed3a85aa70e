namespace Courtlark.Client;

/// <summary>Whoever holds or dribbles the ball with his back to the match camera does so at his side, where it is seen.</summary>
sealed class Carry(PlayerView view)
{
    /// <summary>Metres from his middle to the ball across the picture, and to the ball at least while he turns to a side.</summary>
    const float BESIDE = 0.43f, NEAREST_CARRY = 0.45f;

    /// <summary>Of the way to the side that the shoulders turn, and the head turns back to what he looks at.</summary>
    const float SHOULDERS = 0.45f, LOOK_BACK = 0.8f;

    /// <summary>Seconds until the ball is there, and back before he throws it.</summary>
    const float CARRY_TIME = 0.12f, UNCARRY_TIME = 0.09f;

    /// <summary>Metres along the floor from a palm to the middle of a ball that it goes along with, all the way and not at all.</summary>
    const float GUIDING = 0.22f, RELEASED = 0.4f;

    /// <summary>Metres below the head from which on it hides the ball wholly.</summary>
    const float LOWERED = 0.25f;

    /// <summary>Metres by which a ball at the left is nearer to that palm.</summary>
    const float OTHER_HAND = 0.15f;

    /// <summary>Metres to a ball as far in front of him as it can be, and how clearly it must be at the other side to be turned there.</summary>
    const float ARM = 0.4f, STAYING = 0.3f;

    /// <summary>Metres to a guard, and degrees up to which the ball may still come to either side.</summary>
    const float GUARDED = 2.5f, BARELY = 5;

    /// <summary>Metres to a rival at which he begins to dribble low, and ends it.</summary>
    const float PRESSED = 1.7f, RELIEVED = 2.3f;

    readonly Player player = view.player;

    /// <summary>Degrees about his middle by which the ball is turned out of its clip.</summary>
    float turned, speed;

    /// <summary>1: to the right of the picture, -1: to the left.</summary>
    int side;

    /// <summary>A dribble that changes hands, a pass and a shot need the ball where their clips have it.</summary>
    bool IsFree => view.IsPlaced && player.m_bWithBall && view.Ball is { IsLent: false } && player.CurState()
        is PlayerState.State.eStand or PlayerState.State.eHold or PlayerState.State.eRun or PlayerState.State.eRush or PlayerState.State.eRebound
        or PlayerState.State.ePickup or PlayerState.State.eCatch or PlayerState.State.eKnocked;

    public void Update(float deltaTime)
    {
        if (view.model is not { root: { } root, ball: { } ball, chest: { } chest, head: { } head } || Camera.Main is not { } camera)
            return;
        if (player.m_bWithBall && view.animView is { } animation)
            animation.IsGuarded = MatchView.NearestRival(player) is { } near && (float)near.GetDistToOther(player) < (animation.IsGuarded ? RELIEVED : PRESSED);
        ChooseSide(root, ball.Position, camera.Object.Right);
        var wanted = IsFree ? TurnToSide(ball.Position - chest.Position, camera.Object.Position - chest.Position) : 0;
        wanted *= Math.Clamp((head.Position.Y - ball.Position.Y) / LOWERED, 0, 1);
        turned = Move.Damp(turned, wanted, ref speed, wanted == 0 ? UNCARRY_TIME : CARRY_TIME);
        if (MathF.Abs(turned) < 0.5f || !player.m_bWithBall)
            return;
        var middle = chest.Position with { Y = ball.Position.Y };
        var way = ball.Position - middle;
        var beside = middle + Vector3.Transform(way, Turn.About(Vector3.UnitY, turned));
        beside += Vector3.Normalize(beside - middle) * Math.Max(NEAREST_CARRY - way.Length(), 0) * Math.Min(MathF.Abs(turned) / 30, 1);
        Bring(view.model, beside, turned);
    }

    /// <summary>The hands that are on the ball go along with it, and the shoulders turn.</summary>
    /// <param name="turned">Degrees about his middle.</param>
    public static void Bring(PlayerModel model, Vector3 place, float turned)
    {
        if (model is not { ball: { } ball, chest: { } chest, head: { } head, palms: var palms })
            return;
        Span<Vector3> grips = stackalloc Vector3[2];
        for (var i = 0; i < 2; i++)
            grips[i] = palms[i] is { } palm ? palm.Position - ball.Position : default;
        var look = head.Rotation;
        chest.Rotation = Turn.About(Vector3.UnitY, turned * SHOULDERS) * chest.Rotation;
        head.Rotation = Quaternion.Slerp(head.Rotation, look, LOOK_BACK);
        for (var i = 0; i < 2; i++)
            if (palms[i] is { Parent: { } hand } palm
                && Math.Clamp((RELEASED - (grips[i] with { Y = 0 }).Length()) / (RELEASED - GUIDING), 0, 1) is > 0 and var share)
                Limb.Reach(hand, hand.Position + (place + Vector3.Transform(grips[i], Turn.About(Vector3.UnitY, turned)) - palm.Position) * share);
        ball.Position = place;
    }

    /// <summary>Where his dribbling hand is, but in front of him when he is seen from the side. Who stands and holds it keeps it from
    /// his guard, and a ball in both hands stays where it came.</summary>
    void ChooseSide(SceneObject root, Vector3 ball, Vector3 right)
    {
        if (!player.m_bWithBall || view.model!.palms is not [{ } own, { } other])
        {
            side = 0;
            return;
        }
        float fromOwn = Vector3.Distance(own.Position, ball), fromOther = Vector3.Distance(other.Position, ball);
        var wanted = Vector3.Dot(root.Right, right) * (fromOther < fromOwn - OTHER_HAND ? -1 : 1) + Vector3.Dot(ball - root.Position, right) / ARM;
        if (player.CurState() == PlayerState.State.eHold && MatchView.NearestRival(player) is { } rival && (float)rival.GetDistToOther(player) < GUARDED
            && view.matchView.GetPlayerView(rival.index) is { gameObject: not null } guard)
            wanted -= 3 * MathF.Sign(Vector3.Dot(guard.Feet - view.Feet, right));
        if (MathF.Abs(turned) < BARELY || wanted * side < -STAYING && Math.Max(fromOwn, fromOther) > GUIDING)
            side = wanted < 0 ? -1 : 1;
    }

    /// <summary>Degrees that bring the ball beside him in the picture; none where it is seen.</summary>
    float TurnToSide(Vector3 ball, Vector3 eye)
    {
        var towardsEye = Vector3.Normalize(eye with { Y = 0 });
        var right = Vector3.Cross(towardsEye, Vector3.UnitY);
        var (aside, before) = (Vector3.Dot(ball, right), Vector3.Dot(ball, towardsEye));
        if (before > 0 || aside * side > BESIDE)
            return 0;
        var far = Math.Max(MathF.Sqrt(aside * aside + before * before), NEAREST_CARRY);
        var now = MathF.Atan2(aside * side, -before);
        var then = MathF.Asin(Math.Min(BESIDE / far, 1));
        return Math.Max(then - now, 0) * PlayerView.DEGREES * side;
    }
}
