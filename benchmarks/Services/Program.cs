// What the local services cost: their start, their idling, and ten matches of six scripted peers over UDP. Linux only, for the thread's CPU time.
// "crowd" measures how they cope with many players.
using System.Diagnostics;
using Courtlark.Benchmarks.Services;
using Courtlark.Services;
using Courtlark.Services.Tests;

const int MATCHES = 10, PEOPLE = 6, TURN_MILLISECONDS = 50;

if (args is ["crowd", ..])
{
    CrowdTable.Print(args[1..]);
    return;
}
if (args is [var title, var dataFolder])
{
    var watch = Stopwatch.StartNew();
    using var services = new LocalServices(new(dataFolder, Path.Combine(AppContext.BaseDirectory, "content")));
    Console.WriteLine($"{title}: {watch.ElapsedMilliseconds} ms");
    return;
}
Console.WriteLine($"Load average: {File.ReadAllText("/proc/loadavg").Trim()}, on {Environment.ProcessorCount} cores");
MeasureStart();
using var stand = new Stand(EndpointProtocol.ENDPOINT_PROTOCOL_UDP, isLive: true);
Thread.Sleep(1000);
Console.WriteLine($"Idle: {ShareOfCore(() => Thread.Sleep(5000)):P2} of a core");
MeasureMatches();

// Each start is a process of its own, so that its code is as cold as the game's.
static void MeasureStart()
{
    var folder = Directory.CreateTempSubdirectory("courtlark").FullName;
    foreach (var name in (string[])["First start, with a new key pair", "A later start"])
    {
        using var process = Process.Start(Path.Combine(AppContext.BaseDirectory, "Courtlark.Benchmarks.Services"), [name, folder]);
        process.WaitForExit();
    }
    Directory.Delete(folder, recursive: true);
}

void MeasureMatches()
{
    var teams = Enumerable.Range(0, MATCHES).Select(_ => stand.Guests(PEOPLE)).ToList();
    foreach (var people in teams)
    {
        Stand.Gather(people, atHome: PEOPLE / 2);
        Stand.Kickoff(people);
    }
    var links = teams.SelectMany(people => people).Select(person => person.Game).ToList();
    links.ForEach(link => link.Inbox.Clear());
    var arrivals = links.ToDictionary(link => link, _ => new List<double>());
    var share = ShareOfCore(() => Play(arrivals));

    // A link's earliest turn, against the 50 ms grid, counts as on time. The peers' own polling is part of the figure.
    var delays = arrivals.Values.SelectMany(times => times.Min() is var best ? times.Select(time => time - best) : []).Order().ToList();
    Console.WriteLine($"{MATCHES} matches of {PEOPLE}: {share:P1} of a core; of {delays.Count} turns, half arrive within {delays[delays.Count / 2]:F1} ms "
        + $"of their time, 99 in 100 within {delays[delays.Count * 99 / 100]:F1} ms, all within {delays[^1]:F1} ms");
}

// Every peer answers each turn with an input.
static void Play(Dictionary<ScriptedLink, List<double>> arrivals)
{
    for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < 20; Thread.Sleep(1))
        foreach (var (link, times) in arrivals)
        {
            link.Pump();
            foreach (var turn in link.Inbox.SelectMany(packet => Codec.Decode<PlayFrame>(packet.Body).frames))
            {
                times.Add(watch.Elapsed.TotalMilliseconds - turn.frame_num * TURN_MILLISECONDS);
                link.Send(new ClientInput { input = 1 + turn.frame_num % 16 });
            }
            link.Inbox.Clear();
        }
}

static double ShareOfCore(Action meanwhile)
{
    var thread = Directory.GetDirectories("/proc/self/task").Single(task => File.ReadAllText($"{task}/comm").Trim() == "services");
    var (before, watch) = (Nanoseconds(), Stopwatch.StartNew());
    meanwhile();
    return (Nanoseconds() - before) / watch.Elapsed.TotalNanoseconds;

    long Nanoseconds() => long.Parse(File.ReadAllText($"{thread}/schedstat").Split(' ')[0]);
}
