namespace Courtlark.Client.Tests;

/// <summary>Two real clients meet in a room, and play against each other over UDP on a bad link.</summary>
public sealed class TwoClientsTests : IDisposable
{
    const string HALL = "UIHall(Clone)", ROOM = "UIRoom(Clone)", RESULT = "UIChallengeResult(Clone)", WATCH = "UIWatchList(Clone)";

    /// <summary>Turns between two digests; the turns at which a client is killed and started again.</summary>
    const int DIGEST_INTERVAL = 20, KILL_TURN = 400, RETURN_TURN = 500;

    readonly Party party = new(matchSeconds: 30);

    public void Dispose() => party.Dispose();

    (IPerson Host, IPerson Guest) Meet()
    {
        var (host, guest) = (party.Launch("host"), party.Launch("guest"));
        party.Await(() => host.Sees(HALL) && guest.Sees(HALL));
        party.Press(host, $"{HALL}/Doors/Modes");
        party.Await(() => host.IsInRoom);
        party.Press(host, $"{ROOM}/Other");
        party.Press(guest, "PopupMessage3/Window/OK");
        party.Await(() => guest.Sees($"{ROOM}/Waiting"));
        party.Press(guest, $"{ROOM}/Body/Away/Seat1");
        party.Await(() => host.Sees($"{ROOM}/Body/Away/Seat1/Taken"));
        party.Press(host, $"{ROOM}/Next");
        party.Await(() => host.Turn == 1 && guest.Turn == 1);
        party.PlayUntil(() => host.IsOnCourt && guest.IsOnCourt);
        return (host, guest);
    }

    [Fact]
    public void One_is_killed_and_comes_back_and_both_and_the_replay_end_with_the_same_score()
    {
        var (host, guest) = Meet();
        Assert.Equal(("LANTERNS", "DOCK 9"), (host.TeamName, guest.TeamName));
        party.PlayUntil(() => party.Turns > KILL_TURN);
        party.Kill(guest);
        party.PlayUntil(() => host.Absentees == 1);
        party.PlayUntil(() => party.Turns > RETURN_TURN);

        guest = party.Launch("guest");
        party.Await(() => guest.Turn == party.Turns);
        party.PlayUntil(() => guest.IsOnCourt && host.Absentees == 0);
        party.PlayUntil(() => host.Result != null || guest.Result != null);
        party.Await(() => host.Sees(RESULT) && guest.Sees(RESULT));

        var score = host.Score;
        Assert.Equal([score, score, score], [guest.Score, host.Result, guest.Result]);
        Assert.NotEqual(score.Home, score.Away);
        AssertEqualDigests(host, atLeast: 30);
        Assert.True(party.LostDatagrams > 0);

        party.Press(host, $"{RESULT}/Window/Again");
        party.Await(() => host.IsInRoom);
        party.Press(guest, $"{RESULT}/Window/Again");
        party.Await(() => guest.Sees($"{ROOM}/Waiting"));
        party.Kill(host);
        // The room is his now.
        party.Await(() => guest.Sees($"{ROOM}/Next"));
        party.Press(guest, $"{ROOM}/Top/Back");
        party.Press(guest, $"{HALL}/Doors/Watch");
        party.Press(guest, $"{WATCH}/Tabs/Replays");
        party.Press(guest, $"{WATCH}/Next");
        party.Await(() => guest.IsMatchOver);
        Assert.Equal(score, guest.Score);
        Assert.Empty(party.Errors);
    }

    [Fact]
    public void A_client_that_differs_is_found_out_and_both_are_told()
    {
        var (host, guest) = Meet();
        party.PlayUntil(() => party.Turns > 5 * DIGEST_INTERVAL);
        AssertEqualDigests(host, atLeast: 1);
        var found = (guest.Turn / DIGEST_INTERVAL + 1) * DIGEST_INTERVAL;
        guest.DrawOnceMore();
        party.PlayUntil(() => party.Turns >= found);
        party.Await(() => host.Reads("STR_GAME_NO_SYNC") && guest.Reads("STR_GAME_NO_SYNC"));
        Assert.Equal([$"发生不同步。帧: {found}", $"发生不同步。帧: {found}"], party.Errors);

        party.Press(guest, "PopupMessage/Window/OK");
        party.Await(() => guest.Turn == 0);
    }

    /// <param name="atLeast">Turns for which both players have sent one.</param>
    static void AssertEqualDigests(IPerson witness, int atLeast)
    {
        var pairs = witness.Digests.GroupBy(entry => entry.Key.Turn, entry => entry.Value).Where(turn => turn.Count() == 2).ToList();
        Assert.InRange(pairs.Count, atLeast, int.MaxValue);
        Assert.All(pairs, digests => Assert.Single(digests.Distinct()));
    }
}
