using System.Drawing;
using System.Numerics;
using Courtlark.Client;
using Courtlark.Engine;
using Courtlark.Match;

namespace Courtlark.Play;

/// <summary>
/// Measures how clearly ball, players, marks and lines stand out from what is around them, over pictures of running play. A difference
/// of 2 can just be seen, one of 100 is that of black and white.
/// </summary>
sealed class Contrast
{
    /// <summary>Metres: radii of the ball, a head and a chest, and how far beside a body its surroundings are looked at.</summary>
    const float BALL = 0.12f, HEAD = 0.12f, CHEST = 0.14f, BESIDE = 0.75f;

    /// <summary>Metres around the own player between which his ring lies, and where there is only ground.</summary>
    const float RING_FROM = 0.3f, RING_TO = 0.8f, GROUND = 1.1f;

    const int AROUND = 16;

    /// <summary>Metres beside a line where there is none.</summary>
    const float OFF_LINE = 0.3f;

    /// <summary>What eyes make of red, green and blue light: usual ones, and those that lack the cones for red or for green.</summary>
    static readonly (string Name, Vector3 Red, Vector3 Green, Vector3 Blue)[] eyes =
    [
        ("all colours", Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ),
        ("no red", new(.152f, 1.053f, -.205f), new(.115f, .786f, .099f), new(-.004f, -.048f, 1.052f)),
        ("no green", new(.367f, .861f, -.228f), new(.28f, .673f, .047f), new(-.012f, .043f, .969f)),
    ];

    readonly OrderedDictionary<string, List<float[]>> figures = [];
    readonly string file = Path.GetTempFileName();
    Texture picture = null!;
    List<RectangleF> bodies = [];

    /// <param name="seconds">Of the match; two pictures each.</param>
    public static void Print(float seconds)
    {
        // The buttons lie over the court.
        UIManager.Instance!.m_uiCamera!.Object.Need<Camera>().Sees = 0;
        var contrast = new Contrast();
        for (var taken = 0; taken < seconds * 2; taken++)
        {
            Measures.SkipTo(0.5f);
            if (Rehearsal.Client is { mCurMatch: { over: false } match, mCurMatchView: { m_cam.Enabled: true } view } && match.IsInState(MatchState.State.ePlaying))
                contrast.Look(view);
        }
        File.Delete(contrast.file);
        contrast.Print();
    }

    void Look(MatchView view)
    {
        App.SavePicture(file);
        App.Step(Rehearsal.SECONDS);
        picture = Texture.Read(File.ReadAllBytes(file))!;
        var players = view.match!.playerMgr.m_Players.ConvertAll(player => view.GetPlayerView(player.index)!);
        bodies = players.ConvertAll(Clarity.BoxOf);
        var ball = view.ballView!.gameObject!.Position;
        if (view.ballView.ball.m_owner == null)
            Compare("free ball and surroundings", Disc(ball, BALL), Around(ball, BALL * 2.2f));

        Dictionary<Team.Side, Vector3> shirts = [];
        foreach (var player in players)
        {
            var (head, chest) = (player.model!.head!.Position, player.model.chest!.Position);
            var side = player.player.m_team.m_side;
            if (Disc(chest, CHEST, player) is { } shirt)
            {
                shirts[side] = shirt;
                Compare($"{(side == Team.Side.eHome ? "orange" : "white")} shirts and surroundings", shirt, Beside(chest));
            }
            Compare("heads and surroundings", Disc(head, HEAD, player), Beside(head));
        }
        if (shirts.Count == 2)
            Compare("shirts of both teams", shirts.Values.First(), shirts.Values.Last());
        if (view.mainRole is { } own)
            CompareRing(view.ViewOf(own)!.Feet with { Y = 0.02f });
        CompareLines(IM.Utils.Convert(view.match.mCurScene.mBasket.m_rim.center));
    }

