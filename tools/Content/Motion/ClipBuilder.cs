namespace Courtlark.Content.Motion;

/// <summary>Turns the lines of a recipe into the tracks of a clip. Every word of the language is one case in <see cref="Read"/>.</summary>
sealed class ClipBuilder
{
    static readonly string[] timeMarks = ["off", "apex", "drop", "land"];

    readonly Recipe recipe;
    readonly Build build;
    readonly Words words;
    readonly Clip clip;
    readonly Dictionary<string, float> marks = [];
    readonly FootPlan feet;
    readonly BallPlan ball;
    readonly List<Clip.Grab> grabs = [];
    readonly bool asSeen;
    float now, last, lastBend;
    bool isSprung;

    ClipBuilder(Recipe recipe, Build build, Words words, bool asSeen)
    {
        (this.recipe, this.build, this.words, this.asSeen) = (recipe, build, words, asSeen);
        clip = new(NameOf(recipe, asSeen), build, words, recipe.Loop) { IsShow = recipe.IsShow || asSeen, OwnsBall = recipe.IsShow && recipe.InPlaceOf == null && !asSeen, InPlaceOf = asSeen ? null : recipe.InPlaceOf };
        feet = new(clip, words.Leg("hang"));
        ball = new(clip);
    }

    static string NameOf(Recipe recipe, bool asSeen) => asSeen ? recipe.Name + ClipSet.Seen : recipe.Name;

    /// <param name="asSeen">Makes the drawn clip, not the match's.</param>
    public static Clip Make(Recipe recipe, Build build, Words words, bool asSeen = false)
    {
        if (recipe.MirrorOf is { } other)
            return Mirror(recipe, asSeen, Make(other, build, words, asSeen), words);
        var builder = new ClipBuilder(recipe, build, words, asSeen);
        builder.ReadLines();
        builder.Finish();
        return builder.clip;
    }

    static Clip Mirror(Recipe recipe, bool asSeen, Clip other, Words words)
    {
        var clip = new Clip(NameOf(recipe, asSeen), other.Build, words, other.IsLoop)
        {
            MirrorOf = other,
            Length = other.Length,
            Category = other.Category,
            Gait = other.Gait,
            IsCarried = other.IsCarried,
            BallUntil = other.BallUntil,
            View = -other.View,
            IsShow = other.IsShow,
            InPlaceOf = asSeen ? null : recipe.InPlaceOf,
        };
        clip.Events.AddRange(other.Events);
        clip.Jumps.AddRange(other.Jumps);
        return clip;
    }

    void ReadLines()
    {
        // Settings first: the gait gives a loop its length.
        foreach (var line in recipe.Lines(asSeen).Where(line => !IsTime(line.Words[0])))
            line.Explain(ReadWords, recipe.Replace);
        if (clip.IsLoop && clip.Gait != null && clip.Length == 0)
            clip.Length = clip.Gait.Period;
        foreach (var line in recipe.Lines(asSeen).Where(line => IsTime(line.Words[0])))
            line.Explain(ReadKey, recipe.Replace);
    }

    static bool IsTime(string word) => WordReader.IsNumber(word) || timeMarks.Contains(word.Split('$', '+', '-')[0]);

    /// <summary>.42   apex-.05   land+.2   +.15 (after the line before)</summary>
    float ReadTime(string word)
    {
        if (word[0] == '+')
            return now + WordReader.Parse(word);
        if (WordReader.IsNumber(word))
            return WordReader.Parse(word);
        var sign = word.IndexOfAny(['+', '-']);
        if (!marks.TryGetValue(sign < 0 ? word : word[..sign], out var mark))
            throw new FormatException("there is no jump before this line");
        return sign < 0 ? mark : mark + WordReader.Parse(word[sign..]);
    }

    /// <summary>What a line says happens on a whole frame, so that the match can count on it.</summary>
    void ReadKey(WordReader line)
    {
        now = MathF.Round(ReadTime(line.Next()) * Clip.FrameRate) / Clip.FrameRate;
        last = Math.Max(last, now);
        ReadWords(line);
    }

    void ReadWords(WordReader line)
    {
        while (!line.IsDone)
            Read(line.Next(), line);
    }

