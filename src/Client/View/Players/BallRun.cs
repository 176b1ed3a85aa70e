namespace Courtlark.Client;

/// <summary>
/// How a player runs with the ball. The match changes hands at any moment; here the ball keeps its beat, and he dribbles low while an
/// opponent is close.
/// </summary>
sealed class BallRun(AnimationView clips, PlayerView view)
{
    /// <summary>The match's runs, with the ball in the left hand and in the right, and what is drawn instead while he dribbles low.</summary>
    static readonly string[] RUNS = ["runWithBallL", "runWithBallR"], GUARDED_RUNS = ["guardedRunL", "guardedRunR"];

    /// <summary>Changes of hands, to the left and to the right: at once, and after a bounce.</summary>
    static readonly string[] SWITCHES = ["switchNowRL", "switchNowLR", "switchNextRL", "switchNextLR"];

    public static readonly string[] Clips = [.. SWITCHES, .. GUARDED_RUNS];

    /// <summary>Seconds from bounce to bounce.</summary>
    public const float BEAT = 0.7f;

    /// <summary>Seconds of each beat for which the ball is in the runner's hand.</summary>
    const float IN_HAND = 0.28f;

    /// <summary>Metres to an opponent at which he begins to dribble low, and at which he stops.</summary>
    const float PRESSED = 1.7f, RELIEVED = 2.3f;

    readonly Player player = view.player;

    /// <summary>The current change of hands, and the seconds into it at which the ball is in the other hand.</summary>
    (ClipState Clip, float Done)? switched;

    bool IsSwitching => switched is var (change, _) && clips.animation?.IsPlaying(change.Name) == true;

    /// <summary>The moment of the run that goes on from the current change of hands.</summary>
    public float TimeAfterSwitch => IsSwitching && switched is var (change, done) ? (change.Time + 2 * BEAT - done) % BEAT : 0;

    /// <summary>The run that the match plays for him now.</summary>
    string? Current => clips.FollowsMatch && player.animMgr.curPlayInfo is { clipName: var clip } && IsRun(clip) ? clip : null;

    public static bool IsRun(string clip) => RUNS.Contains(clip);

    /// <summary>Whether the match has the ball in his right hand in this run.</summary>
    public static bool IsInRight(string run) => run == RUNS[1];

    /// <summary>What is drawn for a run of the match; null for the run itself.</summary>
    public string? VariantOf(string run) => IsGuarded ? GUARDED_RUNS[Array.IndexOf(RUNS, run)] : null;

    /// <summary>He dribbles low, with an arm in front of the ball.</summary>
    public bool IsGuarded
    {
        get;
        set
        {
            if (value == field)
                return;
            field = value;
            if (!IsSwitching && Current is { } run && clips.animation?.State(clips.Drawn(run)) is { } before)
                clips.GoOn(run, before.Time, before.Speed);
        }
    }

    public void Update()
    {
        IsGuarded = player.m_bWithBall && view.FollowsMatch && MatchView.NearestRival(player) is { } near && (float)near.GetDistToOther(player) < (IsGuarded ? RELIEVED : PRESSED);
        // The match doesn't know of a change of hands that ends a dribble: once it is done, he runs on.
        if (IsSwitching && switched is var (change, done) && change.Time >= done && Current is { } run)
            clips.GoOn(run, TimeAfterSwitch, change.Speed);
    }

    /// <summary>Changes hands on the run without breaking the beat of the ball.</summary>
    /// <param name="clip">The match's clip for it.</param>
    public void Switch(string clip)
    {
        var toLeft = clip == "runSwitchHandRL";
        if (clips.animation?.State(clips.Drawn(RUNS[toLeft ? 1 : 0])) is not { } run)
            return;
        var time = run.Time % BEAT;
        Switch(toLeft, time < IN_HAND, time, run.Speed);
    }

    /// <summary>Changes hands as he runs on from a dribble.</summary>
    public void BeginWithSwitch(bool toLeft) => Switch(toLeft, isInHand: true, time: 0, speed: 1);

    void Switch(bool toLeft, bool isInHand, float time, float speed)
    {
        if (clips.animation?.State(SWITCHES[(isInHand ? 0 : 2) + (toLeft ? 0 : 1)]) is not { } change)
            return;
        clips.animation.Fade(change.Name, AnimationView.SHORTEST_FADE);
        (change.Time, change.Speed) = (time, speed);
        switched = (change, isInHand ? BEAT : 1.5f * BEAT);
    }

    /// <summary>Another clip begins.</summary>
    public void End() => switched = null;
}
