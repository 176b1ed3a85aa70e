namespace Courtlark.Client;

/// <summary>
/// In the match the ball hangs high over the first two players until the count is over. Here somebody beside the court throws it to one
/// of them meanwhile, and he tosses it up in time to be where the match has it when both may jump.
/// </summary>
sealed class JumpBall(MatchView view)
{
    /// <summary>Catches the ball and tosses it, in as many seconds as the count takes.</summary>
    public const string CLIP = "jumpBall";

    /// <summary>Seconds before the end of the count at which he catches the ball, and at which it leaves his hands again.</summary>
    const float CAUGHT = 2, RELEASED = 0.38f;

    /// <summary>Metres along the floor from the ball to whoever may have it.</summary>
    const float NEAR = 2;

    /// <summary>Where it is thrown from: metres above the floor, and ahead of the camera, which doesn't see it there. And the metres that it rises on its way.</summary>
    const float FROM_HEIGHT = 1.2f, FROM_AHEAD = 2, RISE = 0.8f;

    PlayerView? holder;

    /// <summary>Seconds until the match lets the ball go.</summary>
    float left;

    /// <summary>Where it comes from, and where the match has it.</summary>
    Vector3 start, top;

    /// <summary>Where it left his hands.</summary>
    Vector3? released;

    /// <param name="count">Seconds that the whole count takes.</param>
    /// <param name="left">Seconds left of it: less for a match that is joined meanwhile.</param>
    public void Begin(float count, float left)
    {
        if (view.match.mCurScene.mBall is not { m_owner: null } ball || Camera.Main is not { Object: var eye }
            || view.match.m_awayTeam.GetMember(0) is not { } player || view.GetPlayerView(player.index) is not { gameObject: not null } one)
            return;
        top = IM.Utils.Convert(ball.position);
        if (GameUtils.HorizonalDistance(top, one.Feet) > NEAR)
            return;
        start = eye.Position + FROM_AHEAD * Vector3.Normalize(eye.Forward with { Y = 0 });
        start.Y = FROM_HEIGHT;
        (holder, released, this.left) = (one, null, left);
        one.animView?.Gesture(CLIP, count - left);
        view.ballView?.ShowAt(() => PlaceAt(one.Hands, count));
    }

    public void Update(float deltaTime) => left = Math.Max(left - deltaTime, 0);

    public void End()
    {
        holder?.animView?.Gesture(null);
        holder = null;
    }

    Vector3 PlaceAt(Vector3 hands, float count)
    {
        if (left > CAUGHT)
        {
            var way = (count - left) / (count - CAUGHT);
            return Vector3.Lerp(start, hands, way) + 4 * RISE * way * (1 - way) * Vector3.UnitY;
        }
        if (left > RELEASED)
            return hands;
        released ??= hands;
        var part = 1 - left / RELEASED;
        var place = Vector3.Lerp(released.Value, top, part * (2 - part));
        return place with { Y = HeightAt(left) + (1 - part) * (released.Value.Y - HeightAt(RELEASED)) };
    }

    /// <summary>The height from which a thrown ball reaches the top after so many seconds, as fast as the match sends it on from there.</summary>
    float HeightAt(float before) => top.Y - (float)MatchStateTipOff.INIT_VEL * before - BallView.Gravity / 2 * before * before;
}
