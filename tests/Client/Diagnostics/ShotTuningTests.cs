namespace Courtlark.Client.Tests;

public sealed class ShotTuningTests : ClientTest
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_edited_values_reach_the_simulation(bool isRecording)
    {
        new MatchValues().Enter();
        var simulation = ShootSimulation.Instance;
        var gravity = simulation.gFixed;
        var holder = new SceneObject();
        ShotTuningPanel panel = isRecording ? holder.Add<SolutionSet>() : holder.Add<solutionSectorDisplay>();
        (panel.H0, panel.BCount, panel.isAddMiddleState, panel.isOpenIn) = (5, 5, false, true);
        Step();
        Assert.Equal((5120, 5, 5, gravity), (simulation.H0.raw, simulation.bounceCountMin, simulation.bounceCountMax, simulation.gFixed));
        Assert.False(panel.isOpenIn);

        (panel.success, panel.isOpenIn, panel.isBounceIn) = (true, true, true);
        Step();
        Assert.Equal((true, true, false), (simulation.isSuccess, simulation.isOpenIn, panel.isBounceIn));

        panel.success = false;
        Step(2);
        Assert.Equal((false, 100, isRecording ? 100 : 10), (simulation.isOpenIn, panel.fallInCount, simulation.FallInCount));
        new MatchValues().Enter();
    }
}
