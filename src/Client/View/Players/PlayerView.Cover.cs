namespace Courtlark.Client;

/// <summary>Whoever stands between the camera and the man with the ball lets him be seen. One's own player never fades.</summary>
public sealed partial class PlayerView
{
    /// <summary>Metres behind a body, seen from the match camera, in which it covers another, and to either side.</summary>
    const float COVERED_DEPTH = 2.2f, COVERED_WIDTH = 0.55f;

    /// <summary>How much he lets through then, and the seconds until he does.</summary>
    const float CLEAREST = 0.6f, CLEARING_TIME = 0.2f;

    float through;

    void LetHolderBeSeen(float deltaTime)
    {
        var wanted = Covers(_player.match.mCurScene.mBall?.m_owner) ? CLEAREST : 0;
        if (wanted == through)
            return;
        through = Move.Towards(through, wanted, CLEAREST / CLEARING_TIME * deltaTime);
        model?.LetThrough(through);
    }

    bool Covers(Player? holder)
    {
        if (holder == null || holder == _player || IsMainRole || !_player.match.IsInState(MatchState.State.ePlaying)
            || _matchView.GetPlayerView(holder.index)?.gameObject is not { } hidden || gameObject is not { } body || Camera.Main is not { } camera)
            return false;
        var towardsEye = Vector3.Normalize((camera.Object.Position - hidden.Position) with { Y = 0 });
        var way = (body.Position - hidden.Position) with { Y = 0 };
        var before = Vector3.Dot(way, towardsEye);
        return before is > 0.1f and < COVERED_DEPTH && (way - before * towardsEye).Length() < COVERED_WIDTH;
    }
}
