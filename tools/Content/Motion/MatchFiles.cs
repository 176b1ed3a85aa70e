using System.Numerics;
using System.Xml.Linq;
using Courtlark.Content.Portable;
using Courtlark.Match;
using Number = IM.Number;

namespace Courtlark.Content.Motion;

/// <summary>
/// Writes what the match knows of the clips: where root, hand and ball are, what happens when, and how clips blend. In the match, X
/// and angles grow to the right.
/// </summary>
static class MatchFiles
{
    /// <summary>Frames before the dunk in which the view lifts a short player up to the rim.</summary>
    const int DUNK_EASING = 8;

    /// <summary>Radians in a second.</summary>
    const float TURNING_SPEED = 10;

    const float PASS_SPEED = 11;

    /// <summary>Seconds.</summary>
    const double MOVEMENT_BLEND = .2, ACTION_BLEND = .1;

    /// <summary>Events that the match reacts to as a clip plays past them. It looks up all others by name.</summary>
    static readonly HashSet<string> playedEvents =
    [
        "OnStep", "OnLeaveGround", "OnGround", "OnHipGrounded", "OnKnockedRecover", "OnBallGrounded", "OnLostBall", "GrabBall",
        "SwitchHand", "OnPrepareToShoot", "OnBeginShoot", "OnSteal", "OnCatchBall",
    ];

    /// <summary>By category, the event at which the ball has to be at a given place; the match stretches the clip's path to get it there.</summary>
    static readonly Dictionary<string, string> ballMeetings = new()
    {
        ["Dunk_Near"] = "OnDunk",
        ["Dunk_Far"] = "OnDunk",
        ["FollowingDunk"] = "OnDunk",
        ["AlleyoopDunk"] = "OnDunk",
        ["FollowingLayup"] = "OnLayupShot",
        ["Rebound"] = "OnRebound",
        ["ReboundingBall"] = "OnRebound",
    };

