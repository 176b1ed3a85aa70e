using BenchmarkDotNet.Attributes;
using Courtlark.Match;

namespace Courtlark.Benchmarks.Matches;

/// <summary>Three minutes of three against three, from the opening to the result.</summary>
[ShortRunJob, MemoryDiagnoser]
public class WholeMatch
{
    readonly TurnInfo turn = new();
    uint seed;

    [GlobalSetup]
    public void Load()
    {
        Debug.logEnabled = false;
        GameTables.Load();
    }

    /// <summary>Another seed each time, so that the processor can't learn a single match.</summary>
    [Benchmark]
    public int Match()
    {
        var match = ComputerMatch.Begin(++seed % 100 + 1, [1001, 1003, 1005], [1002, 1004, 1010]);
        while (!match.IsOver())
        {
            turn.turnID = match.curTurnID + 1;
            match.Update(turn);
        }
        return match.m_homeScore;
    }
}
