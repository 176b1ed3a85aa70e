using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Courtlark.Match.Tests;

/// <summary>Copies of a match must never drift apart.</summary>
public class SameMatchTests
{
    /// <summary>Names the file in which another run of these tests waits for the trace.</summary>
    const string ASKED_FOR = "COURTLARK_TRACE";

    static void Step(GameMatch match, int step)
    {
        var cmd = step % 40 == 0 ? (Command)(step / 40 % 43) : Command.None;
        match.Step(cmd, (InputDirection)(step / 25 % 18), step % 2 * match.m_homeTeam.GetMemberCount());
    }

    static List<int> Finish(GameMatch match)
    {
        match.OnDestroy();
        match.tracer.Assemble();
        return [.. match.tracer.traceData.trace_data.SelectMany(entry => entry.values.Prepend(entry.frame_and_type))];
    }

    static List<int> Trace(MatchType type, int players)
    {
        var match = TestMatch.Begin(TestMatch.Data(type, players, players));
        for (var step = 0; step < 1200; step++) Step(match, step);
        return Finish(match);
    }

    [Fact]
    public void A_match_is_the_same_after_another_one_and_beside_one()
    {
        var first = Trace(MatchType.MT_NORMAL, 3);
        Assert.True(first.Count > 1000);
        Trace(MatchType.MT_MASSBALL, 1);
        Assert.Equal(first, Trace(MatchType.MT_NORMAL, 3));

        var match = TestMatch.Begin(TestMatch.Data(MatchType.MT_NORMAL, 3, 3));
        var other = TestMatch.Begin(TestMatch.Data(MatchType.MT_GRABPOINT));
        for (var step = 0; step < 1200; step++)
        {
            Step(match, step);
            Step(other, step * 7);
        }
        Assert.Equal(first, Finish(match));
    }

    [Fact]
    public async Task A_match_is_the_same_in_a_new_process_that_speaks_another_language()
    {
        var trace = MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(Trace(MatchType.MT_NORMAL, 3))).ToArray();
        if (Environment.GetEnvironmentVariable(ASKED_FOR) is { } asked)
        {
            File.WriteAllBytes(asked, trace);
            return;
        }

        var file = Path.GetTempFileName();
        var start = new ProcessStartInfo("dotnet") { RedirectStandardOutput = true, Environment = { [ASKED_FOR] = file, ["LC_ALL"] = "de_DE.UTF-8" } };
        foreach (var word in (string[])["exec", typeof(SameMatchTests).Assembly.Location, "--filter-method", "*.A_match_is_the_same_in_a_new_process*"])
            start.ArgumentList.Add(word);
        using var other = Process.Start(start)!;
        var output = await other.StandardOutput.ReadToEndAsync(TestContext.Current.CancellationToken);
        await other.WaitForExitAsync(TestContext.Current.CancellationToken);
        Assert.True(other.ExitCode == 0, output);
        Assert.Equal(trace, File.ReadAllBytes(file));
        File.Delete(file);
    }

    [Fact]
    public void A_step_allocates_nothing()
    {
        var data = TestMatch.Data(MatchType.MT_NORMAL, 3, 3);
        data.enable_trace = 0;
        var match = TestMatch.Begin(data);
        match.m_gameTime.m_gameMatchCountEnable = match.m_gameTime.m_game24CountEnable = false;
        match.m_stateMachine.SetState(MatchState.State.ePlaying);
        var turn = new TurnInfo();
        Run(100);
        // A garbage collection that other tests cause can charge this thread with the rest of its allocation buffer, so the least of three counts.
        var least = long.MaxValue;
        for (var i = 0; i < 3; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Run(400);
            least = System.Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.InRange(least, 0, 400 * 10);

        void Run(int steps)
        {
            for (var i = 0; i < steps; i++)
            {
                turn.turnID = match.curTurnID + 1;
                match.Update(turn);
            }
        }
    }
}
