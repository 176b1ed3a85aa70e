using Courtlark.Game;
using Courtlark.Services;

namespace Courtlark.Client.Tests;

/// <summary>
/// A whole run of the game in real time: first on a friend's services, then, after he has left, on the player's own, and at last with the friend
/// again.
/// </summary>
public sealed class HostLeavesTests : IDisposable
{
    const string HALL = "UIHall(Clone)", ROOM = "UIRoom(Clone)";

    /// <summary>Seconds after which the test ends without what it waits for.</summary>
    const float PATIENCE = 120;

    readonly string folder = Directory.CreateTempSubdirectory("courtlark-").FullName;

    public void Dispose()
    {
        // He quits at the friend's, and the next test begins at home.
        FriendsGame.Joined = null;
        Directory.Delete(folder, recursive: true);
    }

    /// <param name="port">0: any free one.</param>
    Hosting Host(int port = 0) => Hosting.HostOrJoin(Path.Combine(folder, "host"),
        ServiceOptions.Quick(Path.Combine(folder, "host", "services"), App.FindContent("content")) with { SkipsTutorial = true, HttpPort = port });

    GameSession JoinAsFriend(Hosting host) =>
        new(new() { DataFolder = Path.Combine(folder, "friend"), Host = new Uri(host.Settings.Url).Authority, TakesFreePorts = true });

    [Fact]
    public void Whose_host_has_left_stands_in_his_own_hall_and_is_no_newcomer_there_and_can_go_back_once_the_host_is_on_again()
    {
        var host = Host();
        List<string> seen = [];
        using (var friend = JoinAsFriend(host))
        {
            Queue<IEnumerator<Wait>> visits = new([AtHome(), AtFriendsAgain()]);
            friend.HasMoved = () => Do(visits.Dequeue());
            friend.Launch(new(Window: false));
            AutoSignIn.Begin();
            Do(AtFriends());
            friend.Run();
        }
        host.Dispose();
        Assert.Equal(["Player 1", "The host has left", "home", "Player 1"], seen);

        IEnumerator<Wait> AtFriends()
        {
            yield return Wait.Until(() => Scenes.Find(HALL) != null && FirstVisit.IsOver);
            seen.AddRange(host.Players.Values);
            host.Dispose();
        }

        IEnumerator<Wait> AtHome()
        {
            yield return Wait.Until(() => VersionUpdateScript.Instance is { messageType: TipsMessage.HostHasGone });
            var tip = VersionUpdateScript.Instance!.Object.Need("PopupUpdateTip/Window");
            seen.Add(tip.Need<Label>("Title").Text);
            AutoSignIn.Press(tip.Need("ButtonOK"));
            yield return Wait.Until(() => Scenes.Find(HALL) != null || Scenes.Find("NewComerGuide1(Clone)") != null);
            yield return Wait.Until(() => MainPlayer.Instance.IsGuideCompleted(1) || GuideSystem.Instance.curStep != null);
            seen.Add(MainPlayer.Instance is { CreateStep: 2 } && GuideSystem.Instance.curStep == null ? "home" : "newcomer");
            host = Host(new Uri(host.Settings.Url).Port);
            yield return Wait.Until(() => Scenes.Find("PopupMessage1") != null);
            AutoSignIn.Press(Scenes.Find("PopupMessage1/Window/OK")!);
        }

        IEnumerator<Wait> AtFriendsAgain()
        {
            yield return Wait.Until(() => Scenes.Find(HALL) != null);
            seen.AddRange(host.Players.Values);
            App.Quit();
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whose_host_leaves_a_ranked_match_against_the_computer_goes_home_at_once_while_it_loads_and_else_at_its_end(bool hasBegun)
    {
        using var host = Host();
        List<string> seen = [];
        using (var friend = JoinAsFriend(host))
        {
            friend.HasMoved = () => Do(AtHome());
            friend.Launch(new(Window: false));
            AutoSignIn.Begin();
            Do(AtFriends());
            Do(GiveUp());
            friend.Run();
        }
        Assert.Equal(hasBegun ? ["The match goes on", "The host has left"] : ["The host has left"], seen);

        IEnumerator<Wait> AtFriends()
        {
            yield return Wait.Until(() => Scenes.Find(HALL) != null && FirstVisit.IsOver);
            AutoSignIn.Press(Scenes.Find($"{HALL}/Doors/Modes")!);
            yield return Wait.Until(() => Scenes.Find($"{ROOM}/Body/Modes/Grid/RANKED") != null);
            yield return Wait.Frame;
            AutoSignIn.Press(Scenes.Find($"{ROOM}/Body/Modes/Grid/RANKED")!);
            AutoSignIn.Press(Scenes.Find($"{ROOM}/Next")!);
            yield return Wait.Until(() => GameSystem.Instance.mClient is { mCurMatch: { } match } && match.running == hasBegun);
            host.Dispose();
            if (!hasBegun)
                yield break;
            yield return Wait.RealSeconds(5);
            seen.Add("The match goes on");
            GameSystem.Instance.mClient!.mCurMatch!.GameOver();
        }

        IEnumerator<Wait> AtHome()
        {
            yield return Wait.Until(() => VersionUpdateScript.Instance is { messageType: TipsMessage.HostHasGone });
            seen.Add(VersionUpdateScript.Instance!.Object.Need<Label>("PopupUpdateTip/Window/Title").Text);
            App.Quit();
        }
    }

    static IEnumerator<Wait> GiveUp()
    {
        yield return Wait.RealSeconds(PATIENCE);
        App.Quit();
    }

    static void Do(IEnumerator<Wait> steps) => new SceneObject(nameof(Doer)) { SurvivesScenes = true }.Add<Doer>().Run(steps);

    sealed class Doer : Component;
}
