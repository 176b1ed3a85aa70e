namespace Courtlark.Client.Tests;

public sealed class StartTests : ClientTest
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_client_comes_up_in_the_hall_however_often_it_starts(int starts)
    {
        for (var i = 0; i < starts; i++)
        {
            if (i > 0)
                Restart();
            EngineFramework.Launch();
            Step(2);
            Assert.NotNull(Scenes.First<UILoading>());
            StepUntil(() => Scenes.First<UILoading>() == null);
            Step(10);
            Assert.NotNull(Scenes.Find("UIHall(Clone)"));
            Assert.Equal(3, MainPlayer.Instance.RoleList.Count);
        }
    }
}
