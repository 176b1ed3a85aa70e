using System.Diagnostics;
using System.Globalization;

namespace Courtlark.Match.Tests;

/// <summary>Two devices play the same match, whatever language they are set to and whatever they played before.</summary>
[Collection(OwnTables.Alone)]
public class TwoProcessesTests : IClassFixture<PlayTables>
{
    /// <summary>Set in a process that plays for this test: the file for its digests, and the seeds to play, of which the last one counts.</summary>
    const string ORDERS = "COURTLARK_PLAY";

    static readonly (MatchType Type, int Home, int Away)[] modes =
    [
        (MatchType.MT_NORMAL, 3, 3), (MatchType.MT_BULLFIGHT, 1, 1), (MatchType.MT_REBOUND_STORM, 1, 2), (MatchType.MT_BLOCK_STORM, 1, 1),
        (MatchType.MT_MASSBALL, 1, 1), (MatchType.MT_GRABZONE, 1, 1), (MatchType.MT_GRABPOINT, 1, 1),
    ];

    [Fact]
    public async Task Every_turn_of_every_mode_is_the_same_in_two_processes()
    {
        var digests = await Task.WhenAll(PlayElsewhere("7", "en_US"), PlayElsewhere("3 4 7", "de_DE"));
        Assert.True(digests[0].Length > 10000);
        Assert.Equal(digests[0], digests[1]);
    }

    static async Task<string[]> PlayElsewhere(string seeds, string language)
    {
        var file = Path.GetTempFileName();
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true };
        if (Path.GetFileNameWithoutExtension(start.FileName) == "dotnet")
            start.ArgumentList.Add(typeof(TwoProcessesTests).Assembly.Location);
        foreach (var argument in new[] { "--explicit", "on", "--filter-method", $"*.{nameof(Play_for_the_other_test)}" })
            start.ArgumentList.Add(argument);
        start.Environment[ORDERS] = $"{file}|{seeds}|{language}";
        using var process = Process.Start(start)!;
        var output = await process.StandardOutput.ReadToEndAsync(TestContext.Current.CancellationToken);
        await process.WaitForExitAsync(TestContext.Current.CancellationToken);
        Assert.True(process.ExitCode == 0, output);
        var digests = await File.ReadAllLinesAsync(file, TestContext.Current.CancellationToken);
        File.Delete(file);
        return digests;
    }

    [Fact(Explicit = true)]
    public void Play_for_the_other_test()
    {
        if (Environment.GetEnvironmentVariable(ORDERS)?.Split('|') is not [var file, var seeds, var language])
            return;
        CultureInfo.CurrentCulture = Speak(language);
        List<string> lines = [];
        foreach (var seed in seeds.Split(' ').Select(uint.Parse))
        {
            lines.Clear();
            foreach (var (type, home, away) in modes)
                lines.AddRange(ComputerMatch.PlayToEnd(ComputerMatch.Begin(type, home, away, seed)).Select((digest, turn) => $"{type} {turn}: {digest:x8}"));
        }
        File.WriteAllLines(file, lines);
    }

    /// <summary>The program runs without culture data, so the test sets what differs between languages: signs and separators.</summary>
    static CultureInfo Speak(string language)
    {
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        if (language == "de_DE")
            (culture.NumberFormat.NumberDecimalSeparator, culture.NumberFormat.NumberGroupSeparator, culture.NumberFormat.NegativeSign) = (",", ".", "\u2212");
        return culture;
    }
}
