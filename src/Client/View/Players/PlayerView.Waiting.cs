namespace Courtlark.Client;

/// <summary>
/// While the match has him only stand, he is seen to wait for what comes: on guard, ready to go, or with his back against whoever wants
/// the same rebound. His body turns to the ball.
/// </summary>
public sealed partial class PlayerView
{
    const string GUARD = "defense", BOX_OUT = "boxoutStand", READY = "ready", POISED = "poised";

    /// <summary>What they do between two plays, until the count is nearly over.</summary>
    static readonly string[] pauses = ["shakeOut", "breather", "callPlay"];
    static readonly string[] waits = [GUARD, BOX_OUT, READY, POISED, .. pauses];

    /// <summary>Seconds of the count after which the first one crouches, and the next.</summary>
    const float CROUCH = 2, CROUCH_LATER = 0.13f;

    /// <summary>Seconds after which the first one who has lost a rebound stands again, and the next.</summary>
    const float LANDED = 0.5f, LANDED_LATER = 0.05f;

    /// <summary>Metres from the ring in which one waits for a rebound, and from the holder in which one is on guard.</summary>
    const float UNDER_RING = 3, ON_GUARD = 4.5f;

    /// <summary>Metres from the ball, along the floor, in which it is above him.</summary>
    const float BELOW_BALL = 0.7f;

    /// <summary>Degrees that he leaves to neck and eyes, and seconds in which he turns to the ball.</summary>
    const float EYES_ONLY = 25, TURN_TIME = 0.35f;

    /// <summary>Degrees a second: from the first on it takes steps, and nobody turns faster than the second while he waits.</summary>
    const float STEPPING_TURN = 30, FASTEST_WAITING_TURN = 300;

    /// <summary>Of a repeating clip, where he begins it: no two are in step.</summary>
    public float Rhythm => _player.index * 0.382f % 1;

    /// <summary>Metres a second: slower than the first nobody is seen to run, and from the second on he does again.</summary>
    const float SHUFFLING = 1.5f, RUNNING = 2.5f;

    bool wasWaiting;
    float turning;

    bool IsTurning => MathF.Abs(turning) > STEPPING_TURN;

    bool IsWaiting => errand == null && m_applyLogicPostion && _player is { m_bWithBall: false, animMgr.curPlayInfo: { } playing } && IsOnCourt
        && playing.clipName switch
        {
            "stand" => true,
            "run" => IsShuffling,
            var clip => AnimationView.IsLostRebound(clip) && (float)playing.realTime > LANDED + LANDED_LATER * _player.index,
        };

    bool IsOnCourt => _player.match.m_stateMachine.m_curState is
    {
        m_eState: MatchState.State.ePlayerCloseUp or MatchState.State.eTipOff or MatchState.State.eBegin or MatchState.State.ePlaying or MatchState.State.eGoal,
    };

    /// <summary>Under a free ball he is moved to and fro by steps that are no running.</summary>
    bool IsShuffling => _player.match.mCurScene.mBall is { m_owner: null } && (float)_player.velocity < (wasWaiting ? RUNNING : SHUFFLING);

    void Wait(float deltaTime)
    {
        var isWaiting = wasWaiting = IsWaiting;
        GoApart(isWaiting, deltaTime);
        animView?.Wait(isWaiting ? WaitingClip : null);
        if (isWaiting && !_player.match.IsInState(MatchState.State.ePlayerCloseUp) && model?.root is { } root && PlayedBall is { } ball)
            FaceBall(root, ball - root.Position);
        else
            turning = 0;
    }

    /// <summary>From where he faced before, whatever the match has him do meanwhile.</summary>
    void FaceBall(SceneObject root, Vector3 way)
    {
        var shown = AheadAt(seenTurn);
        var (missing, _) = Gaze.Aim(shown, way);
        if ((way with { Y = 0 }).Length() < BELOW_BALL || MathF.Abs(missing) < EYES_ONLY)
            missing = 0;
        turning = Math.Clamp(turning, -FASTEST_WAITING_TURN, FASTEST_WAITING_TURN);
        var (back, _) = Gaze.Aim(AheadAt(root.Rotation), shown);
        root.Rotation = Turn.About(Vector3.UnitY, back + Move.Damp(0, missing, ref turning, TURN_TIME)) * root.Rotation;
    }

    bool IsPause => _player.match.m_stateMachine.m_curState switch
    {
        MatchStateBegin begin => (float)begin.m_fCurTime < CROUCH + CROUCH_LATER * _player.index,
        { m_eState: MatchState.State.ePlayerCloseUp } => true,
        _ => false,
    };

    string WaitingClip
    {
        get
        {
            if (IsPause)
                return pauses[(_player.index + _player.index / 3 + _player.match.m_homeScore + _player.match.m_awayScore) % pauses.Length];
            var ball = _player.match.mCurScene.mBall;
            if (ball?.m_owner is not { } holder)
                return ball is { m_ballState: BallState.eUseBall_Pass } || MetersToRing > UNDER_RING ? Poise : BOX_OUT;
            return holder.m_team != _player.m_team && (float)_player.GetDistToOther(holder) < ON_GUARD ? GUARD : Poise;
        }
    }

    string Poise => _player.index % 2 == 0 ? READY : POISED;

    float MetersToRing => (IM.Utils.Convert(_player.position - _player.match.mCurScene.mBasket.m_vShootTarget) with { Y = 0 }).Length();
}
