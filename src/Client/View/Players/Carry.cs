namespace Courtlark.Client;

/// <summary>A player with his back to the match camera holds or dribbles the ball at his side, where it can be seen.</summary>
sealed class Carry(PlayerView view)
{
    /// <summary>Metres from his centre to the ball across the picture, and the least distance to it while it is turned to a side.</summary>
    const float BESIDE = 0.48f, NEAREST_CARRY = 0.5f;

    /// <summary>Share of the ball's turn that the shoulders follow, and share of that which the head turns back.</summary>
    const float SHOULDERS = 0.45f, LOOK_BACK = 0.8f;

    /// <summary>Seconds to bring the ball to his side, and back before he throws it.</summary>
    const float CARRY_TIME = 0.12f, UNCARRY_TIME = 0.09f;

    /// <summary>Metres along the floor from a palm to the centre of the ball: within the first, the palm follows it fully; beyond the second, not at all.</summary>
    const float GUIDING = 0.22f, RELEASED = 0.4f;

    /// <summary>Metres below the head at which the ball is fully hidden by the body.</summary>
    const float LOWERED = 0.25f;

    /// <summary>Metres by which the ball has to be nearer to the left palm to count as in the left hand.</summary>
    const float OTHER_HAND = 0.15f;

    /// <summary>Metres to a ball held at arm's length, and how clearly it must be on the other side to be turned there.</summary>
    const float ARM = 0.4f, STAYING = 0.3f;

    /// <summary>Metres to a defender from whom he shields the ball, and degrees of turn within which the ball may still go to either side.</summary>
    const float GUARDED = 2.5f, BARELY = 5;

    readonly Player player = view.player;

    /// <summary>Degrees by which the ball is turned around his body, away from its clip.</summary>
    float turned, speed;

    /// <summary>1: to the right of the picture, -1: to the left.</summary>
    int side;

    /// <summary>A dribble that changes hands, a pass and a shot need the ball where their clips have it. Before a shot it rises from his side.</summary>
    bool IsFree => view.IsPlaced && player.m_bWithBall && view.Ball is { IsLent: false } && (view.animView is { KeepsHand: true } || player.CurState()
        is PlayerState.State.eStand or PlayerState.State.eHold or PlayerState.State.eRun or PlayerState.State.eRush or PlayerState.State.eRebound
        or PlayerState.State.ePickup or PlayerState.State.eCatch or PlayerState.State.eKnocked or PlayerState.State.ePrepareToShoot);

    public void Update(float deltaTime)
    {
        if (view.model is not { root: { } root, ball: { } ball, chest: { } chest, head: { } head } || Camera.Main is not { } camera)
            return;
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

    /// <summary>Moves the ball there together with the hands that are on it, and turns the shoulders.</summary>
    /// <param name="turned">Degrees by which the ball is turned around his body.</param>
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

    /// <summary>
    /// Picks the side of his dribbling hand, or his front if he is seen from the side. Standing with the ball, he shields it from his
    /// defender; held in both hands, it stays on its side.
    /// </summary>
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

    /// <summary>Degrees that bring the ball beside him in the picture; 0 if it is visible already.</summary>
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
