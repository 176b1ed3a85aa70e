namespace Courtlark.Client;

/// <summary>
/// Moves a player's body on its own between two plays, while he only waits in the match. Once the match has assigned the places for the
/// next play, the body goes to its own and follows the match again.
/// </summary>
public sealed class Errand
{
    /// <summary>Metres a second.</summary>
    public const float TRUDGE = 1, STROLL = 1.5f, JOG = 3.9f, HURRY = 6;

    /// <summary>Acceleration in metres per second squared.</summary>
    const float PUSH_OFF = 9;

    /// <summary>Metres a second below which he stands, walks and jogs.</summary>
    const float STANDING = 0.3f, WALKING = 2.4f, JOGGING = 4.4f;

    /// <summary>Seconds for the way to his place in the next play, and turning speed in degrees a second.</summary>
    const float TIME_HOME = 2.2f, TURNING = 540;

    /// <summary>Seconds skipped at the start of a pose after a cut, so that it shows at once.</summary>
    const float INTO_POSE = 0.35f;

    /// <summary>Metres and degrees from his goal within which he has arrived.</summary>
    const float THERE = 0.03f, ALIGNED = 3;

    readonly PlayerView view;
    Func<Vector3> target;
    float pace, speed;
    Vector3 facing;
    bool isGoingHome, isCut;

    /// <summary>Arm in arm: the clip of the player in the middle; those beside him have an L or R appended.</summary>
    public const string HUDDLE = "huddle";

    /// <summary>Ways of walking; each player has one of them.</summary>
    static readonly string[] walks = ["stroll", "saunter", "trudge"];

    /// <summary>Arm gestures that every other player makes on his way to the next play.</summary>
    static readonly string[] talks = ["comeOn", "wipeBrow", "wasMine", "neverMind"];

    /// <summary>Ways of walking for a proud player.</summary>
    public static readonly string[] ProudWalks = ["strut", "prance"];

    public static string[] Clips =>
        [.. walks, .. talks, .. ProudWalks, AnimationView.JOG, OpeningExchange.GIVE, OpeningExchange.RETURN, JumpBall.CLIP, "slapR", "slapL", "lowR", "lowL", "pointR", "pointL", "cheerR", "cheerL", "clap", HUDDLE, HUDDLE + "L", HUDDLE + "R",
            .. QuickJoy.Clips, .. QuickJoy.OnSpot, .. Company.DISMAYS];

    /// <summary>The clip he walks in: his own, unless the moment calls for another.</summary>
    public string Walk { private get; set; }

    /// <summary>The clip he plays where he stands, arms included.</summary>
    public string? Pose { get; set; }

    /// <summary>The clip he plays on the spot before he sets off, and the seconds left of it.</summary>
    (string Clip, float Left) first = ("", 0);

    bool IsBusy => first.Left > 0;

    /// <summary>He is part of a posed scene, and steps aside for nobody.</summary>
    public bool IsPosed { get; set; }

    /// <summary>He looks into the camera as long as it is near.</summary>
    public bool IsSeenNear { get; set; }

    /// <summary>He dribbles the ball on his way.</summary>
    public bool HasBall { get; set; }

    /// <summary>Which palm slaps another player's, where they meet, and how far it has moved there, 0 to 1.</summary>
    public (bool IsLeft, Vector3 Place, float Share)? Slap { get; set; }

    public Vector3 Place { get; private set; }

    /// <summary>Where he will stand.</summary>
    public Vector3 Goal => target();

    public Quaternion Rotation { get; private set; }
    bool IsThere => Vector3.Distance(Place, target()) < THERE;

    public Errand(PlayerView view)
    {
        this.view = view;
        var body = view.gameObject!;
        (Place, Rotation, facing) = (body.Position with { Y = 0 }, body.Rotation, body.Forward);
        Walk = walks[view.player.index % walks.Length];
        target = () => Place;
    }

    /// <summary>Metres to his place in the match.</summary>
    public float WayHome => Vector3.Distance(Place, PlaceInMatch);

    Vector3 PlaceInMatch => IM.Utils.Convert(view.player.position) with { Y = 0 };

