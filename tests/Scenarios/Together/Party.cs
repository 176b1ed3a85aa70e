using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Courtlark.Services;
using Courtlark.Services.Tests;

namespace Courtlark.Client.Tests;

/// <summary>
/// Several real clients, the services and a lossy way between them, all stepped by the test's thread.
/// The services' clock moves only in <see cref="PlayUntil"/> and only while the players keep up, so no deadline depends on the machine's pace.
/// </summary>
sealed class Party : IDisposable
{
    /// <summary>Milliseconds without any progress.</summary>
    const int PATIENCE = 180_000;

    /// <summary>Turns that may be on their way, and turns after which a match should have ended.</summary>
    const int MOST_LEAD = 10, MOST_TURNS = 12_000;

    static readonly TimeSpan turnLength = TimeSpan.FromMilliseconds(50);

    readonly string folder = Directory.CreateTempSubdirectory("courtlark-").FullName;
    readonly HandClock clock = new();
    readonly LossyRelay relay = new();
    readonly ConcurrentQueue<string> complaints = [];
    readonly List<IPerson> everybody = [], present = [];
    readonly LocalServices services;

    public Party(int matchSeconds, bool skipsTutorial = true) => services = new(ServiceOptions.Quick(Path.Combine(folder, "services"), App.FindContent("content")).WithMatchesOf(matchSeconds) with
    {
        Time = clock,
        LinkTime = new HandClock(),
        ForwardedUdpPort = relay.Port,
        SkipsTutorial = skipsTutorial,
        Log = complaints.Enqueue,
    });

    /// <summary>Turns that the services have sent; they send the first by themselves.</summary>
    public int Turns { get; private set; } = 1;
    public int LostDatagrams => relay.Lost;

    /// <summary>Errors of the services and of all clients, including killed ones.</summary>
    public string[] Errors => [.. complaints, .. everybody.SelectMany(person => person.Errors)];

    /// <summary>Starts a game on the data folder of this name.</summary>
    public IPerson Launch(string name)
    {
        var person = SeparateClient.Open(everybody.Count);
        everybody.Add(person);
        present.Add(person);
        person.Launch(services.Settings.Url, Path.Combine(folder, name));
        return person;
    }

    public void Kill(IPerson person)
    {
        present.Remove(person);
        person.Kill();
    }

    /// <summary>As soon as the button is there.</summary>
    public void Press(IPerson person, string path)
    {
        var isPressed = false;
        Await(() => isPressed = isPressed || person.TryPress(path), path);
    }

    /// <summary>Frames pass, but no turns are made.</summary>
    public void Await(Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        for (var begun = Environment.TickCount64; !done(); Thread.Sleep(1))
        {
            if (Environment.TickCount64 - begun > PATIENCE)
                Assert.Fail(string.Join('\n', [$"In vain: {what}", .. Errors, .. present.SelectMany(person => person.LastLines.Prepend($"At turn {person.Turn}:"))]));
            Step();
        }
    }

    public void PlayUntil(Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        for (; !done(); Turns++)
        {
            Assert.True(Turns < MOST_TURNS, $"Not within {MOST_TURNS} turns: {what}");
            clock.Advance(turnLength);
            Step();
            Await(() => done() || present.TrueForAll(person => person.Turn > Turns - MOST_LEAD), what);
        }
    }

    void Step()
    {
        relay.Step(services.LinkPort);
        services.Step();
        relay.Step(services.LinkPort);
        foreach (var person in present)
            person.Step();
    }

    public void Dispose()
    {
        present.ForEach(person => person.Kill());
        services.Dispose();
        relay.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}
