using Courtlark.Services;

namespace Courtlark.Client.Tests;

/// <summary>From the hall through a room and its match back to the hall, against the services.</summary>
public sealed class RoomTests : KeyboardTest
{
    const string HALL = "UIHall(Clone)", ROOM = "UIRoom(Clone)", RESULT = "UIChallengeResult(Clone)", WATCH = "UIWatchList(Clone)";
    const uint ZED = 1014;

    static Client Client => GameSystem.Instance.mClient!;

    /// <summary>The shipped modes, with matches of ten seconds.</summary>
    protected override ServiceOptions Configure(ServiceOptions options)
    {
        var content = Path.Combine(options.DataFolder, "content");
        foreach (var folder in (string[])["Config", "Services"])
            foreach (var file in Directory.GetFiles(Path.Combine(options.ContentFolder, folder)))
                File.Copy(file, Path.Combine(Directory.CreateDirectory(Path.Combine(content, folder)).FullName, Path.GetFileName(file)));
        var modes = Path.Combine(content, "Services", "Modes.txt");
        var rows = File.ReadAllLines(modes).Select(line => line.Split('\t')).ToList();
        foreach (var row in rows.Skip(1))
            row[Array.IndexOf(rows[0], "seconds")] = "10";
        File.WriteAllText(modes, string.Concat(rows.Select(row => string.Join('\t', row) + "\r\n")));
        return options with { ContentFolder = content };
    }

    [Theory]
    [InlineData("THREE", MatchType.MT_NORMAL, LeagueType.LT_REGULAR)]
    [InlineData("RANKED", MatchType.MT_NORMAL, LeagueType.LT_QUALIFYING)]
    [InlineData("REFEREE", MatchType.MT_NORMAL, LeagueType.LT_ROOM)]
    [InlineData("WHEEL", MatchType.MT_WHEEL_NORMAL, LeagueType.LT_REGULAR)]
    [InlineData("TWO", MatchType.MT_DOUBLE, LeagueType.LT_REGULAR)]
    [InlineData("ONE", MatchType.MT_1V1PLUS, LeagueType.LT_REGULAR)]
    [InlineData("REBOUND", MatchType.MT_REBOUND_STORM, LeagueType.LT_ENTERTAINMENT)]
    [InlineData("BLOCK", MatchType.MT_BLOCK_STORM, LeagueType.LT_ENTERTAINMENT)]
    [InlineData("BALLS", MatchType.MT_MASSBALL, LeagueType.LT_ENTERTAINMENT)]
    [InlineData("ZONES", MatchType.MT_GRABZONE, LeagueType.LT_ENTERTAINMENT)]
    [InlineData("POINTS", MatchType.MT_GRABPOINT, LeagueType.LT_ENTERTAINMENT)]
    [InlineData("DUEL", MatchType.MT_BULLFIGHT, LeagueType.LT_ENTERTAINMENT)]
    public void Every_mode_is_played_from_the_hall_to_its_result_and_back(string mode, MatchType type, LeagueType league)
    {
        OpenRoom(mode);
        Choose($"{ROOM}/Body/Roles/Grid/Zed");
        Choose($"{ROOM}/Next");
        StepUntil(() => Client.mCurMatch != null);
        var match = MatchMsgCenter.notifyGameStart!.match_data!;
        Assert.Equal((type, league, ZED), (match.match_type, match.league_type, match.role_players.Single().roles.Single().id));

        PlayToTheResult();
        LeaveTheResult();
        Assert.Null(Client.mCurMatch);
        Assert.DoesNotContain(Lines, line => line.Contains(".lua:"));
    }

    [Fact]
    public void The_player_changes_sides_and_takes_the_referees_seat()
    {
        OpenRoom("REFEREE");
        Choose($"{ROOM}/Body/Away/Seat2");
        StepUntil(() => Scenes.Find($"{ROOM}/Body/Away/Seat1/Taken") != null);
        Assert.Null(Scenes.Find($"{ROOM}/Body/Home/Seat1/Taken"));
        Choose($"{ROOM}/Tabs/Referee");
        StepUntil(() => TextOf($"{ROOM}/Tabs/Referee/Text").EndsWith(MainPlayer.Instance.Name!));

        // Nobody would play.
        Choose($"{ROOM}/Next");
        Await("PopupMessage");
        Assert.Equal(CommonFunction.GetErrorMessage(ErrorID.NOT_ENOUGH_ROLES), TextOf("PopupMessage/Window/Message"));
        Press(Key.Escape);
        Press(Key.Escape);
        Await(HALL);
        AssertNoErrors();
    }

    [Fact]
    public void A_match_is_played_again_and_then_replayed_from_the_watch_list()
    {
        OpenRoom("TWO");
        Choose($"{ROOM}/Next");
        PlayToTheResult();
        Press(Key.Return);
        StepUntil(() => Scenes.Find(RESULT) == null && Client.mCurMatch is { running: true, over: false });
        Assert.Equal(MatchType.MT_DOUBLE, MatchMsgCenter.notifyGameStart!.match_data!.match_type);
        PlayToTheResult();
        LeaveTheResult();

        Choose($"{HALL}/Doors/Watch");
        StepUntil(() => Scenes.Find($"{WATCH}/Body/Empty") != null);
        Press(Key.Tab);
        StepUntil(() => Scenes.Find($"{WATCH}/Body/List/Grid/1") != null);
        Choose($"{WATCH}/Next");
        StepUntil(() => Client.mCurMatch is { running: true } && Scenes.First<UIMatchLoading>() == null && Client.mCurMatchView!.m_uiMatch != null);
        Assert.Equal(TurnController.PlayMode.Replay, TurnController.Instance.playMode);
        Press(Key.Escape);
        Choose("UIPause(Clone)/Window/goout_btn");
        Await(WATCH);
        Assert.DoesNotContain(Lines, line => line.Contains(".lua:"));
    }

    void OpenRoom(string mode)
    {
        EnterHall();
        Choose($"{HALL}/Doors/Modes");
        Await(ROOM);
        Choose($"{ROOM}/Body/Modes/Grid/{mode}");
        StepUntil(() => Scenes.Find($"{ROOM}/Body/Home/Seat1/Taken") != null);
    }

    /// <summary>Shoots now and then, since a duel and a tip-off wait for the player.</summary>
    void PlayToTheResult()
    {
        StepUntil(() =>
        {
            Input.Send(Key.J, Clock.Frame % 40 < 20);
            return Scenes.Find(RESULT) != null;
        });
        Input.Send(Key.J, false);
        Step(15);
    }

    /// <summary>A ranked match has a second screen.</summary>
    void LeaveTheResult()
    {
        StepUntil(() =>
        {
            if (Scenes.Active != "Hall" && FocusFrame.Topmost != null)
                Press(Key.Escape);
            return Scenes.Find(HALL) != null;
        });
        Await(HALL);
    }
}
