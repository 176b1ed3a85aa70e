using System.Numerics;
using Courtlark.Content.Portable;

namespace Courtlark.Content.Motion;

/// <summary>Something that happens at a moment of a clip, with what the match wants to know about it.</summary>
readonly record struct ClipEvent(float Time, string Name, string[] Values);

/// <summary>One moment of a clip.</summary>
/// <param name="Pose">The bones, in the body's own space.</param>
/// <param name="Root">Where the body stands, measured from where the clip began.</param>
/// <param name="Heading">Where it faces, in degrees to the left.</param>
/// <param name="Ball">The ball in the body's own space; null without one.</param>
sealed record Moment(Pose Pose, Vector3 Root, float Heading, Vector3? Ball, bool IsBallHeld)
{
    public Vector3 ToWorld(Vector3 place) => Root + Vectors.Transform(place, Clip.Facing(Heading));

    public Moment Mirrored()
    {
        var pose = new Pose
        {
            Pelvis = Skeleton.Mirror(Pose.Pelvis),
            PelvisTurn = Turn(Pose.PelvisTurn),
            SpineTurn = Turn(Pose.SpineTurn),
            ChestTurn = Turn(Pose.ChestTurn),
            Gaze = Turn(Pose.Gaze),
            LeftHand = Hand(Pose.RightHand),
            RightHand = Hand(Pose.LeftHand),
            LeftFoot = Foot(Pose.RightFoot),
            RightFoot = Foot(Pose.LeftFoot),
        };
        return new(pose.Solve(), Skeleton.Mirror(Root), -Heading, Ball is { } ball ? Skeleton.Mirror(ball) : null, IsBallHeld);

        static Vector3 Turn(Vector3 degrees) => new(degrees.X, -degrees.Y, -degrees.Z);
        static FootGoal Foot(FootGoal foot) => foot with { Place = Skeleton.Mirror(foot.Place), Yaw = -foot.Yaw };
        static HandGoal Hand(HandGoal hand) =>
            hand with { Wrist = Skeleton.Mirror(hand.Wrist), Fingers = Skeleton.Mirror(hand.Fingers), Palm = Skeleton.Mirror(hand.Palm) };
    }
}

/// <summary>A playable clip. <see cref="At"/> gives body, path and ball of one moment from the same source, so that they can't disagree.</summary>
sealed class Clip(string name, Build build, Words words, bool loop)
{
    public const int FrameRate = 30;

    /// <summary>Seconds by which hips and head are ahead of the rest of the body, and the arms behind it.</summary>
    const float HIPS_LEAD = .035f, HEAD_LEAD = .05f, ARMS_LAG = .025f;

    readonly Dictionary<string, Curve> curves = [];

    public string Name { get; } = name;
    public Build Build { get; } = build;
    public bool IsLoop { get; } = loop;

    /// <summary>Only drawn; the match doesn't know this clip.</summary>
    public bool IsShow;

    /// <summary>Nobody else moves the ball: thrown, it flies, and stays where it gets to.</summary>
    public bool OwnsBall;

    /// <summary>The name of the match's clip that some players show with this one.</summary>
    public string? InPlaceOf;

    /// <summary>The match itself moves the player during this clip.</summary>
    public bool IsCarried;

    /// <summary>Seconds, a whole number of frames.</summary>
    public float Length;

    /// <summary>The clip that this one shows in a mirror.</summary>
    public Clip? MirrorOf;

    /// <summary>The group under which the match looks up the clip's moments.</summary>
    public string? Category;

    /// <summary>Degrees by which the body is turned in pictures of the clip, to show it best.</summary>
    public float View = 58;

    /// <summary>How far the chest rises and falls, in degrees.</summary>
    public float Breath;

    public Gait? Gait;
    public readonly ArmTrack LeftArm = new(), RightArm = new();
    public readonly FootTrack LeftFoot = new(true), RightFoot = new(false);
    public readonly Grip Grip = new();
    public readonly List<BallFlight> Flights = [];
    public readonly List<Jump> Jumps = [];
    public readonly List<Grab> Grabs = [];
    public readonly List<ClipEvent> Events = [];

    /// <summary>Seconds between which the hands hold the ball, except during flights.</summary>
    public float BallFrom = float.MaxValue, BallUntil = float.MaxValue;

    /// <summary>A hand on something that stands still: closed around the rim, or flat on the floor.</summary>
    public readonly record struct Grab(bool Left, bool Closed, float From, float To, Vector3 Place);

    public int Frames => (int)MathF.Round(Length * FrameRate);

