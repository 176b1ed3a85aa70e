namespace Courtlark.Client;

/// <summary>The moment at which a shot leaves the hand.</summary>
public sealed class Release(PlayerView view)
{
    /// <summary>Seconds for which a clip is held up at a time; every frame renews it.</summary>
    const float WAITING = 0.04f;

    readonly Player player = view.player;

    /// <summary>Seconds into the clip of his shot; 0 if he doesn't shoot.</summary>
    public float Time => player.CurState() is { } state and (PlayerState.State.eShoot or PlayerState.State.eLayup)
        ? (float)player.GetAnimKeyFrameTime(state, player.CurAction(), state == PlayerState.State.eShoot ? "OnShoot" : "OnLayupShot") : 0;

    /// <summary>Slows his shot down so that the ball leaves in so many seconds.</summary>
    public void HangUntil(float left)
    {
        if (left > 0 && Time is > 0 and var release && view.animView?.animation is { } clips && clips.State(player.CurAction()) is { } shot)
            clips.Halt(WAITING, Math.Clamp((release - shot.Time) / left, 0, 1));
    }

    /// <summary>The match releases a shot in its own time step, up to two frames after the drawn clip. Until then the hand stays on the ball.</summary>
    public void Update(float deltaTime)
    {
        if (player.m_bWithBall && Time is > 0 and var release && view.animView?.animation is { } clips
            && clips.State(player.CurAction()) is { } shot && shot.Time + deltaTime > release)
            clips.Halt(deltaTime);
    }
}
