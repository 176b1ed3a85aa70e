namespace Courtlark.Client;

/// <summary>
/// Chooses the steps of a player without the ball who only runs or guards. The match starts, stops and turns him several times a second;
/// his legs follow his visible movement instead, and keep to one clip for a while.
/// </summary>
sealed class Footwork(PlayerView view)
{
    public const string BACK = "retreat";
    const string LEFT = "chaseLeft", RIGHT = "chaseRight";

    /// <summary>Running beside an opponent on the left, and on the right.</summary>
    const string SHADOW_LEFT = "shadowL", SHADOW_RIGHT = "shadowR";

    /// <summary>Metres a second that the steps of each clip cover, apart from his own run.</summary>
    static readonly Dictionary<string, float> paces = new()
    {
        [SHADOW_LEFT] = AnimationView.RUN_PACE,
        [SHADOW_RIGHT] = AnimationView.RUN_PACE,
        [BACK] = 3.1f,
        [LEFT] = 3,
        [RIGHT] = 3,
    };

    public static IEnumerable<string> Clips => paces.Keys;

    /// <summary>Lowest and highest playback speed.</summary>
    const float SLOWEST = 0.6f, FASTEST = 1.4f;

    /// <summary>Seconds over which his pace is averaged.</summary>
    const float PACE_TIME = 0.08f;

    /// <summary>Metres a second in the match: below the first, a running player is held up by somebody; above the second, he takes steps again.</summary>
    const float STOPPED = 0.6f, STEPPING = 0.7f;

    /// <summary>Metres a second below which a player who is to stand stops running.</summary>
    const float RUNNING_OUT = 1.4f;

    /// <summary>Seconds: the delay before he stops, the least time in one kind of steps, and the least time before he switches between running clips.</summary>
    const float HESITATION = 0.12f, STEADY = 0.4f, SHADOWING = 0.8f;

    /// <summary>Degrees between where he faces and where he moves: below the first, he runs forwards; above the second, backwards; and the hysteresis of both.</summary>
    const float AHEAD = 60, BEHIND = 125, MARGIN = 15;

    Vector3 placedAt, drawnAt, pace;

    /// <summary>His speed in the match in metres a second, whatever its direction.</summary>
    float progress;
    float stoppingFor, steadyFor;

    /// <summary>The clip that his legs play; null while he stands or does something else.</summary>
    public string? Clip { get; private set; }

    /// <summary>What his legs play when he sets off while his arms still catch a pass, as the match lets him stand until they are done.</summary>
    public string? ClipWhileCatching => view.FollowsMatch && view.player.CurState() == PlayerState.State.eCatch && pace.Length() > RUNNING_OUT ? Choose("", 0) : null;

    /// <summary>The playback speed at which the clip's steps match his pace.</summary>
    public float SpeedOf(string clip) => Math.Clamp(pace.Length() / paces.GetValueOrDefault(clip, AnimationView.RUN_PACE), SLOWEST, FASTEST);

    /// <summary>Whether this clip of the match only has him stand, run or guard, without the ball.</summary>
    public static bool IsPlain(string clip) => clip is "stand" or "defense" or "defenseStand" || IsMoving(clip);

    static bool IsMoving(string clip) => clip is AnimationView.RUN or "backward" or "defenseForward" or "defenseBackward" or "defenseLeft" or "defenseRight";

    /// <param name="isShuffling">The match moves him back and forth in small steps that aren't a run.</param>
    /// <param name="shadowed">See <see cref="OffBall.ShadowedSide"/>.</param>
    public void Update(bool isShuffling, int shadowed, float deltaTime)
    {
        if (deltaTime <= 0)
            return;
        var (place, feet, share) = (view.Place, view.Feet, 1 - MathF.Exp(-deltaTime / PACE_TIME));
        progress += (GameUtils.HorizonalDistance(place, placedAt) / deltaTime - progress) * share;
        pace = Vector3.Lerp(pace, (feet - drawnAt) with { Y = 0 } / deltaTime, share);
        (placedAt, drawnAt) = (place, feet);
        if (!view.FollowsMatch || view.player is not { m_bWithBall: false, animMgr.curPlayInfo.clipName: var playing } || !IsPlain(playing))
        {
            Clip = null;
            return;
        }
        var goes = IsMoving(playing) && !isShuffling && progress > (Clip == null ? STEPPING : STOPPED);
        stoppingFor = goes ? 0 : stoppingFor + deltaTime;
        if (!goes && (Clip == null || stoppingFor > HESITATION && pace.Length() < RUNNING_OUT))
        {
            Clip = null;
            return;
        }
        steadyFor = Clip == null ? SHADOWING : steadyFor + deltaTime;
        if (steadyFor < STEADY)
            return;
        var wanted = Choose(playing, shadowed);
        if (wanted != Clip && (steadyFor >= SHADOWING || !IsRun(wanted) || !IsRun(Clip)))
            (Clip, steadyFor) = (wanted, 0);
    }

    bool IsRun(string? clip) => clip is SHADOW_LEFT or SHADOW_RIGHT || clip == view.Manner.Run;

    string Choose(string playing, int shadowed)
    {
        var (right, _) = Gaze.Aim(view.AheadAt(view.model!.root!.Rotation), pace);
        var aside = MathF.Abs(right);
        // A player who sets off runs at once, and turns on the way.
        if (playing == AnimationView.RUN && (Clip == null || IsRun(Clip)) || aside < AHEAD + (Clip is BACK or LEFT or RIGHT ? -MARGIN : MARGIN))
            return shadowed < 0 ? SHADOW_LEFT : shadowed > 0 ? SHADOW_RIGHT : view.Manner.Run;
        return aside > BEHIND + (Clip == BACK ? -MARGIN : MARGIN) ? BACK : right > 0 ? RIGHT : LEFT;
    }
}
