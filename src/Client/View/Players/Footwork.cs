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

    /// <summary>A few steps at a walk, ready for the ball.</summary>
    const string WALK = "walkReady";

    /// <summary>Metres a second that the steps of each clip cover, and degrees to the right of where he faces. His own run isn't among them.</summary>
    static readonly Dictionary<string, (float Pace, float Heading)> steps = new()
    {
        [SHADOW_LEFT] = (AnimationView.RUN_PACE, 0),
        [SHADOW_RIGHT] = (AnimationView.RUN_PACE, 0),
        [WALK] = (1.7f, 0),
        [BACK] = (3.1f, 180),
        [LEFT] = (3, -90),
        [RIGHT] = (3, 90),
    };

    public static IEnumerable<string> Clips => steps.Keys;

    /// <summary>Lowest and highest playback speed.</summary>
    const float SLOWEST = 0.6f, FASTEST = 1.55f;

    /// <summary>Metres a second: below the first he stands, above the second he takes steps again.</summary>
    const float STOPPED = 0.5f, STEPPING = 0.9f;

    /// <summary>Metres a second up to which he walks, and the hysteresis.</summary>
    const float WALKING = 2.1f, WALKING_MARGIN = 0.3f;

    /// <summary>Metres a second above which the match's clip of a catch gives way to a run.</summary>
    const float RUNNING = 1.4f;

    /// <summary>Seconds: the delay before he stops, the least time in one kind of steps, and the least time before he switches between running clips.</summary>
    const float HESITATION = 0.12f, STEADY = 0.4f, SHADOWING = 0.8f;

    /// <summary>Degrees between where he faces and where he moves: below the first, he runs forwards; above the second, backwards; and the hysteresis of both.</summary>
    const float AHEAD = 60, BEHIND = 125, MARGIN = 15;

    /// <summary>Most degrees that his hips turn to where he goes, the smoothing time in seconds, and the share that his chest takes back.</summary>
    const float FARTHEST_TURN = 50, TURNING_TIME = 0.1f, CHEST_BACK = 0.6f;

    /// <summary>Degrees beyond which he is just turning round, so that his hips stay as they are.</summary>
    const float TURNING_ROUND = 100;

    float stoppingFor, steadyFor, turned, turning;

    /// <summary>The clip that his legs play; null while he stands or does something else.</summary>
    public string? Clip { get; private set; }

    /// <summary>What his legs play when he sets off while his arms still catch a pass, as the match lets him stand until they are done.</summary>
    public string? ClipWhileCatching => view.FollowsMatch && view.player.CurState() == PlayerState.State.eCatch && Speed > RUNNING ? Choose("", 0) : null;

    float Speed => view.Velocity.Length();

    (float Pace, float Heading) StepsOf(string clip) => steps.GetValueOrDefault(clip, (AnimationView.RUN_PACE, 0));

    /// <summary>The playback speed at which the clip's steps match his pace.</summary>
    public float SpeedOf(string clip) => Math.Clamp(Speed / StepsOf(clip).Pace, SLOWEST, FASTEST);

    /// <summary>Whether this clip of the match only has him stand, run or guard, without the ball.</summary>
    public static bool IsPlain(string clip) => clip is "stand" or "defense" or "defenseStand" || IsMoving(clip);

    static bool IsMoving(string clip) => clip is AnimationView.RUN or "backward" or "defenseForward" or "defenseBackward" or "defenseLeft" or "defenseRight";

    /// <param name="isShuffling">The match moves him back and forth in small steps that aren't a run.</param>
    /// <param name="shadowed">See <see cref="OffBall.ShadowedSide"/>.</param>
    public void Update(bool isShuffling, int shadowed, float deltaTime)
    {
        if (deltaTime <= 0)
            return;
        if (!view.FollowsMatch || view.player is not { m_bWithBall: false, animMgr.curPlayInfo.clipName: var playing } || !IsPlain(playing))
        {
            Clip = null;
            return;
        }
        var goes = !isShuffling && Speed > (Clip == null ? STEPPING : STOPPED);
        stoppingFor = goes ? 0 : stoppingFor + deltaTime;
        if (!goes && (Clip == null || stoppingFor > HESITATION))
        {
            Clip = null;
            return;
        }
        steadyFor = Clip == null ? SHADOWING : steadyFor + deltaTime;
        if (steadyFor < STEADY && !(Clip == WALK && IsHurrying))
            return;
        var wanted = Choose(playing, shadowed);
        if (wanted != Clip && (steadyFor >= SHADOWING || !IsRun(wanted) || !IsRun(Clip)))
            (Clip, steadyFor) = (wanted, 0);
    }

    bool IsRun(string? clip) => clip is SHADOW_LEFT or SHADOW_RIGHT || clip == view.Manner.Run;

    string Choose(string playing, int shadowed)
    {
        var aside = MathF.Abs(Course);
        // A player who sets off runs at once, and turns on the way.
        if (playing == AnimationView.RUN && (Clip == null || IsRun(Clip)) || aside < AHEAD + (Clip is BACK or LEFT or RIGHT ? -MARGIN : MARGIN))
            return !IsHurrying ? WALK : shadowed < 0 ? SHADOW_LEFT : shadowed > 0 ? SHADOW_RIGHT : view.Manner.Run;
        return aside > BEHIND + (Clip == BACK ? -MARGIN : MARGIN) ? BACK : Course > 0 ? RIGHT : LEFT;
    }

    /// <summary>Who sets off for a run doesn't begin with a walk.</summary>
    bool IsHurrying => Math.Max(Speed, (float)view.player.velocity) > WALKING + (Clip == WALK ? WALKING_MARGIN : -WALKING_MARGIN);

    /// <summary>Degrees to the right from where he faces to where he goes.</summary>
    float Course => Gaze.Aim(view.AheadAt(view.model!.root!.Rotation), view.Velocity).Right;

    /// <summary>His steps lead where he goes: his hips turn there, and his chest goes on facing as before.</summary>
    /// <param name="clip">What his legs play.</param>
    public void TurnHips(string? clip, float deltaTime)
    {
        if (view.model is not { root: { } root, chest: { } chest })
            return;
        var missing = clip == null ? 0 : MathF.IEEERemainder(Course - StepsOf(clip).Heading, 360);
        var wanted = MathF.Abs(missing) > TURNING_ROUND ? 0 : Math.Clamp(missing, -FARTHEST_TURN, FARTHEST_TURN);
        turned = Move.Damp(turned, wanted, ref turning, TURNING_TIME);
        if (!view.IsPlaced || MathF.Abs(turned) < 0.5f)
            return;
        root.Rotation = Turn.About(Vector3.UnitY, turned) * root.Rotation;
        chest.Rotation = Turn.About(Vector3.UnitY, -CHEST_BACK * turned) * chest.Rotation;
    }
}
