using Courtlark.Play;

namespace Courtlark.Client.Tests;

/// <summary>Somebody plays by the keys, and nothing else: what he presses has to reach the court, and the court has to be worth it.</summary>
public sealed class WholeGameTests : PlayTest
{
    const float FRAME = 0.05f;
    const int LONGEST_GAME = 9000;

    /// <summary>Luck decides what a single game brings.</summary>
    const int MOST_GAMES = 4;

    readonly HashSet<string> moments = [];

    static void Frame() => Step(seconds: FRAME);

    static void FrameUntil(Func<bool> done)
    {
        for (var frame = 0; frame < LONGEST_GAME && !done(); frame++)
            Frame();
        Assert.True(done());
    }

    [Fact]
    public void Games_by_keys_from_the_hall_to_the_result_and_back_show_all_there_is()
    {
        string[] wanted = ["own pass", "own shot", "own goal", "pass", "shot", "miss", "goal", "dunk", "block", "steal", "rebound"];
        EnterHall();
        for (var game = 0; game < MOST_GAMES && !moments.IsSupersetOf(wanted); game++)
            Play();
        Assert.Superset(wanted.ToHashSet(), moments);
        AssertNoErrors();
    }

    void Play()
    {
        Client.CreateLocalGame(MatchType.MT_NORMAL, LeagueType.LT_PRACTISE, MainPlayer.Instance.GetRoleIDList()[..3]);
        for (var begun = Environment.TickCount64; Client.mCurMatch is not { running: true } && Environment.TickCount64 - begun < 20_000;)
            Frame();
        var match = Match;
        Assert.Equal(6, match.playerMgr.m_Players.Count);
        KeyPlayer person = new();
        _ = new Moments(match, () => Own, what => moments.UnionWith([what, what.Replace("own ", "")]));
        FrameUntil(() =>
        {
            person.Press(match, FRAME);
            return match.over;
        });
        Assert.InRange(match.m_homeScore + match.m_awayScore, 4, 80);

        // The winners cheer, then the hall comes back, ready for the next game.
        FrameUntil(() => Client.mCurMatch == null);
        Assert.Null(VirtualGameServer.Instance);
        Assert.Null(MatchMsgCenter.notifyGameStart);
        StepUntil(() => Scenes.Find("UIChallengeResult(Clone)") != null);
        Assert.Equal(GlobalConst.SCENE_HALL, Scenes.Active);
        Assert.Equal(1, Clock.Scale);
    }
}
