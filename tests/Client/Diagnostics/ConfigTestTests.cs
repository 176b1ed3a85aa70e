namespace Courtlark.Client.Tests;

public sealed class ConfigTestTests : ClientTest
{
    [Fact]
    public void Keys_queue_a_group_and_write_the_memory_report()
    {
        Launch();
        StepUntil(() => GameSystem.Instance.mNetworkManager != null);
        new SceneObject("Tables").Add<ConfigTest>();
        Step(20);
        Press(Key.C, held: 1);
        Press(Key.O, held: 1);
        StepUntil(() => GameSystem.Instance.CareerConfigData.isReady);
        Assert.Contains("| ", File.ReadLines(Path.Combine(App.DataFolder, "ConfigMemory.txt")).Single(line => line.Contains(" CareerConfig ")));
    }
}
