using System.Collections.Concurrent;
using Courtlark.Play;
using Courtlark.Services;
using Courtlark.Services.Tests;

namespace Courtlark.Client.Tests;

/// <summary>
/// Presses whatever is visible and enabled, until the log tells of an error or nothing leads anywhere any more. It is run by hand, see ARCHITECTURE.md.
/// A seed repeats the habits, not every frame, as sockets have threads of their own.
/// </summary>
public sealed class Monkey : ClientTest
{
    const float FRAME = 1 / 30f;

    /// <summary>Frames for which the clock nearly stands while the client waits for an answer: its time-outs must not outrun the threads that bring it.</summary>
    const int WAITING_FRAMES = 1500;

    /// <summary>Whoever has seen no more places after so many seconds of play and so many presses has no way out.</summary>
    const int FEW_PLACES = 3, LONG_STAY = 300, MANY_PRESSES = 100;

    /// <summary>The first seed, how many seeds, and minutes of play for each.</summary>
    static readonly int[] orders = [.. (Environment.GetEnvironmentVariable("MONKEY") ?? "1 1 20").Split(' ').Select(int.Parse)];

    static readonly Key[] menuKeys = [Key.Return, Key.Escape, Key.Escape, Key.Tab, Key.Up, Key.Down, Key.Left, Key.Right];
    static readonly Key[] matchKeys = [Key.W, Key.A, Key.S, Key.D, Key.J, Key.K, Key.L, Key.U, Key.I, Key.Q];

    /// <summary>The first fits every field, so an account can be registered with it.</summary>
    static readonly string[] words = ["secret77", "secret77", "a", "Zoë 蓝球", "[ff0000]{0}%s"];

    /// <summary>So begin lines that tell of nothing wrong: a code was sent, or redeemed.</summary>
    static readonly string[] harmless = ["The verification code", "RedeemCode: content", "OnUseRedeemCodeRetEvent"];

    readonly ConcurrentQueue<string> errors = [];
    readonly List<string> steps = [];
    readonly HashSet<string> places = [], recentPlaces = [];

    /// <summary>How often something was clicked in each part of a screen.</summary>
    readonly Dictionary<string, int> clicks = [];

    Random luck = new();
    GameMatch? lastMatch;
    string place = "";
    float now, stayBegan;
    int arrival, presses, matches, waited;

    public static IEnumerable<TheoryDataRow<int>> Seeds => Enumerable.Range(orders[0], orders[1]).Select(seed => new TheoryDataRow<int>(seed));

    /// <summary>TCP needs no clock, so a match may run faster than the real one.</summary>
    protected override ServiceOptions Configure(ServiceOptions options) => options.WithMatchesOf(seconds: 30) with
    {
        GameProtocol = EndpointProtocol.ENDPOINT_PROTOCOL_TCP,
        LinkTime = new HandClock(),
        SkipsTutorial = luck.Next(2) == 0,
        Log = Note,
    };

    [Theory(Explicit = true), MemberData(nameof(Seeds))]
    public void Finds_no_error_and_always_a_way_out(int seed)
    {
        luck = new(seed);
        var (patience, skill, likesKeys) = (luck.NextSingle() * 8, luck.NextSingle(), luck.NextSingle() / 2);
        Log.Shown = LogKind.Error;
        Log.Written += (text, stack, kind) =>
        {
            if (kind is LogKind.Error or LogKind.Exception)
                Note($"{text}\n{stack}");
        };
        Launch();
        string? fault;
        while ((fault = FindFault()) == null && now < orders[2] * 60)
            if (GameSystem.Instance.mClient?.mCurMatch is { running: true } match && FocusFrame.Topmost == null && luck.Next(2) == 0)
                Play(match, isSkilled: luck.NextSingle() < skill);
            else
                Act(likesKeys, pause: MathF.Pow(luck.NextSingle(), 4) * patience);
        var summary = $"Seed {seed}: {now / 60:f0} min, {steps.Count} steps, {places.Count} places, {matches} matches{(fault == null ? "" : ", and a fault")}";
        Console.WriteLine(summary);
        Assert.True(fault == null, $"{summary}\n{string.Join('\n', steps.TakeLast(30))}\n{fault}");
    }

    void Note(string error)
    {
        if (!harmless.Any(error.StartsWith))
            errors.Enqueue(error);
    }

