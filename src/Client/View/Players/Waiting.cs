namespace Courtlark.Client;

/// <summary>
/// Shows a player who only stands in the match as waiting for what comes: on guard, ready to go, or boxing out for a rebound. His body
/// turns to the ball.
/// </summary>
sealed class Waiting(PlayerView view)
{
    const string DRIBBLE = "standWithBallR";

    /// <summary>Clips of waiting for a rebound.</summary>
    public static readonly string[] UNDER_BALL = ["boxoutStand", "holdOffR", "reachFor", "sealOff", "holdOffL", "watchBall"];

    /// <summary>Clips between two plays, until the countdown is nearly over.</summary>
    static readonly string[] pauses = ["shakeOut", "rouse", "breather", "bounceUp", "callPlay", "limberUp", "catchBreath", "tieShoe", "wipeFace", "tellPlan"];

    /// <summary>Clips of defending away from the ball.</summary>
    static readonly string[] helps = ["helpPoint", "helpLow", "helpHop"];
    public static readonly string[] Clips = [.. UNDER_BALL, .. pauses, .. helps];

    /// <summary>Seconds into the countdown at which the first player crouches, and the delay for each further one.</summary>
    const float CROUCH = 2, CROUCH_LATER = 0.13f;

    /// <summary>Seconds into a lost rebound after which the first player stands again, and the delay for each further one.</summary>
    const float LANDED = 0.5f, LANDED_LATER = 0.05f;

    /// <summary>Metres from the ring within which a player waits for a rebound, and from the ball holder within which he is on guard.</summary>
    const float UNDER_RING = 3, ON_GUARD = 3;

    /// <summary>Metres above the floor below which a ball is no longer a rebound.</summary>
    const float LOWEST_REBOUND = 1.5f;

    /// <summary>Metres along the floor within which the ball is too close to turn to.</summary>
    const float BELOW_BALL = 0.7f;

    /// <summary>Degrees that he covers with neck and eyes alone, and seconds in which his body turns to the ball.</summary>
    const float EYES_ONLY = 25, TURN_TIME = 0.35f;

    /// <summary>Degrees a second: above the first, a turn takes steps, and the second is the fastest turn while he waits.</summary>
    const float STEPPING_TURN = 30, FASTEST_WAITING_TURN = 300;

    /// <summary>Metres a second while nobody has the ball: below the first, a running player is shown waiting; above the second, a waiting one runs again.</summary>
    const float SHUFFLING = 1.5f, RUNNING = 2.5f;

    /// <summary>Metres to a loose ball within which a player keeps facing it and makes no gestures.</summary>
    public const float NEAR_LOOSE_BALL = 5;

    /// <summary>Degrees between where he runs and a loose ball: above the first, he runs backwards; below the second, forwards again.</summary>
    const float AWAY = 110, BACK = 80;

    /// <summary>Seconds in which he turns round to a loose ball, and the most degrees a second.</summary>
    const float TURN_ROUND_TIME = 0.16f, FASTEST_TURN_ROUND = 650;

    /// <summary>Seconds before play begins at which he holds the ball again.</summary>
    const float HOLDING = 0.2f;

    readonly Footwork footwork = new(view);
    readonly Player player = view.player;
    bool wasWaiting, isBackingOff;
    float turning;

    /// <summary>He turns on the spot, or moves without a running clip.</summary>
    public bool TakesSteps => MathF.Abs(turning) > STEPPING_TURN || isBackingOff || wasWaiting && player.velocity > Number.zero;

    public bool IsWaiting => view.FollowsMatch && player is { m_bWithBall: false, animMgr.curPlayInfo: { } playing } && IsOnCourt
        && (Footwork.IsPlain(playing.clipName) ? footwork.Clip == null
            : AnimationView.IsLostRebound(playing.clipName) && (float)playing.realTime > LANDED + LANDED_LATER * player.index);

    bool IsOnCourt => player.match.m_stateMachine.m_curState is
    {
        m_eState: MatchState.State.ePlayerCloseUp or MatchState.State.eTipOff or MatchState.State.eBegin or MatchState.State.ePlaying or MatchState.State.eGoal,
    };

    /// <summary>While nobody has the ball, the match moves him back and forth in small steps that aren't a run.</summary>
    bool IsShuffling => player.match.mCurScene.mBall is { m_owner: null } && (float)player.velocity < (wasWaiting ? RUNNING : SHUFFLING);

    /// <summary>The match lets a player whom nobody controls run on for a moment before he turns to a loose ball; meanwhile he runs backwards.</summary>
    bool IsBackingOff => view.FollowsMatch && player is { m_bWithBall: false, operMode: not Player.OperMode.Input, animMgr.curPlayInfo.clipName: AnimationView.RUN }
        && view.matchView.ballView is { IsLoose: true, SeenAt: var ball } && (ball - view.Feet) with { Y = 0 } is var way && way.Length() is > BELOW_BALL and < NEAR_LOOSE_BALL
        && MathF.Abs(Gaze.Aim(IM.Utils.Convert(player.forward), way).Right) > (isBackingOff ? BACK : AWAY);

