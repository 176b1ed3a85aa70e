namespace Courtlark.Client.Tests;

/// <summary>A friend invites somebody who has seen nothing but the welcome screen.</summary>
public sealed class InvitedNewcomerTests : IDisposable
{
    const string WELCOME = "NewComerGuide1(Clone)", HALL = "UIHall(Clone)", ROOM = "UIRoom(Clone)", RESULT = "UIChallengeResult(Clone)",
        TALK = "UIMatch(Clone)/NormalUINode/RightButton/LeftButton";

    readonly Party party = new(matchSeconds: 20, skipsTutorial: false);

    public void Dispose() => party.Dispose();

    [Fact]
    public void A_newcomer_has_phrases_and_expressions_in_his_first_match_and_is_taken_back_into_it()
    {
        var (host, guest) = (party.Launch("host"), party.Launch("guest"));
        party.Press(host, $"{WELCOME}/Skip");
        party.Press(host, "PopupMessage1/Window/OK");
        party.Await(() => guest.Sees(WELCOME));
        party.Press(host, $"{HALL}/Doors/Modes");
        party.Await(() => host.IsInRoom);
        party.Press(host, $"{ROOM}/Other");
        party.Press(guest, "PopupMessage3/Window/OK");
        party.Await(() => guest.Sees($"{ROOM}/Waiting"));
        party.Press(host, $"{ROOM}/Next");
        party.Await(() => host.Turn == 1 && guest.Turn == 1);
        party.PlayUntil(() => host.IsOnCourt && guest.IsOnCourt);
        party.PlayUntil(() => guest.Sees($"{TALK}/ButtonExpression"));
        party.Press(guest, $"{TALK}/ButtonTalk");
        party.PlayUntil(() => guest.Sees($"{TALK}/Grid/Phrase(Clone)"));

        party.Kill(guest);
        party.PlayUntil(() => host.Absentees == 1);
        guest = party.Launch("guest");
        party.Await(() => guest.Turn == party.Turns);
        party.PlayUntil(() => guest.IsOnCourt && host.Absentees == 0);
        party.PlayUntil(() => host.Result != null && guest.Result != null);
        party.Await(() => host.Sees(RESULT) && guest.Sees(RESULT));
        Assert.Empty(party.Errors);
    }
}
