namespace Courtlark.Client;

/// <summary>
/// In the match the ball hangs high over the first two players until the count is over. Here one of them holds it meanwhile and tosses it
/// up in time to be where the match has it when both may jump.
/// </summary>
sealed class JumpBall(MatchView view)
{
    public const string HOLD = "holdJumpBall", TOSS = "tossJumpBall";

    /// <summary>Seconds for which the ball rises before the match lets it go, and seconds into the toss at which it leaves the hands.</summary>
    const float RISING = 0.38f, RELEASE = 0.4f;

    /// <summary>Metres along the floor from the ball to whoever may hold it.</summary>
    const float NEAR = 2;

    PlayerView? holder;
    bool isTossing;
    float left;

    /// <summary>Where the match has the ball.</summary>
    Vector3 top;

    /// <summary>Where it left the hands.</summary>
    Vector3? released;

    /// <param name="left">Seconds until the match lets the ball go.</param>
    public void Begin(float left)
    {
        if (view.match.mCurScene.mBall is not { m_owner: null } ball || view.match.m_awayTeam.GetMember(0) is not { } player || view.GetPlayerView(player.index) is not { gameObject: not null } one)
            return;
        top = IM.Utils.Convert(ball.position);
        if (GameUtils.HorizonalDistance(top, one.Feet) > NEAR)
            return;
        (holder, isTossing, released, this.left) = (one, false, null, left);
        one.animView?.Gesture(HOLD);
        view.ballView?.ShowAt(Place);
    }

    public void Update(float deltaTime)
    {
        left -= deltaTime;
        if (holder == null || isTossing || left > RISING + RELEASE)
            return;
        isTossing = true;
        holder.animView?.Gesture(TOSS);
    }

    public void End()
    {
        holder?.animView?.Gesture(null);
        holder = null;
    }

    Vector3 Place()
    {
        if (left > RISING)
            return holder!.Hands;
        var hands = released ??= holder!.Hands;
        var part = 1 - Math.Max(left, 0) / RISING;
        var place = Vector3.Lerp(hands, top, part * (2 - part));
        return place with { Y = HeightAt(left) + (1 - part) * (hands.Y - HeightAt(RISING)) };
    }

    /// <summary>The height from which a thrown ball reaches the top after so many seconds, as fast as the match sends it on from there.</summary>
    float HeightAt(float before) => top.Y - (float)MatchStateTipOff.INIT_VEL * before - BallView.Gravity / 2 * before * before;
}
