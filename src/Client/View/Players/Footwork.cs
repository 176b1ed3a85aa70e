namespace Courtlark.Client;

/// <summary>
/// The steps of whoever has no ball and only runs or guards. The match has him set off, stop and turn several times a second; his legs
/// do what he is seen to do, and go on with it for a while.
/// </summary>
sealed class Footwork(PlayerView view)
{
    public const string BACK = "retreat";
    const string LEFT = "chaseLeft", RIGHT = "chaseRight";

    /// <summary>With a man at the left, and at the right.</summary>
    const string SHADOW_LEFT = "shadowL", SHADOW_RIGHT = "shadowR";

    /// <summary>Metres a second at which these clips step.</summary>
    static readonly Dictionary<string, float> paces = new()
    {
        [AnimationView.RUN] = AnimationView.RUN_PACE,
        [SHADOW_LEFT] = AnimationView.RUN_PACE,
        [SHADOW_RIGHT] = AnimationView.RUN_PACE,
        [BACK] = 3.1f,
        [LEFT] = 3,
        [RIGHT] = 3,
    };

    public static IEnumerable<string> Clips => paces.Keys;

    /// <summary>How much slower and faster they are played at most.</summary>
    const float SLOWEST = 0.6f, FASTEST = 1.4f;

    /// <summary>Seconds over which his pace is averaged.</summary>
    const float PACE_TIME = 0.08f;

    /// <summary>Metres a second: who would run and is slower than the first is stopped by somebody, and from the second on he takes steps again.</summary>
    const float STOPPED = 0.6f, STEPPING = 0.7f;

    /// <summary>Metres a second: who is to stand runs out until he is slower.</summary>
    const float RUNNING_OUT = 1.4f;

    /// <summary>Seconds for which he goes on before he stops, and for which he keeps to one kind of steps, and to the side of his man.</summary>
    const float HESITATION = 0.12f, STEADY = 0.4f, SHADOWING = 0.8f;

    /// <summary>Degrees from the way that he faces to where he goes: up to the first he runs, from the second on he goes backwards; and by how much he overdoes each.</summary>
    const float AHEAD = 60, BEHIND = 125, MARGIN = 15;

    Vector3 placedAt, drawnAt, pace;

    /// <summary>Metres a second that he gets on in the match, also while he turns back.</summary>
    float progress;
    float stoppingFor, steadyFor;

    /// <summary>What his legs do; null while he stands, or does something else.</summary>
    public string? Clip { get; private set; }

    /// <summary>At which this clip steps as fast as he goes.</summary>
    public float SpeedOf(string clip) => Math.Clamp(pace.Length() / paces[clip], SLOWEST, FASTEST);

    /// <summary>The match has him stand, run or guard, without the ball.</summary>
    public static bool IsPlain(string clip) => clip is "stand" or "defense" or "defenseStand" || IsMoving(clip);

    static bool IsMoving(string clip) => clip is AnimationView.RUN or "backward" or "defenseForward" or "defenseBackward" or "defenseLeft" or "defenseRight";

    /// <param name="isShuffling">He is moved to and fro by steps that are no running.</param>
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

    static bool IsRun(string? clip) => clip is AnimationView.RUN or SHADOW_LEFT or SHADOW_RIGHT;

    string Choose(string playing, int shadowed)
    {
        var (right, _) = Gaze.Aim(view.AheadAt(view.model!.root!.Rotation), pace);
        var aside = MathF.Abs(right);
        // Who sets off turns on the way.
        if (playing == AnimationView.RUN && (Clip == null || IsRun(Clip)) || aside < AHEAD + (Clip is BACK or LEFT or RIGHT ? -MARGIN : MARGIN))
            return shadowed < 0 ? SHADOW_LEFT : shadowed > 0 ? SHADOW_RIGHT : AnimationView.RUN;
        return aside > BEHIND + (Clip == BACK ? -MARGIN : MARGIN) ? BACK : right > 0 ? RIGHT : LEFT;
    }
}
