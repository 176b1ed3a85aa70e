namespace Courtlark.Client;

/// <summary>Two players who meet at the ball freeze in the air for a moment, and then catch up with the match.</summary>
sealed class Standstill(PlayerView view)
{
    /// <summary>Seconds in which a player catches up with his place in the match.</summary>
    const float CATCH_UP = 0.3f;

    /// <summary>Seconds within which two times count as equal.</summary>
    const float MOMENT = 0.001f;

    /// <summary>Seconds until he has caught up with the match.</summary>
    float left;
    Vector3 place;
    Quaternion turn;

    /// <summary>Metres from where the match had him at the end of the standstill to where he stood.</summary>
    Vector3 lag;

    public bool IsOn { get; private set; }

    /// <param name="aside">Offset in metres that reaching and pushing add to his place anyway.</param>
    public void Begin(float seconds, Vector3 aside)
    {
        if (view.model?.root is not { } root || !view.FollowsMatch)
            return;
        left = seconds + CATCH_UP;
        IsOn = true;
        (place, turn) = (root.Position - aside, root.Rotation);
        view.animView?.animation?.Halt(seconds);
    }

    public void End()
    {
        left = 0;
        IsOn = false;
    }

    public void Update(float deltaTime)
    {
        IsOn = left > CATCH_UP;
        if (left <= 0 || view.model?.root is not { } root || !view.FollowsMatch)
        {
            End();
            return;
        }
        var share = Math.Min(left / CATCH_UP, 1);
        if (IsOn)
            lag = place - root.Position;
        root.Position += lag * share;
        root.Rotation = Quaternion.Slerp(root.Rotation, turn, share);
        IsOn = left > CATCH_UP + MOMENT;
        left -= deltaTime;
    }
}