    /// <summary>Curves of single values: the words of the recipes that move the body.</summary>
    public Curve this[string value]
    {
        get
        {
            if (!curves.TryGetValue(value, out var curve))
                curves.Add(value, curve = new() { Loop = IsLoop ? Length : 0 });
            return curve;
        }
    }

    public void CloseLoop()
    {
        var loop = IsLoop ? Length : 0;
        foreach (var curve in curves.Values)
            curve.Loop = loop;
        LeftArm.Loop = RightArm.Loop = Grip.Loop = loop;
    }

    public static Rotation Facing(float degrees) => Rotation.Around(Vector3.UnitY, degrees * MathF.PI / 180);

    public Vector3 Root(float time) =>
        Gait != null && !curves.ContainsKey("go") ? Gait.Root(time) : new(Value("across", time), 0, Value("go", time));

    public float Heading(float time) => Value("face", time);
    public Vector3 ToWorld(Vector3 place, float time) => Root(time) + Vectors.Transform(place, Facing(Heading(time)));
    public Vector3 ToBody(Vector3 place, float time) => Vectors.Transform(place - Root(time), Facing(-Heading(time)));

    public Moment At(float time)
    {
        if (MirrorOf != null)
            return MirrorOf.At(time).Mirrored();

        var wrapped = IsLoop ? Curve.Wrap(time, Length) : time;
        var pose = Torso(wrapped);
        pose.LeftFoot = Foot(true, time, wrapped, pose);
        pose.RightFoot = Foot(false, time, wrapped, pose);
        var (ball, isHeld, grip) = Ball(wrapped, pose);
        pose.LeftHand = Hand(true, time, wrapped, pose, grip);
        pose.RightHand = Hand(false, time, wrapped, pose, grip);
        return new(pose.Solve(), Root(time), Heading(wrapped), ball, isHeld);
    }

    /// <summary>The moment as shown in a match: once let go, the clip's ball stays where it is, because the match moves the ball from there on.</summary>
    public Moment InMatch(float time)
    {
        if (MirrorOf != null)
            return MirrorOf.InMatch(time).Mirrored();
        if (time <= BallUntil)
            return At(time);
        return At(time) with { Ball = OwnsBall ? ToBody(Flights[^1].At(Math.Min(time, Flights[^1].To)), time) : At(BallUntil).Ball };
    }

    /// <summary>Hips, spine and head; arms and legs follow from them.</summary>
    public Pose Torso(float time)
    {
        float early = time + HIPS_LEAD, lean = Soft("lean", time), bend = Soft("bend", time - .01f) * .5f;
        float twist = Soft("twist", time), side = Soft("side", time) * .5f, swing = SwingOnRim(time);
        var breath = Breath * Scalar.Sin(2 * MathF.PI * time / (IsLoop ? Length : 2.6f));
        var pose = new Pose
        {
            Pelvis = new(Soft("shift", early), Height(time),
                Soft("ahead", early) - .003f * Soft("lean", early) - .10f * Math.Max(0, Value("squat", time)) + swing),
            PelvisTurn = new(Soft("lean", early) * .5f + Soft("tip", time) - swing * 70, Soft("turn", early), Soft("hip", early)),
            SpineTurn = new(lean * .25f + bend - breath, twist * .4f, side),
            ChestTurn = new(lean * .25f + bend - breath * 1.4f, twist * .6f, side),
            Gaze = new(-Soft("up", time + HEAD_LEAD), Soft("look", time + HEAD_LEAD), Soft("tilt", time + HEAD_LEAD)),
        };
        Gait?.Move(pose, time / Gait.Period, HIPS_LEAD / Gait.Period);
        return pose.SolveTorso();
    }

    /// <summary>Where the hands hold the ball; they can't press it into the floor.</summary>
    public Vector3 GripAt(float time, Pose torso)
    {
        var place = torso.At(Skeleton.Chest, Grip.Origin) + torso.FromChest(Grip.At(time));
        return place with { Y = Math.Max(place.Y, BallFlight.Radius) };
    }

    float Value(string name, float time) => curves.TryGetValue(name, out var curve) ? curve.At(time) : 0;

    /// <summary>The value, slightly smoothed over time.</summary>
    float Soft(string name, float time) => curves.TryGetValue(name, out var curve)
        ? .25f * curve.At(time - .02f) + .5f * curve.At(time) + .25f * curve.At(time + .02f)
        : 0;

    float KeyedHeight(float time) => Skeleton.Rest[Skeleton.Pelvis].Y - Value("squat", time);

    float Height(float time) => Jumps.FindLast(jump => time > jump.Bend) is { } jump ? jump.At(time, KeyedHeight) : KeyedHeight(time);

