/*
 * Launches the client, presses C and then O for a ConfigTest component, and waits until the career
 * table is ready before it reads the memory report from the data folder.
 */
namespace Courtlark.Client.Tests;

public sealed class ConfigTestTests : ClientTest
{
    [Fact]
    public void Keys_queue_a_group_and_write_the_memory_report()
    {
        Launch();
        StepUntil(() => GameSystem.Instance.mNetworkManager != null);
        new SceneObject("Tables").Add<ConfigTest>();
        Step();
        foreach (var key in new[] { Key.C, Key.O })
        {
            // The key stays down for one step so that a frame sees it pressed.
            Input.Send(key, true);
            Step();
            Input.Send(key, false);
        }
        StepUntil(() => GameSystem.Instance.CareerConfigData.isReady);
        Assert.Contains("| ", File.ReadLines(Path.Combine(App.DataFolder, "ConfigMemory.txt")).Single(line => line.Contains(" CareerConfig ")));
    }
}
