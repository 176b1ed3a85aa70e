using Courtlark.Services.Tests;

namespace Courtlark.Client.Tests;

/// <summary>Matches: what lies over the court, and how they end.</summary>
sealed partial class Clicker
{
    const string MENU = "UIPause(Clone)", TALK = "UIMatch(Clone)/NormalUINode/RightButton";

    /// <summary>How the scripts begin a match.</summary>
    const string STREET = "Practices.Play(MatchType.MT_NORMAL)",
        PARTY = "Practices.Career()[1]:start()",
        QUICK = "RoomByTypeCtrl.PlayAlone { match_type = MatchType.MT_NORMAL, league_type = LeagueType.LT_REGULAR }",
        RANKED = "RoomByTypeCtrl.PlayAlone { match_type = MatchType.MT_NORMAL, league_type = LeagueType.LT_QUALIFYING }",
        FROM_ROOM = "RoomByTypeCtrl.Start()";

    static Dictionary<string, Action<Clicker>> Matches() => new()
    {
        ["street game"] = player => player.Play(STREET),
        ["street game: pause"] = player => player.Play(STREET).Press(Key.Escape, MENU),
        ["street game is won"] = player => player.Play(STREET).End(5, 3),
        ["street game is lost"] = player => player.Play(STREET).End(3, 5),
        ["party game"] = player => player.Play(PARTY),
        ["party game: rules"] = player => player.Play(PARTY, "MatchRule(Clone)"),
        ["party game: pause"] = player => player.Play(PARTY).Press(Key.Escape, MENU),
        ["party game is won"] = player => player.Play(PARTY).End(900, 0),
        ["party game is lost"] = player => player.Play(PARTY).End(0, 900),
        ["quick game"] = player => player.Play(QUICK),
        ["quick game: phrases"] = player => { player.Play(QUICK); Tap($"{TALK}/LeftButton/ButtonTalk"); },
        ["quick game: expressions"] = player => { player.Play(QUICK); Tap($"{TALK}/LeftButton/ButtonExpression"); },
        ["quick game: request for the next"] = player => { player.Play(QUICK).HearRequests(1); Press(Key.B); },
        ["quick game: requests for the next"] = player => { player.Play(QUICK).HearRequests(2); Press(Key.B); },
        ["quick game has ended, with requests"] = player => { player.Play(QUICK).HearRequests(2); RunLua("leaveMatch('UIHall')"); player.Face("AppointDlg"); },
        ["quick game: lost link"] = player => player.Play(QUICK).LoseHost(),
        ["game with a guest: pause"] = player => player.Reach("room: guest").Play(FROM_ROOM).Press(Key.Escape, MENU),
        ["ranked game: pause"] = player => player.Play(RANKED).Press(Key.Escape, MENU),
        ["ranked game: leaving is asked"] = player => player.Reach("ranked game: pause").Open($"{MENU}/Window/goout_btn", QUESTION),
        ["ranked game is won"] = player => player.Play(RANKED).End(12, 0),
        ["ranked game is lost"] = player => player.Play(RANKED).End(0, 12),
        ["new grade"] = player => player.Reach("ranked game is won").Open($"{RESULT}/Window/Hall", "UIQualifyingNewerResultPanel(Clone)"),
        ["new grade has been shown"] = player => { player.Reach("new grade"); Step(700); },
    };

    /// <param name="shown">What he waits for; otherwise for the display of the match.</param>
    Clicker Play(string game, string? shown = null)
    {
        Enter();
        RunLua(game);
        return AwaitMatch(shown);
    }

    Clicker AwaitMatch(string? shown = null) =>
        Until(() => Client.mCurMatch is { running: true } && Scenes.First<UIMatchLoading>() == null && (shown == null ? SeesMatch : Scenes.Find(shown) != null));

    void End(int own, int other)
    {
        (Client.mCurMatch!.m_homeScore, Client.mCurMatch.m_awayScore) = (own, other);
        Client.mCurMatch.GameOver();
        Face(RESULT);
    }

    /// <summary>Others want to play the next match with him.</summary>
    void HearRequests(int people)
    {
        foreach (var person in Others.Guests(people))
            person.Platform.Ask<AppointmentOperationResp>(new AppointmentOperationReq
            {
                type = AppointmentOperationType.AOT_APPOINTMENT,
                user_info = new() { acc_id = MainPlayer.Instance.AccountID! },
                league_type = LeagueType.LT_REGULAR,
            });
        Until(() => AppointMsgHandle.Instance.appointorQueue.Count == people);
    }
}