    /// <summary>He has tipped a pass that springs away behind him, or bends for a ball beside him.</summary>
    bool TurnsToBall => view.FollowsMatch && !player.m_bWithBall && player.CurState() is PlayerState.State.eInterception or PlayerState.State.ePickup && IsBallDown;

    bool IsBallDown => view.matchView.ballView is { IsLoose: true, SeenAt.Y: < LOWEST_REBOUND };

    /// <summary>Turns his hips to where his steps lead.</summary>
    public void TurnHips(float deltaTime) => footwork.TurnHips(isBackingOff ? Footwork.BACK : footwork.Clip, deltaTime);

    /// <param name="seenTurn">The rotation of his root when it was last drawn.</param>
    /// <param name="shadowed">See <see cref="OffBall.ShadowedSide"/>.</param>
    public void Update(Quaternion seenTurn, int shadowed, float deltaTime)
    {
        footwork.Update(IsShuffling, shadowed, deltaTime);
        var isWaiting = wasWaiting = IsWaiting;
        isBackingOff = !isWaiting && IsBackingOff;
        if (isWaiting)
            view.animView?.Show(WaitingClip);
        else if ((isBackingOff ? Footwork.BACK : footwork.Clip ?? footwork.ClipWhileCatching) is { } steps)
            view.animView?.Show(steps, footwork.SpeedOf(steps), goesOn: true);
        else
            view.animView?.Show(BouncesBall ? DRIBBLE : null);
        if (view.model?.root is not { } root || view.PlayedBall is not { } ball || player.match.IsInState(MatchState.State.ePlayerCloseUp))
            turning = 0;
        else if (isBackingOff)
            Face(root, seenTurn, -IM.Utils.Convert(player.forward), TURN_ROUND_TIME, FASTEST_TURN_ROUND);
        else if (TurnsToBall || isWaiting && IsBallDown)
            Face(root, seenTurn, ball - root.Position, TURN_ROUND_TIME, FASTEST_TURN_ROUND);
        else if (isWaiting)
            Face(root, seenTurn, IsHandedBall(ball - root.Position) ? IM.Utils.Convert(player.forward) : ball - root.Position, TURN_TIME, FASTEST_WAITING_TURN);
        else
            turning = 0;
    }

    /// <summary>Before play he has the ball for a moment, and turns back to his rival.</summary>
    bool IsHandedBall(Vector3 way) => view.matchView.ballView is { IsLent: true } && (way with { Y = 0 }).Length() < BELOW_BALL;

    /// <summary>Turns him on from where he was last drawn facing, wherever the match turns him meanwhile.</summary>
    void Face(SceneObject root, Quaternion seenTurn, Vector3 way, float time, float fastest)
    {
        var shown = view.AheadAt(seenTurn);
        var (missing, _) = Gaze.Aim(shown, way);
        if ((way with { Y = 0 }).Length() < BELOW_BALL || MathF.Abs(missing) < EYES_ONLY)
            missing = 0;
        turning = Math.Clamp(turning, -fastest, fastest);
        var (back, _) = Gaze.Aim(view.AheadAt(root.Rotation), shown);
        root.Rotation = Turn.About(Vector3.UnitY, back + Move.Damp(0, missing, ref turning, time)) * root.Rotation;
    }

    /// <summary>Just before play begins, the player with the ball bounces it once more.</summary>
    bool BouncesBall => view is { FollowsMatch: true, Ball.IsLent: false } && player.m_bWithBall && player.match.m_stateMachine.m_curState is MatchStateBegin begin
        && (float)(player.match.m_ruler.prepareTime - begin.m_fCurTime) - HOLDING is > 0 and < BallRun.BEAT;

    public bool IsPause => player.match.m_stateMachine.m_curState switch
    {
        MatchStateBegin begin => (float)begin.m_fCurTime < CROUCH + CROUCH_LATER * player.index,
        { m_eState: MatchState.State.ePlayerCloseUp } => true,
        _ => false,
    };

    /// <summary>Differs from player to player, and from one basket to the next.</summary>
    public string Pause => OwnOf(pauses);

    string OwnOf(string[] clips) => clips[(player.index + player.match.m_homeScore + player.match.m_awayScore) % clips.Length];

    string WaitingClip
    {
        get
        {
            if (IsPause)
                return Pause;
            if (player.match.mCurScene.mBall?.m_owner is not { } holder)
                return WaitsForRebound ? OwnOf(UNDER_BALL) : view.Manner.Wait;
            return IsOnGuard ? view.Manner.Guard : holder.m_team == player.m_team ? view.Manner.Wait : OwnOf(helps);
        }
    }

    /// <summary>He defends near the ball holder.</summary>
    public bool IsOnGuard => player.match.mCurScene.mBall?.m_owner is { } holder && holder.m_team != player.m_team && (float)player.GetDistToOther(holder) < ON_GUARD;

    /// <summary>The ball is in the air, and he is where it may come down.</summary>
    public bool WaitsForRebound => player.match.mCurScene.mBall is { m_owner: null, m_ballState: not BallState.eUseBall_Pass }
        && view.PlayedBall is { Y: > LOWEST_REBOUND } && MetersToRing < UNDER_RING;

    float MetersToRing => (IM.Utils.Convert(player.position - player.match.mCurScene.mBasket.m_vShootTarget) with { Y = 0 }).Length();
}