    void CompareRing(Vector3 feet)
    {
        for (var i = 0; i < AROUND; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / AROUND);
            Vector3 outward = new(sin, 0, cos);
            if (At(feet + outward * GROUND) is not { } ground)
                continue;
            List<Vector3> across = [];
            for (var away = RING_FROM; away < RING_TO; away += 0.02f)
                if (At(feet + outward * away) is { } color)
                    across.Add(color);
            if (across.Count > 0)
                Compare("own ring and ground", across.MaxBy(color => Difference(color, ground, 0)), ground);
        }
    }

    void CompareLines(Vector3 ring)
    {
        // The sides of the lane, and the three-point line.
        for (var along = 1f; along < 5.5f; along += 0.5f)
            foreach (var side in (float[])[-1, 1])
                CompareLine(new(2.45f * side, 0, ring.Z + 1.2f - along), Vector3.UnitX);
        for (var turn = -1f; turn <= 1; turn += 0.1f)
        {
            var (sin, cos) = MathF.SinCos(turn);
            Vector3 outward = new(sin, 0, -cos);
            CompareLine(ring with { Y = 0 } + outward * 6.75f, outward);
        }

        void CompareLine(Vector3 place, Vector3 across) => Compare("lines and ground", At(place), Mean([At(place - across * OFF_LINE), At(place + across * OFF_LINE)]));
    }

    void Compare(string figure, Vector3? one, Vector3? other)
    {
        if (one is not { } a || other is not { } b)
            return;
        figures.TryAdd(figure, []);
        figures[figure].Add([.. eyes.Index().Select(eye => Difference(a, b, eye.Index))]);
    }

    void Print()
    {
        if (figures.Count == 0)
            throw new InvalidOperationException("No running play was seen.");
        Console.WriteLine($"{"mean, and worst tenth",-34}{string.Concat(eyes.Select(eye => $"{eye.Name,18}"))}");
        foreach (var (figure, samples) in figures)
            Console.WriteLine($"{figure,-34}{string.Concat(eyes.Index().Select(eye => $"{$"{samples.Average(s => s[eye.Index]):f1}  {samples.Select(s => s[eye.Index]).Order().ElementAt(samples.Count / 10):f1}",18}"))}  ({samples.Count})");
    }

    /// <summary>The mean colour of a ball in space; null if it is out of the picture or somebody else stands there.</summary>
    Vector3? Disc(Vector3 middle, float radius, PlayerView? of = null)
    {
        var (place, above) = (Clarity.OnScreen(middle), Clarity.OnScreen(middle + Vector3.UnitY * radius));
        var reach = Math.Max(place.Y - above.Y, 1) * 0.7f;
        var own = of == null ? default : Clarity.BoxOf(of);
        if (bodies.Exists(body => body != own && body.Contains(place)))
            return null;
        return Mean([.. from y in (float[])[-1, -0.5f, 0, 0.5f, 1] from x in (float[])[-1, -0.5f, 0, 0.5f, 1] where x * x + y * y <= 1 select Pixel(place.X + x * reach, place.Y + y * reach)]);
    }

    Vector3? Around(Vector3 middle, float radius)
    {
        var (place, above) = (Clarity.OnScreen(middle), Clarity.OnScreen(middle + Vector3.UnitY * radius));
        return Mean([.. Enumerable.Range(0, AROUND).Select(i => MathF.SinCos(i * MathF.Tau / AROUND))
            .Select(way => new PointF(place.X + way.Sin * (place.Y - above.Y), place.Y + way.Cos * (place.Y - above.Y)))
            .Where(at => !bodies.Exists(body => body.Contains(at))).Select(at => Pixel(at.X, at.Y))]);
    }

    Vector3? Beside(Vector3 middle) => Mean([At(middle - Vector3.UnitX * BESIDE), At(middle + Vector3.UnitX * BESIDE)]);

    Vector3? At(Vector3 place)
    {
        var at = Clarity.OnScreen(place);
        return bodies.Exists(body => body.Contains(at)) ? null : Pixel(at.X, at.Y);
    }

    /// <summary>Null outside of the picture.</summary>
    Vector3? Pixel(float x, float y)
    {
        var (column, row) = ((int)(x / 1280 * picture.Width), (int)((1 - y / 720) * picture.Height));
        if (column < 0 || row < 0 || column >= picture.Width || row >= picture.Height)
            return null;
        var rgb = picture.Pixels.AsSpan((row * picture.Width + column) * 4, 3);
        return new Vector3(Linear(rgb[0]), Linear(rgb[1]), Linear(rgb[2]));

        static float Linear(byte value) => value <= 10 ? value / 255f / 12.92f : MathF.Pow((value / 255f + 0.055f) / 1.055f, 2.4f);
    }

    static Vector3? Mean(Vector3?[] colors)
    {
        Vector3[] seen = [.. colors.OfType<Vector3>()];
        return seen.Length == 0 ? null : seen.Aggregate(Vector3.Add) / seen.Length;
    }

    /// <summary>The distance of two colours in CIELAB.</summary>
    static float Difference(Vector3 one, Vector3 other, int eye)
    {
        return Vector3.Distance(Lab(one), Lab(other));

        Vector3 Lab(Vector3 light)
        {
            var (_, red, green, blue) = eyes[eye];
            var seen = Vector3.Clamp(new(Vector3.Dot(red, light), Vector3.Dot(green, light), Vector3.Dot(blue, light)), Vector3.Zero, Vector3.One);
            var x = Root(Vector3.Dot(new(.4124f, .3576f, .1805f), seen) / .9505f);
            var y = Root(Vector3.Dot(new(.2126f, .7152f, .0722f), seen));
            var z = Root(Vector3.Dot(new(.0193f, .1192f, .9505f), seen) / 1.089f);
            return new(116 * y - 16, 500 * (x - y), 200 * (y - z));
        }

        static float Root(float t) => t > 0.008856f ? MathF.Cbrt(t) : 7.787f * t + 16f / 116;
    }
}
