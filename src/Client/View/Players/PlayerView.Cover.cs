namespace Courtlark.Client;

/// <summary>The man with the ball and one's own player are found at a glance also behind others: their shape shows through.</summary>
public sealed partial class PlayerView
{
    /// <summary>Metres behind a body, seen from the match camera, in which it covers most of another, and to either side.</summary>
    const float COVERED_FROM = 0.3f, COVERED_TO = 2.4f, COVERED_WIDTH = 0.4f;

    /// <summary>Who jumps is seen above the others.</summary>
    bool IsCovered => (IsMainRole || _player.m_bWithBall) && _player.m_bOnGround && _player.match.IsInState(MatchState.State.ePlaying)
        && _player.match.playerMgr.m_Players.Exists(other => other != _player && IsCoveredBy(other));

    bool IsCoveredBy(Player other)
    {
        if (_matchView.GetPlayerView(other.index) is not { gameObject: not null } theirs || Camera.Main is not { } camera)
            return false;
        var towardsEye = Vector3.Normalize((camera.Object.Position - Feet) with { Y = 0 });
        var way = (theirs.Feet - Feet) with { Y = 0 };
        var before = Vector3.Dot(way, towardsEye);
        return before is > COVERED_FROM and < COVERED_TO && (way - before * towardsEye).Length() < COVERED_WIDTH;
    }
}