    string? FindFault()
    {
        // Which calls led from here to the frame is no news.
        if (!errors.IsEmpty)
            return string.Join('\n', errors.Select(error => error.Split(typeof(ClientTest).FullName)[0]));
        var shown = FocusFrame.Topmost is { } frame ? PathOf(frame.Object) : $"{GameSystem.Instance.mClient?.mCurMatch?.m_stateMachine?.m_curState?.m_eState}";
        if (place != (place = $"{Scenes.Active} {shown}"))
            arrival = steps.Count;
        places.Add(place);
        recentPlaces.Add(place);
        if (recentPlaces.Count > FEW_PLACES)
        {
            recentPlaces.Clear();
            (stayBegan, presses) = (now, 0);
        }
        if (now - stayBegan < LONG_STAY || presses < MANY_PRESSES)
            return null;
        // The way here tells more than what was tried here.
        steps.RemoveRange(arrival, steps.Count - arrival);
        return $"Then {presses} presses led nowhere but to {string.Join(", ", recentPlaces)}";
    }

    void Play(GameMatch match, bool isSkilled)
    {
        matches += match == lastMatch ? 0 : 1;
        lastMatch = match;
        KeyPlayer player = new();
        var seconds = luck.Next(1, 15);
        steps.Add($"play {(isSkilled ? "well" : "with any keys")} for {seconds} s");
        for (var end = now + seconds; now < end && GameSystem.Instance.mClient?.mCurMatch == match && FocusFrame.Topmost == null; Frame())
            if (isSkilled)
                player.Press(match, FRAME);
            else
                Input.Send(matchKeys[luck.Next(matchKeys.Length)], luck.Next(2) == 0);
        foreach (var key in matchKeys)
            Input.Send(key, false);
    }

    void Act(float likesKeys, float pause)
    {
        var step = PressAnything(likesKeys);
        // Two keys, or the end of a click and a key, reach the game in one frame.
        if (luck.Next(8) == 0)
            step += $" and at once {PressAnything(likesKeys)}";
        steps.Add($"{step}, wait {pause:f2} s");
        presses++;
        for (var end = now + pause; now <= end;)
            Frame();
    }

    /// <returns>What somebody does who repeats it by hand.</returns>
    string PressAnything(float likesKeys)
    {
        if (Input.Typing && luck.Next(2) == 0)
        {
            var word = words[luck.Next(words.Length)];
            Input.Send(word);
            return $"type {word}";
        }
        if (luck.NextSingle() >= likesKeys && Targets() is { Count: > 0 } targets)
        {
            // The part of the screen in which least was clicked comes first, so a long list doesn't hide the button beside it.
            var target = targets.MinBy(target => clicks.GetValueOrDefault(PathOf(target.Parent)) + luck.NextSingle() * 3)!;
            clicks[PathOf(target.Parent)] = clicks.GetValueOrDefault(PathOf(target.Parent)) + 1;
            Input.Send(new Touch(0, PointOf(target), TouchPhase.Began));
            Input.Send(new Touch(0, PointOf(target), TouchPhase.Ended));
            return $"click {PathOf(target)}";
        }
        var key = menuKeys[luck.Next(menuKeys.Length)];
        Input.Send(key, true);
        Input.Send(key, false);
        return $"{key}";
    }

    void Frame()
    {
        Thread.Sleep(1);
        waited = UIManager.Instance is { IsReconnecting: true } ? waited + 1 : 0;
        var seconds = waited is > 0 and < WAITING_FRAMES ? FRAME / 100 : FRAME;
        now += seconds;
        try
        {
            Step(seconds: seconds);
        }
        catch (Exception error)
        {
            Note($"{error}");
        }
    }

    /// <summary>Whatever a click reaches that takes it.</summary>
    internal static List<SceneObject> Targets() => EventCamera.Current is not { Enabled: true } camera ? [] :
    [
        .. from box in Scenes.All<HitBox>()
           let target = box.Object
           where (target.Get<Button>() ?? target.Get<Toggle>() ?? target.Get<TextInput>() ?? (Component?)target.Get<PointerEvents>()) is { Enabled: true }
           where camera.Hit(PointOf(target)) == box
           select target,
    ];

    internal static string PathOf(SceneObject? target) =>
        target == null || target == UIManager.Instance?.m_uiRootBasePanel ? "" : $"{PathOf(target.Parent)}/{target.Name}".TrimStart('/');
}