    public void Go(Vector3 to, float atPace) => Go(() => to, atPace);

    public void Go(Func<Vector3> to, float atPace) => (target, pace) = (to, atPace);

    /// <summary>Where he looks once he stands.</summary>
    public void Face(Vector3 way) => facing = way with { Y = 0 };

    /// <summary>For a cut: puts him there at once, already on his way.</summary>
    public void Put(Vector3 place, Vector3 way, float atPace)
    {
        (Place, speed) = (place with { Y = 0 }, atPace);
        Face(way);
        Rotation = Turn.Look(facing);
        isCut = true;
        view.ForgetPlace();
    }

    /// <summary>Plays a clip on the spot; he sets off after it, wherever he is sent meanwhile.</summary>
    /// <param name="way">The direction he faces.</param>
    public void Begin(string clip, float seconds, Vector3 way)
    {
        first = (clip, seconds);
        Face(way);
        view.animView?.Gesture(null);
    }

    /// <returns>Whether he still has somewhere to go.</returns>
    public bool Update(float deltaTime)
    {
        switch (view.player.match.m_stateMachine.m_curState?.m_eState)
        {
            case MatchState.State.eGoal or MatchState.State.eOver or MatchState.State.eOverTime:
                break;
            case MatchState.State.eBegin:
                GoHome();
                if (IsThere && Turn.Angle(Vector3.Transform(Vector3.UnitZ, Rotation), facing) < ALIGNED)
                    return false;
                break;
            default:
                return false;
        }
        GoOn(deltaTime);
        ShowSteps();
        return true;
    }

    void GoHome()
    {
        Face(IM.Utils.Convert(view.player.forward));
        if (isGoingHome)
            return;
        (isGoingHome, IsPosed, Slap, first.Left) = (true, false, null, 0);
        HasBall = view.player.m_bWithBall;
        Pose = HasBall ? "standWithBallLR" : null;
        var turn = view.player.index + view.player.match.m_homeScore + view.player.match.m_awayScore;
        view.animView?.Gesture(HasBall || turn % 2 == 1 ? null : talks[turn / 2 % talks.Length]);
        Go(() => PlaceInMatch, Math.Max(STROLL, WayHome / TIME_HOME));
    }

    void GoOn(float deltaTime)
    {
        var way = target() - Place;
        way.Y = 0;
        var left = way.Length();
        first.Left -= deltaTime;
        speed = Move.Towards(speed, IsBusy ? 0 : Math.Min(pace, MathF.Sqrt(PUSH_OFF * left)), PUSH_OFF * deltaTime);
        if (left < THERE)
            speed = 0;
        Place = Move.Towards(Place, Place + way, speed * deltaTime);
        Rotation = Turn.Towards(Rotation, Turn.Look(speed > STANDING ? way : facing), TURNING * deltaTime);
    }

    void ShowSteps()
    {
        if (view.animView is not { animation: { } clips } animation)
            return;
        var (clip, clipPace) = HasBall ? ("runWithBallR", 3.6f) : speed < WALKING ? (Walk, STROLL) : speed < JOGGING ? (AnimationView.JOG, AnimationView.JOG_PACE) : (view.Manner.Run, AnimationView.RUN_PACE);
        if (speed < STANDING)
            (clip, clipPace) = (IsBusy ? first.Clip : Pose ?? view.Pause, 0);
        if (speed < STANDING && Pose != null && !IsBusy)
            animation.Gesture(null);
        if (isCut)
        {
            clips.Play(clip);
            Begin(Pose != null && clipPace == 0 ? INTO_POSE : null);
            // This frame's pose is from before the cut.
            clips.Sample();
        }
        else if (!clips.IsPlaying(clip))
        {
            animation.Play(clip);
            if (clipPace > 0)
                Begin();
        }
        isCut = false;
        clips.State(clip)?.Speed = clipPace > 0 ? speed / clipPace : 1;

        void Begin(float? at = null)
        {
            if (clips.State(clip) is { } state)
                state.Time = at ?? view.Rhythm * state.Clip.Length;
        }
    }
}
