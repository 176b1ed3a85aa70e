namespace Courtlark.Client.Tests;

/// <summary>An event without a row in the table leaves a line in the log: so these tests hear it.</summary>
public sealed class MatchSoundsTests : PlayTest
{
    const int LONG_AGO = 200;

    int read;

    /// <summary>Since it was last asked.</summary>
    MatchSoundEvent[] Heard()
    {
        var lines = Lines;
        var news = lines.Skip(read).Where(line => line.StartsWith("Log: No sounds for event:"));
        read = lines.Count;
        return [.. news.Select(line => (MatchSoundEvent)int.Parse(line[(line.LastIndexOf(':') + 1)..]))];
    }

    /// <summary>Cool-downs count in real time.</summary>
    static void LetTimePass() => Step(seconds: LONG_AGO);

    void BeginSilently()
    {
        BeginGame();
        GameSystem.Instance.matchSoundConfig.m_matchSounds.Clear();
    }

    [Fact]
    public void The_whistle_tells_when_one_catches_up_or_takes_over()
    {
        BeginSilently();
        var sounds = new MatchSoundView(Client.mCurMatchView!) { enabled = true };
        Client.mCurMatchView!.enabled = false;
        // Mine and theirs before, who scores, how much, and what is heard.
        foreach (var (mine, theirs, isMine, points, wanted) in (ReadOnlySpan<(int, int, bool, int, MatchSoundEvent?)>)
            [
                (3, 3, true, 1, null), (3, 4, true, 1, MatchSoundEvent.Equal), (2, 3, true, 1, null),
                (5, 6, true, 2, MatchSoundEvent.TakeOver), (2, 5, true, 2, MatchSoundEvent.TakeOver), (5, 6, true, 4, null), (6, 5, false, 2, null),
            ])
        {
            (Match.m_homeScore, Match.m_awayScore) = (mine, theirs);
            LetTimePass();
            Heard();
            if (isMine)
                Match.m_homeScore += points;
            else
                Match.m_awayScore += points;
            Assert.Equal(wanted is { } evt ? [evt] : [], Heard());
        }

        // The second of two whistles is swallowed.
        (Match.m_homeScore, Match.m_awayScore) = (3, 4);
        LetTimePass();
        Match.m_homeScore++;
        Step(100, 0.029f);
        (Match.m_homeScore, Match.m_awayScore) = (4, 5);
        Heard();
        Match.m_homeScore++;
        Assert.Empty(Heard());
        sounds.Destroy();
    }

    [Fact]
    public void The_clock_is_heard_when_time_runs_short()
    {
        BeginSilently();
        Client.mCurMatchView!.enabled = false;
        var clock = Match.m_gameTime;
        clock.m_gameMatchCountEnable = clock.m_game24CountEnable = true;
        foreach (var (match, attack, begin, isAttackStopped, wanted) in (ReadOnlySpan<(float, float, float, bool, MatchSoundEvent[])>)
            [
                (60, 9, float.MaxValue, false, []),
                (7.5f, 0, 2, false, [MatchSoundEvent.Foul]),
                (4.5f, 4.5f, float.MaxValue, false, [MatchSoundEvent.Last3Sec, MatchSoundEvent.TimeCount5]),
                (4.5f, 4.5f, float.MaxValue, true, [MatchSoundEvent.Last3Sec]),
                (1, 9, float.MaxValue, false, [MatchSoundEvent.Last3Sec, MatchSoundEvent.TimeCount1]),
                (0, 0, float.MaxValue, false, [MatchSoundEvent.Last0Sec]),
                (60, 3, float.MaxValue, false, [MatchSoundEvent.Foul3Sec]),
                (60, 0, float.MaxValue, false, [MatchSoundEvent.Foul]),
                (60, 14, 2, true, [MatchSoundEvent.GameBegin3Sec]),
                (60, 14, 3, true, []),
                (60, 14, 5, true, [MatchSoundEvent.ReadyGo]),
            ])
        {
            var view = new GameTimeView(clock, Client.mCurMatchView!);
            LetTimePass();
            (clock.m_gameMatchCountStop, clock.m_count24TimeStop) = (false, isAttackStopped);
            Heard();
            view.PlayTimeSound(match, attack, begin);
            view.PlayTimeSound(match, attack, begin);
            Assert.Equal(wanted, Heard());
        }
    }
}