    public static void Write(ClipSet clips, string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var (build, all) in ((Build, IReadOnlyList<Clip>)[])[(Build.Lean, clips.Lean), (Build.Heavy, clips.Heavy)])
        {
            var list = NameForMatch(all);
            using var samples = File.Create(Path.Combine(folder, $"AnimationSampleB{build.Number}.bytes"));
            AnimationSampleFile.Write(samples, [.. list.Select(clip => (clip.Name, Sample(clip.Clip)))]);
            WriteXml(Path.Combine(folder, $"AnimInfo{build.Number}.txt"), MakeAttributes(list));
        }
        WriteXml(Path.Combine(folder, "AnimationBlend.txt"), MakeBlends([.. clips.Lean.Where(clip => !clip.IsShow)]));
    }

    /// <summary>To the match, a clip that only some players show is the one in whose place it stands, under another name.</summary>
    static List<(string Name, Clip Clip)> NameForMatch(IReadOnlyList<Clip> all) =>
    [
        .. all.Where(clip => !clip.IsShow).Select(clip => (clip.Name, clip)),
        .. all.Where(clip => clip.InPlaceOf != null).Select(clip => (clip.Name, all.First(usual => usual.Name == clip.InPlaceOf))),
    ];

    /// <summary>With the same line ends on every system.</summary>
    static void WriteXml(string file, XElement root) => File.WriteAllText(file, root.ToString().ReplaceLineEndings("\n"));

    /// <summary>
    /// How long a moving player takes to blend into another clip: short for an action, longer for another movement. All other changes
    /// take the match's usual time.
    /// </summary>
    static XElement MakeBlends(IReadOnlyList<Clip> clips) => new("Data",
        from moving in clips
        where moving.IsLoop
        let hasBall = HasBall(moving)
        from next in clips
        where next != moving && HasBall(next) == hasBall
        select new XElement("Row", new XElement("from", moving.Name), new XElement("to", next.Name),
            new XElement("length", next.IsLoop ? MOVEMENT_BLEND : ACTION_BLEND)));

    static bool HasBall(Clip clip) => clip.At(0) is { IsBallHeld: true };

    static AnimData Sample(Clip clip)
    {
        // The ball's touch of the floor is a sample of its own, else the bounce would be cut off between two frames.
        var times = Enumerable.Range(0, clip.Frames + 1).Select(frame => (float)frame / Clip.FrameRate)
            .Concat(clip.Events.Where(e => e.Name == "OnBallGrounded" && e.Time < clip.Length).Select(e => e.Time)).Distinct().Order();
        return new()
        {
            wrapMode = clip.IsLoop ? AnimationManager.WrapMode.Loop : AnimationManager.WrapMode.Once,
            frameRate = Clip.FrameRate,
            sampleDatas = [.. times.Select(time => Sample(clip, time))],
            eventDatas = [.. clip.Events.Where(e => playedEvents.Contains(e.Name) && e.Time <= clip.Length).Select(e => MakeEvent(clip, e))],
        };
    }

    static SampleData Sample(Clip clip, float time)
    {
        var moment = clip.InMatch(clip.IsLoop ? Math.Min(time, clip.Length - 1e-4f) : time);
        var root = RootForMatch(clip, time);
        return new()
        {
            time = Fixed(time),
            nodes =
            [
                new() { position = new(Fixed(-root.X), Number.zero, Fixed(root.Z)), horiAngle = Fixed(HeadingOf(clip, 0) - moment.Heading) },
                new() { position = InBody(PalmForMatch(clip, moment.Pose)) },
                new() { position = InBody(BallForMatch(clip, time, moment.Ball ?? Vector3.Zero)) },
            ],
        };
    }

    /// <summary>
    /// The match moves a dunker toward the basket even if he starts with his back to it, but measures the jump along his facing.
    /// The ball's lead is given reversed from the sample before the dunk on, or the jump is stretched far past the rim.
    /// </summary>
    static Vector3 BallForMatch(Clip clip, float time, Vector3 ball) =>
        clip.Category == "AlleyoopDunk" && Math.Abs(HeadingOf(clip, 0)) > 90 && time > FindEvent(clip, "OnDunk")?.Time - .05f
            ? ball with { Z = -ball.Z } : ball;

    /// <summary>The root stays at 0 while the match itself moves the player: as he runs, is pushed, or glides to where a layup starts.</summary>
    static Vector3 RootForMatch(Clip clip, float time)
    {
        if (clip.IsLoop || clip.IsCarried)
            return Vector3.Zero;
        var start = FindEvent(clip, "MoveToStartPos")?.Time ?? 0;
        return time <= start ? Vector3.Zero : RootOf(clip, time) - RootOf(clip, start);
    }

    static Vector3 RootOf(Clip clip, float time) =>
        clip.MirrorOf is { } other ? Skeleton.Mirror(RootOf(other, time)) : clip.Root(time);

    static float HeadingOf(Clip clip, float time) => clip.MirrorOf is { } other ? -HeadingOf(other, time) : clip.Heading(time);

    /// <summary>What the match calls the right hand is the one that acts, which is the left in a mirrored clip.</summary>
    static Vector3 PalmForMatch(Clip clip, Pose pose)
    {
        var palm = Skeleton.Rest[Skeleton.Hand] + Skeleton.AlongArm * .085f;
        return clip.MirrorOf != null
            ? pose.At(Skeleton.Hand, palm)
            : pose.At(Skeleton.Hand + Skeleton.ArmStep, Skeleton.Mirror(palm));
    }

    /// <summary>The axes for hand and ball are right, back and up.</summary>
    static IM.Vector3 InBody(Vector3 place) => new(Fixed(-place.X), Fixed(-place.Z), Fixed(place.Y));

    static Number Fixed(float value) => Number.Raw((int)MathF.Round(value * 1024));

    static AnimEventData MakeEvent(Clip clip, ClipEvent e) => new()
    {
        time = Fixed(e.Time),
        funcName = e.Name,
        stringParameter = e.Name == "OnBeginShoot" ? $"{Frame(FindEvent(clip, "OnShoot")?.Time ?? e.Time) - Frame(e.Time)}" : null,
    };

    static ClipEvent? FindEvent(Clip clip, string name)
    {
        var index = clip.Events.FindIndex(e => e.Name == name);
        return index < 0 ? null : clip.Events[index];
    }

    static int Frame(float time) => (int)MathF.Round(time * Clip.FrameRate);

    /// <summary>The speeds are those of the clips, so that no foot slides.</summary>
    static XElement MakeAttributes(IReadOnlyList<(string Name, Clip Clip)> clips)
    {
        var byName = clips.ToDictionary(clip => clip.Name, clip => clip.Clip);
        return new("PlayerAttributes",
            new XElement("RunSpeed", Speed("WithoutBall", "run"), Speed("WithBall", "runWithBallR")),
            new XElement("RushSpeed", Speed("WithoutBall", "rush"), Speed("WithBall", "rushWithBallR")),
            Speed("DefenseSpeed", "defenseLeft"),
            Speed("BackToBackRunSpeed", "clutchRunR"),
            new XElement("TurningSpeed", new XAttribute("x", TURNING_SPEED)),
            new XElement("PassBallSpeed", new XAttribute("x", PASS_SPEED)),
            new XElement("AnimAttribute", clips.Where(clip => clip.Clip.Category != null).GroupBy(clip => clip.Clip.Category!)
                .Select(category => new XElement(category.Key, category.Select(clip => MakeClip(clip.Name, clip.Clip))))));

        XElement Speed(string element, string clip) => new(element, Math.Round(byName[clip].Gait?.Root(1).Magnitude() ?? 0, 3));
    }

    static XElement MakeClip(string name, Clip clip)
    {
        var element = new XElement("Clip", new XAttribute("name", name));
        if (clip.Category!.Contains("Dunk"))
            element.Add(new XAttribute("dunkOffSet", DUNK_EASING));
        element.Add(clip.Events.Where(e => e.Name is not ("OnStep" or "OnGround" or "OnBallGrounded")).Select(e => MakeKey(clip, e)));
        if (ballMeetings.TryGetValue(clip.Category, out var meeting) && FindEvent(clip, meeting) is { } met)
            element.Add(Key("Root2BallOffSet", met.Time, Param(-BallAhead(clip, met.Time))));
        return element;
    }

    static XElement MakeKey(Clip clip, ClipEvent e) => e.Name switch
    {
        "MoveToStartPos" => Key(e.Name, e.Time, Param(StartDistance(clip, e))),
        "RotateToBasket" => Key(e.Name, e.Time, new XElement("Duration", new XAttribute("x", e.Values[0]))),
        "Combo" => Key(e.Name, e.Time, new XElement("Param", new XAttribute("x", e.Values[0]), new XAttribute("y", e.Values[1]))),
        "RotateToAngle" when e.Values.Length > 1 => Key(e.Name, e.Time, Param(e.Values[0]), new XElement("WorldSpace", new XAttribute("x", e.Values[1]))),
        _ => Key(e.Name, e.Time, [.. e.Values.Select(Param)]),
    };

    static XElement Key(string id, float time, params object[] content) =>
        new("KeyEvent", new XAttribute("id", id), new XAttribute("x", Frame(time)), content);

    static XElement Param(object x) => new("Param", new XAttribute("x", x));

    /// <summary>How far the held ball is ahead of where the body stands.</summary>
    static double BallAhead(Clip clip, float time) => Math.Round(clip.At(time).Ball?.Z ?? 0, 3);

    /// <summary>Metres from the basket at which the clip's own movement has to begin, so that the ball is let go at the right distance.</summary>
    static double StartDistance(Clip clip, ClipEvent start)
    {
        const float releaseDistance = .65f;
        return Math.Round((RootOf(clip, FindEvent(clip, "OnLayupShot")!.Value.Time) - RootOf(clip, start.Time)).Z + releaseDistance, 3);
    }
}