    void Read(string word, WordReader line)
    {
        switch (word)
        {
            case ['!', ..]:
                AddEvent(word[1..]);
                break;

            // The whole clip.
            case "keys":
                var category = line.Next();
                clip.Category = clip.IsShow ? null : category;
                break;
            case "length":
                clip.Length = line.Number();
                break;
            case "view":
                clip.View = line.Number();
                break;
            case "breathe":
                clip.Breath = line.Number();
                break;
            case "run":
                clip.Gait = new(line.Metres(), 0, Stride.Run, build, line.Number(1));
                break;
            case "backpedal":
                clip.Gait = new(line.Metres(), 180, Stride.Slide, build, line.Number(1));
                break;
            case "slide":
                clip.Gait = new(line.Metres(), line.Number(), Stride.Slide, build, line.Number(1));
                break;
            case "carried":
                clip.IsCarried = true;
                if (line.IsNumberNext)
                    Push(line.Metres(), line.Number());
                break;
            case "sprung":
                isSprung = true;
                break;
            case "enter":
                clip["go"].Set(0, 0, line.Metres());
                break;

            // The body.
            case "squat":
                clip[word].Set(now, line.Metres());
                lastBend = now;
                break;
            case "shift" or "ahead":
                clip[word].Set(now, line.Metres());
                break;
            case "lean" or "bend" or "twist" or "turn" or "side" or "hip" or "tip" or "look" or "up" or "tilt" or "face":
                clip[word].Set(now, line.Number());
                break;
            case "go":
                clip[word].Set(now, line.Metres());
                if (line.IsNumberNext)
                    clip["across"].Set(now, line.Metres());
                break;
            case "jump":
                ReadJump(line);
                break;

            // Hands and feet.
            case "arms":
                var arms = words.Arm(line.Next());
                clip.LeftArm.Set(now, arms);
                clip.RightArm.Set(now, arms);
                break;
            case "armL":
                clip.LeftArm.Set(now, words.Arm(line.Next()));
                break;
            case "armR":
                clip.RightArm.Set(now, words.Arm(line.Next()));
                break;
            case "grabL" or "grabR" or "propL" or "propR":
                var until = now + line.Number();
                grabs.Add(new(word[^1] == 'L', word.StartsWith("grab"), now, isSprung ? clip.Jumps[^1].Drop : until, line.Place()));
                break;
            case "feet":
                ReadStep(true, line, 14);
                ReadStep(false, line, -14);
                break;
            case "footL":
                ReadStep(true, line, 10);
                break;
            case "footR":
                ReadStep(false, line, -10);
                break;
            case "legs":
                var legs = words.Leg(line.Next());
                clip.LeftFoot.Hang(now, legs);
                clip.RightFoot.Hang(now, legs);
                break;
            case "legL":
                clip.LeftFoot.Hang(now, words.Leg(line.Next()));
                break;
            case "legR":
                clip.RightFoot.Hang(now, words.Leg(line.Next()));
                break;

            // The ball.
            case "ball":
                ball.Hold(now, words.Ball(line.Next()));
                break;
            case "dribble":
                ball.DribbleAt(words.Ball("dribble-" + line.Next()), (int)line.Number(1));
                break;
            case "bounce":
                ball.Bounce(now, line.Number(), BallFlight.Way.OffTheFloor);
                break;
            case "toss":
                ball.Bounce(now, line.Number(), BallFlight.Way.Thrown);
                break;
            case "throw":
                ball.ThrowAt(now, line.Number(), line.Place(), BallFlight.Way.Thrown);
                break;
            case "bouncepass":
                ball.ThrowAt(now, line.Number(), line.Place(), BallFlight.Way.OffTheFloor);
                break;
            case "receive":
                ball.Receive(now, line.Number(), line.Place(), BallFlight.Way.Thrown);
                break;
            case "rollaway":
                ball.ThrowAt(now, line.Number(), new(line.Metres(), BallFlight.Radius, line.Metres()), BallFlight.Way.Rolling);
                break;
            case "roll":
                ball.Receive(now, line.Number(), new(line.Metres(), BallFlight.Radius, line.Metres()), BallFlight.Way.Rolling);
                break;
            default:
                throw new FormatException($"{word} is no word of the recipes");
        }
    }

