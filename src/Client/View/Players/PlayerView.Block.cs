namespace Courtlark.Client;

/// <summary>
/// In the match a block meets the ball long after its release, and high above both players. Here the ball stays in the shooter's hand until
/// the blocker comes, who hits it within its first half metre.
/// </summary>
public sealed partial class PlayerView
{
    /// <summary>Seconds that the ball flies from the shooter's hand to the blocker's.</summary>
    public const float BLOCKED_FLIGHT = 0.1f;

    /// <summary>Most metres that a blocker's hand reaches beyond its clip, and least metres that the ball has risen.</summary>
    const float FARTHER = 0.8f, RISEN = 0.15f;

    /// <summary>Most metres from a hand to the centre of a ball in it.</summary>
    const float IN_HAND = 0.5f;

    /// <summary>Seconds for which a clip is held up at a time; every frame renews it.</summary>
    const float WAITING = 0.04f;

    /// <summary>His block meets the ball, or has met it.</summary>
    public bool BlocksShot => _player.m_StateMachine?.m_curState is PlayerState_Block { m_success: true };

    /// <summary>His block has met the ball.</summary>
    bool hasBlocked;

    /// <summary>Where he will strike the ball, and in how many seconds.</summary>
    (Vector3 Place, float Left)? FindStrike()
    {
        if (_player.m_StateMachine?.m_curState is not PlayerState_Block { m_success: true } block || Catches(block)
            || Ball is not { } ball || FindTouch() is not var (_, left))
            return null;
        if (hasBlocked || _matchView.ViewOf(ball.ball.m_actor ?? ball.ball.m_owner) is not { model.ball: { } node } attacker)
            return (ball.SeenAt, left);
        return (attacker.ReleaseTime > 0 || ball.ball.m_owner == null ? MeetShot(block, node.Position) : attacker.ComingBall(left) is { } coming
            ? Vector3.Lerp(ball.SeenAt, coming, Math.Min(left / POINT_TIME, 1)) : ball.SeenAt, left);
    }

    /// <summary>A point between the two hands, nearer to the shooter's.</summary>
    Vector3 MeetShot(PlayerState_Block block, Vector3 shooting)
    {
        if (NodeAtBlock(block, SampleNode.RHand) is not { } hand)
            return shooting;
        var way = hand + Displacement - shooting;
        way *= Math.Clamp(1 - FARTHER / Math.Max(way.Length(), 0.01f), 0, 0.6f);
        return shooting + way with { Y = Math.Max(way.Y, RISEN) };
    }

    /// <summary>Where the match has this node when the blocker meets the ball.</summary>
    Vector3? NodeAtBlock(PlayerState_Block block, SampleNode node) =>
        _player.animMgr.GetWorldNodePos(node, _player.GetAnimKeyFrameTime(block.m_eState, block.curAction, "OnBlock"), out var exact) ? IM.Utils.Convert(exact) : null;

    /// <summary>Whether his clip shows him catching the ball. In some clips he only strikes it, though the match gives it to him.</summary>
    bool Catches(PlayerState_Block block) => block.m_blockAndGrabBall
        && NodeAtBlock(block, SampleNode.Ball) is { } ball && NodeAtBlock(block, SampleNode.RHand) is { } hand && Vector3.Distance(ball, hand) < IN_HAND;

    /// <summary>Where his clip will have the ball in so many seconds.</summary>
    public Vector3? ComingBall(float left) => _player.animMgr.curPlayInfo is { } playing
        && _player.animMgr.GetComingNodePos(SampleNode.Ball, playing.clipName, playing.realTime + Number.Raw((int)(left * Number.FRACTION_RANGE)), out var exact)
            ? IM.Utils.Convert(exact) + Displacement : null;

    /// <summary>Seconds into the clip of his shot at which he releases the ball; 0 if he doesn't shoot.</summary>
    float ReleaseTime => _player.CurState() is { } state and (PlayerState.State.eShoot or PlayerState.State.eLayup)
        ? (float)_player.GetAnimKeyFrameTime(state, _player.CurAction(), state == PlayerState.State.eShoot ? "OnShoot" : "OnLayupShot") : 0;

    /// <summary>Metres that a blocker can move across the picture before he runs into the shooter.</summary>
    float RoomToShooter => _player.CurState() == PlayerState.State.eBlock && Ball?.ball is { } ball && _matchView.ViewOf(ball.m_actor ?? ball.m_owner) is { } attacker
        ? Math.Max(MathF.Abs(attacker.Bulk.Middle.X - Bulk.Middle.X) + MathF.Abs(reach.X) - Shoving.DUEL_WIDTH, 0) : 0;

    void KeepShooterWaiting()
    {
        if (!hasBlocked && _player.m_StateMachine?.m_curState is PlayerState_Block { m_success: true } && Ball is { ball: { } ball } && FindTouch() is var (_, left))
            _matchView.ViewOf(ball.m_actor ?? ball.m_owner)?.HangUntil(left - BLOCKED_FLIGHT);
    }

    /// <summary>Metres from the blocker's palm to the centre of a ball he hits, most metres that a dunker moves the ball to him, and seconds for that.</summary>
    const float ON_PALM = 0.13f, LONGEST_MEETING = 0.6f, MEETING_TIME = 0.16f;

    /// <summary>The dunker's body may keep a blocker away from the ball. Then the dunker moves it into the blocker's hand.</summary>
    void CarryIntoBlock()
    {
        if (!_player.m_bWithBall || _player.m_bOnGround || model is not { ball: { } ball })
            return;
        foreach (var rival in _player.rivalTeam.m_members)
            if (rival.m_StateMachine?.m_curState is PlayerState_Block { m_success: true } && _matchView.GetPlayerView(rival.index) is { hasBlocked: false, model.palms: [{ } palm, _] } blocker
                && blocker.FindTouch() is var (_, left) && left < MEETING_TIME)
            {
                var way = palm.Position - ball.Position;
                way *= Math.Clamp(1 - ON_PALM / Math.Max(way.Length(), ON_PALM), 0, 1) * (1 - left / MEETING_TIME);
                Carry.Bring(model, ball.Position + Move.Towards(Vector3.Zero, way, LONGEST_MEETING), 0);
            }
    }

    /// <summary>Slows his shot down so that he releases the ball in so many seconds.</summary>
    void HangUntil(float left)
    {
        if (left > 0 && ReleaseTime is > 0 and var release && animView?.animation is { } player && player.State(_player.CurAction()) is { } shot)
            player.Halt(WAITING, Math.Clamp((release - shot.Time) / left, 0, 1));
    }

    /// <summary>The match releases a shot in its own time step, up to two frames after the drawn clip. Until then the hand stays on the ball.</summary>
    void KeepHandOnShot(float deltaTime)
    {
        if (_player.m_bWithBall && ReleaseTime is > 0 and var release && animView?.animation is { } player
            && player.State(_player.CurAction()) is { } shot && shot.Time + deltaTime > release)
            player.Halt(deltaTime);
    }
}
