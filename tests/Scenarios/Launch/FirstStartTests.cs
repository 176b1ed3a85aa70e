using Courtlark.Game;

namespace Courtlark.Client.Tests;

public sealed class FirstStartTests : ClientTest
{
    [Fact]
    public void A_guest_reaches_the_hall_and_comes_back_by_his_token()
    {
        SignIn();
        StepUntil(() => Scenes.First<UILoading>() != null);
        AwaitHall();
        var guest = MainPlayer.Instance.AccountID;
        Assert.Equal(3, MainPlayer.Instance.RoleList.Count);
        Assert.True(GameSystem.Instance.mNetworkManager!.connPlat);
        Assert.DoesNotContain(Lines, line => line.StartsWith("Error") || line.StartsWith("Exception"));

        Restart();
        Launch();
        StepUntil(() => Scenes.Find("HalvexTokenLogin(Clone)") != null);
        AutoSignIn.Begin();
        AwaitHall();
        Assert.Equal(guest, MainPlayer.Instance.AccountID);
    }
}