    /// <summary>Moves the body ahead at a constant speed, then stops it.</summary>
    void Push(float speed, float seconds)
    {
        clip["go"].Set(0, 0, speed);
        clip["go"].Set(seconds, speed * seconds, speed);
        clip["go"].Set(seconds + .001f, speed * seconds, 0);
    }

    /// <summary>!OnShoot   !blockable(12)   !RotateToAngle(180/1)</summary>
    void AddEvent(string text)
    {
        var bracket = text.IndexOf('(');
        clip.Events.Add(bracket < 0 ? new(now, text, []) : new(now, text[..bracket], text[(bracket + 1)..^1].Split('/')));
    }

    void ReadStep(bool left, WordReader line, float yaw) =>
        feet.AddStep(left, now, new(line.Metres() * build.Width, 0, line.Metres()), line.Number(yaw));

    /// <summary>jump HEIGHT WAY [SIDEWAYS] [left|right|both] [hang SECONDS]: sets the marks off, apex, drop and land.</summary>
    void ReadJump(WordReader line)
    {
        float height = line.Metres(), ahead = line.Metres(), across = line.Metres(0), hang = 0;
        bool left = line.Skip("left"), right = !left && line.Skip("right");
        line.Skip("both");
        if (line.Skip("hang"))
            hang = line.Number();

        var bend = lastBend < now - .05f ? lastBend : now - .25f;
        var jump = new Jump(bend, now, hang > 0 ? height : height * build.Jump, hang, build.Sink, isSprung);
        if (clip.Jumps.Exists(other => jump.Off < other.Land && other.Off < jump.Land))
            throw new FormatException("this jump overlaps another; a clip like OTHER changes OTHER's jump only by a $value in it");
        clip.Jumps.Add(jump);
        (marks["off"], marks["apex"], marks["drop"], marks["land"]) = (now, jump.Apex, jump.Drop, jump.Land);
        last = Math.Max(last, jump.Land);
        Drift("go", jump, ahead);
        if (across != 0)
            Drift("across", jump, across);
        feet.AddJump(jump, leftPushes: !right, rightPushes: !left);
        if (right)
            clip.LeftFoot.Hang(now + .05f, words.Leg("drive"));
        if (left)
            clip.RightFoot.Hang(now + .05f, words.Leg("drive"));
        clip["squat"].Set(jump.Land, .05f);
        lastBend = jump.Land;
        clip.Events.Add(new(now, "OnLeaveGround", []));
        clip.Events.Add(new(jump.Land, "OnGround", []));
    }

    void Drift(string direction, Jump jump, float way)
    {
        const float push = .2f;
        var go = clip[direction];
        if (go.IsEmpty)
            go.Set(Math.Max(0, jump.Off - push), 0);
        var start = go.At(jump.Off);
        var speed = way / ((jump.Hangs ? jump.Apex : jump.Land) - jump.Off);
        go.Set(jump.Off, start, speed);
        if (jump.Hangs)
        {
            go.Set(jump.Apex, start + way, speed * .15f);
            go.Set(jump.Apex + .2f, start + way + speed * .02f, 0);
            go.Set(jump.Land, start + way + speed * .02f);
        }
        else
        {
            go.Set(jump.Land, start + way, speed * .8f);
            go.Set(jump.Land + .28f, start + way + speed * .11f);
        }
    }

    void Finish()
    {
        if (clip.Length == 0)
            clip.Length = last;
        clip.Length = MathF.Round(clip.Length * Clip.FrameRate) / Clip.FrameRate;
        clip.CloseLoop();
        if (clip.Gait != null)
        {
            clip.Events.Add(new(0, "OnStep", []));
            clip.Events.Add(new(clip.Gait.Period / 2, "OnStep", []));
        }
        else
        {
            feet.Draw();
        }
        ball.Draw();
        clip.Grabs.AddRange(grabs.Select(grab => grab with { Place = clip.ToWorld(grab.Place, grab.From) }));
        clip.Events.Sort((a, b) => a.Time.CompareTo(b.Time));
    }

}
