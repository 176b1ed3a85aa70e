using System.Diagnostics;
using Courtlark.Client;
using Courtlark.Engine;
using Courtlark.Match;

namespace Courtlark.Play;

/// <summary>Times key presses on their way through the server, up to the turn that hands them to the player on the court.</summary>
static class InputLag
{
    /// <summary>Seconds between two presses; not a multiple of a turn's length, so that presses fall anywhere within a turn.</summary>
    const float PAUSE = 0.137f;

    /// <summary>A press that takes longer is not counted: the match takes no input then, as after a goal.</summary>
    static readonly TimeSpan lost = TimeSpan.FromSeconds(1);

    static GameMatch Match => GameSystem.Instance.mClient!.mCurMatch!;
    static bool IsSteered => Match.GetMainRole(MainPlayer.Instance.AccountID)?.m_inputDispatcher is { dir: not (InputDirection.None or InputDirection.Null) };

    public static IEnumerable<Wait> Measure(int presses)
    {
        List<(double Milliseconds, int Turns)> lags = [];
        for (var press = 0; press < presses; press++)
        {
            var (watch, turn, key) = (Stopwatch.StartNew(), Match.curTurnID, press % 2 == 0 ? Key.A : Key.D);
            Input.Send(key, true);
            yield return Wait.Until(() => IsSteered || watch.Elapsed > lost);
            if (IsSteered)
                lags.Add((watch.Elapsed.TotalMilliseconds, Match.curTurnID - turn));
            Input.Send(key, false);
            yield return Wait.Until(() => !IsSteered || watch.Elapsed > 2 * lost);
            yield return Wait.RealSeconds(PAUSE);
        }
        lags.Sort();
        Console.WriteLine($"{lags.Count} of {presses} presses arrived.");
        if (lags.Count == 0)
            yield break;
        Console.WriteLine($"Milliseconds: median {lags[lags.Count / 2].Milliseconds:f0}, most {lags[^1].Milliseconds:f0}.");
        foreach (var (turns, count) in lags.CountBy(lag => lag.Turns).OrderBy(pair => pair.Key))
            Console.WriteLine($"After {turns} turns: {count}.");
    }
}