    /// <summary>Metres by which the hips swing ahead while the body hangs on the rim.</summary>
    float SwingOnRim(float time)
    {
        foreach (var jump in Jumps)
        {
            var since = time - jump.Apex + .05f;
            if (!jump.Hangs || since <= 0)
                continue;
            var left = time > jump.Drop ? Math.Max(0, 1 - (time - jump.Drop) / .25f) : 1;
            return .26f * Scalar.Sin(since * 4.6f) * Scalar.Exp(-since * .9f) * left * left;
        }
        return 0;
    }

    FootGoal Foot(bool left, float time, float wrapped, Pose pose)
    {
        if (Gait != null)
            return Gait.Foot(left, time / Gait.Period);
        var foot = (left ? LeftFoot : RightFoot).At(wrapped, HipsInWorld(pose, wrapped));
        return foot with { Place = ToBody(foot.Place, wrapped), Yaw = foot.Yaw - Heading(wrapped) };
    }

    public Vector3 HipsInWorld(Pose pose, float time) => ToWorld(pose.Pelvis, time);

    /// <returns>The ball, whether a hand has it, and where the hands would hold it.</returns>
    (Vector3? Ball, bool IsHeld, Vector3 Grip) Ball(float time, Pose pose)
    {
        if (Grip.IsEmpty)
            return default;
        var grip = GripAt(time, pose);
        foreach (var flight in Flights)
        {
            var now = IsLoop && time < flight.From ? time + Length : time;
            if (now >= flight.From - 1e-4f && now < flight.To - 1e-4f)
                return (IsLoop ? flight.At(now) : ToBody(flight.At(now), time), false, grip);
        }
        var isHeld = time >= BallFrom - 1e-4f && time < BallUntil - 1e-4f;
        return (isHeld ? grip : null, isHeld, grip);
    }

    HandGoal Hand(bool left, float time, float wrapped, Pose pose, Vector3 ball)
    {
        var arm = left ? LeftArm : RightArm;
        var late = wrapped - ARMS_LAG * Build.Lag;
        var spot = !arm.IsEmpty ? arm.At(late)
            : Gait?.Arms is var (back, front) ? ArmTrack.Between(words.Arm(back), words.Arm(front), Gait.Arm(left, time / Gait.Period))
            : words.Arm("easy");
        var hand = spot.Hand + new Vector3(.18f * (Build.Width - 1), 0, 0);
        var goal = new HandGoal(pose.Shoulder(left) + pose.FromChest(left ? hand : Skeleton.Mirror(hand)), spot.Elbow, spot.Roll, spot.Wrist, spot.Fist) { Point = spot.Point };
        var weight = Grip.Weight(left, wrapped);
        if (weight > .001f)
            LayOnBall(ref goal, Grip.Hold(left, wrapped), ball, weight, pose);
        foreach (var grab in Grabs)
            if (grab.Left == left)
                HoldOn(ref goal, grab, wrapped, pose);
        return goal;
    }

    static void LayOnBall(ref HandGoal goal, Hold hold, Vector3 ball, float weight, Pose pose)
    {
        const float halfHand = .020f, wristToPalm = .085f;
        var side = Vectors.Normalize(pose.FromChest(hold.Side));
        var fingers = pose.FromChest(hold.Fingers);
        fingers = Vectors.Normalize(fingers - side * Vectors.Dot(fingers, side));
        goal.Wrist = Vectors.Lerp(goal.Wrist, ball + side * (BallFlight.Radius + halfHand) - fingers * wristToPalm, weight);
        goal.Elbow = Scalar.Lerp(goal.Elbow, hold.Elbow, weight);
        goal.Curl = Scalar.Lerp(goal.Curl, .14f, weight);
        goal.Point *= 1 - weight;
        goal.Fingers = Vectors.Normalize(fingers - side * .12f);
        goal.Palm = -side;
        goal.OnBall = weight;
    }

    void HoldOn(ref HandGoal goal, Grab grab, float time, Pose pose)
    {
        var weight = Ease.Smooth((time - grab.From) / .10f) * Ease.Smooth((grab.To + .16f - time) / .16f);
        if (weight <= 0)
            return;
        goal.Wrist = Vectors.Lerp(goal.Wrist, ToBody(grab.Place, time), weight);
        goal.Curl = Scalar.Lerp(goal.Curl, grab.Closed ? 1 : .1f, weight);
        goal.Point *= 1 - weight;
        goal.Roll = Scalar.Lerp(goal.Roll, 60, weight);
        if (grab.Closed)
            return;
        var away = goal.Wrist - pose.Shoulder(grab.Left);
        goal.Fingers = Vectors.Normalize(away with { Y = 0 });
        goal.Palm = -Vector3.UnitY;
        goal.OnBall = weight;
    }
}
