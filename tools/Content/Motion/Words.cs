using System.Globalization;
using System.Numerics;
using Courtlark.Content.Portable;

namespace Courtlark.Content.Motion;

/// <summary>
/// A place for a free hand, measured from the shoulder: outwards, up, ahead. Angles in degrees, fist in radians; at Point 1 the
/// index finger stays straight.
/// </summary>
readonly record struct ArmSpot(Vector3 Hand, float Elbow, float Roll, float Wrist, float Fist, float Point);

/// <summary>How a hand lies on the ball: its side of the ball, where the fingers point, how far the elbow is turned out.</summary>
readonly record struct Hold(Vector3 Side, Vector3 Fingers, float Elbow);

/// <summary>A place for a held ball. From the middle between the shoulders, or over the floor beside the body.</summary>
sealed record BallSpot(Vector3 Place, bool OverFloor, Hold? Left, Hold? Right);

/// <summary>A place for a foot that is off the ground, measured from the hip: outwards, up, ahead.</summary>
sealed record LegSpot(Vector3 Foot, float Toe);

/// <summary>The vocabulary of the recipes: names for the places that hands, feet and ball take.</summary>
sealed class Words
{
    readonly Dictionary<string, ArmSpot> arms = [];
    readonly Dictionary<string, BallSpot> balls = [];
    readonly Dictionary<string, LegSpot> legs = [];

    public ArmSpot Arm(string name) => Find(arms, name, "arm");
    public BallSpot Ball(string name) => Find(balls, name, "ball");
    public LegSpot Leg(string name) => Find(legs, name, "leg");

    public static Words Read(string file)
    {
        var words = new Words();
        foreach (var line in RecipeLine.Read(file))
            line.Explain(words.Add);
        return words;
    }

    void Add(WordReader line)
    {
        var (kind, name) = (line.Next(), line.Next());
        switch (kind)
        {
            case "arm":
                arms.Add(name, ReadArm(line));
                break;
            case "ball":
                balls.Add(name, ReadBall(line));
                break;
            case "leg":
                legs.Add(name, new(line.Place(), line.IsDone ? 0 : line.Named("toe")));
                break;
            default:
                throw new FormatException($"a word is an arm, a ball or a leg, not {kind}");
        }
    }

    static ArmSpot ReadArm(WordReader line)
    {
        var spot = new ArmSpot(line.Place(), 0, 0, 0, .3f, 0);
        while (!line.IsDone)
            spot = line.Next() switch
            {
                "elbow" => spot with { Elbow = line.Number() },
                "roll" => spot with { Roll = line.Number() },
                "wrist" => spot with { Wrist = line.Number() },
                "fist" => spot with { Fist = line.Number() },
                "point" => spot with { Point = 1 },
                var other => throw new FormatException($"an arm has no {other}"),
            };
        return spot;
    }

    static BallSpot ReadBall(WordReader line)
    {
        var spot = new BallSpot(line.Place(), false, null, null);
        while (!line.IsDone)
            spot = line.Next() switch
            {
                "floor" => spot with { OverFloor = true },
                "left" => spot with { Left = ReadHold(line) },
                "right" => spot with { Right = ReadHold(line) },
                var other => throw new FormatException($"a ball has no {other}"),
            };
        return spot;
    }

    static Hold ReadHold(WordReader line) => new(Vectors.Normalize(line.Place()), Vectors.Normalize(line.Place()), line.Number());

    static T Find<T>(Dictionary<string, T> words, string name, string kind) =>
        words.TryGetValue(name, out var word) ? word : throw new FormatException($"no {kind} is called {name}");
}

/// <summary>Goes through the words of a line. Lengths are written in centimetres.</summary>
sealed class WordReader(IReadOnlyList<string> words)
{
    int next;

    public bool IsDone => next >= words.Count;
    public bool IsNumberNext => !IsDone && IsNumber(words[next]);

    public string Next() => IsDone ? throw new FormatException("the line ends too early") : words[next++];
    public float Number() => Parse(Next());
    public float Number(float missing) => IsNumberNext ? Number() : missing;
    public float Metres() => Number() / 100;
    public float Metres(float missing) => IsNumberNext ? Metres() : missing;
    public Vector3 Place() => new(Metres(), Metres(), Metres());

    public bool Skip(string word)
    {
        if (IsDone || words[next] != word)
            return false;
        next++;
        return true;
    }

    public float Named(string word) => Skip(word) ? Number() : throw new FormatException($"{word} is missing");

    public static bool IsNumber(string word) => float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out _);

    public static float Parse(string word) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
            ? value
            : throw new FormatException($"{word} should be a number");
}
