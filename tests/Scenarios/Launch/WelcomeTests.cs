using Courtlark.Services;

namespace Courtlark.Client.Tests;

public sealed class WelcomeTests : ClientTest
{
    protected override ServiceOptions Configure(ServiceOptions options) => options with { SkipsTutorial = false };

    [Fact]
    public void A_new_account_is_welcomed_in_front_of_the_loading_screen()
    {
        SignIn();
        StepUntil(() => Scenes.Find("NewComerGuide1(Clone)") != null);
        Assert.True(Scenes.Find("NewComerGuide1(Clone)")!.Need<Panel>().Depth > Scenes.Find("UILoading(Clone)")!.Need<Panel>().Depth);
    }
}
