namespace Courtlark.Client;

/// <summary>
/// In the match players may stand where others do. They are drawn side by side: whoever is in somebody's way steps aside, and goes
/// back to his place when it is free.
/// </summary>
public sealed partial class PlayerView
{
    /// <summary>Metres between the middles of two bodies that touch, and from a player's place to where he is drawn at most.</summary>
    const float TOUCHING = 0.6f, FARTHEST_ASIDE = 0.4f;

    /// <summary>Both for those who cheer or mourn with their arms, while nothing is played.</summary>
    const float ARMS_ROOM = 1;

    /// <summary>Metres of height from which on one of them jumps over the other.</summary>
    const float OVER = 0.9f;

    /// <summary>Metres a second: the fastest way aside, and what takes a step instead of a shift of weight.</summary>
    const float ASIDE_PACE = 2, STEPPING_PACE = 0.2f;

    /// <summary>Of the way back to his place, a second.</summary>
    const float BACK_SHARE = 3;

    Vector3 aside;

    /// <summary>He is on his way aside or back.</summary>
    bool isStepping;

    /// <summary>How little he makes room. One's own player goes where he is steered, and who jumps at the basket has to meet it.</summary>
    float Firmness => _player.CurState() is PlayerState.State.eDunk or PlayerState.State.eLayup or PlayerState.State.aAlleyoopDunk ? 9
        : IsMainRole || _player.m_bWithBall ? 3 : 1;

    bool NeedsArmsRoom => animView is { FollowsMatch: false };

    void MakeRoom(float deltaTime)
    {
        isStepping = false;
        if (model?.root is not { } root)
            return;
        var wanted = aside * Math.Max(1 - BACK_SHARE * deltaTime, 0);
        if (!m_applyLogicPostion)
        {
            // During a pose nothing places the root, which still has the whole way aside in it.
            root.Position += wanted - aside;
            aside = wanted;
            return;
        }
        foreach (var other in _player.match.playerMgr.m_Players)
            if (other != _player && _matchView.GetPlayerView(other.index) is { model.root: { ActiveInScene: true } theirs } view)
                wanted += Push(root.Position + aside - theirs.Position, view) * view.Firmness / (Firmness + view.Firmness);
        wanted = Move.Towards(Vector3.Zero, wanted, NeedsArmsRoom ? ARMS_ROOM : FARTHEST_ASIDE);
        isStepping = (wanted - aside).Length() > STEPPING_PACE * deltaTime;
        aside = Move.Towards(aside, wanted, ASIDE_PACE * deltaTime);
        if (aside != Vector3.Zero)
            root.Position += aside;
    }

    /// <summary>A pose begins in its exact place, and so does who is put elsewhere.</summary>
    void EndAside()
    {
        model?.root?.Position -= aside;
        aside = Vector3.Zero;
    }

    /// <summary>What is missing between two bodies.</summary>
    Vector3 Push(Vector3 way, PlayerView other)
    {
        if (MathF.Abs(way.Y) > OVER)
            return Vector3.Zero;
        way.Y = 0;
        var distance = way.Length();
        if (distance < 0.01f)
            return new(_player.index < other._player.index ? -TOUCHING : TOUCHING, 0, 0);
        return way * Math.Max((NeedsArmsRoom || other.NeedsArmsRoom ? ARMS_ROOM : TOUCHING) / distance - 1, 0);
    }
}
