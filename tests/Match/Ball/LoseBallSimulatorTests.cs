using CsCheck;

namespace Courtlark.Match.Tests;

public class LoseBallSimulatorTests
{
    static readonly Number RADIUS = new(0, 123);
    static readonly Number STEP = Number.Raw(51);

    /// <summary>Gravity belongs to a match, and another test's may still be current.</summary>
    public LoseBallSimulatorTests() => new MatchValues().Enter();

    [Fact]
    public void A_dropped_ball_bounces_lower_each_time_and_comes_to_rest()
    {
        var simulator = new LoseBallSimulator();
        var start = new Vector3(1, 3, 2);
        var speeds = new List<int>();
        var result = simulator.DoSimulate(start, Vector3.zero, Number.zero, 20);
        foreach (var contact in result.events)
            speeds.Add(contact.fEventParam.raw);

        Assert.True(speeds.Count > 4);
        Assert.Equal(speeds.OrderByDescending(speed => speed), speeds);
        Assert.Equal(new Vector3(1, RADIUS, 2), result.vecPos);
        Assert.Equal(Vector3.zero, result.vecVel);
        Assert.True(result.bStop);
    }

    [Fact]
    public void Each_floor_contact_is_told_in_one_window_only()
    {
        var simulator = new LoseBallSimulator();
        var start = new Vector3(0, 2, 0);
        var velocity = new Vector3(1, 3, 0);
        var whole = simulator.DoSimulate(start, velocity, Number.zero, 4).events.Select(contact => contact.fTime).ToList();

        var stepped = new List<Number>();
        for (var time = Number.zero; time < 4; time += STEP)
            stepped.AddRange(simulator.DoSimulate(start, velocity, time, Math.Min(time + STEP, 4)).events.Select(contact => contact.fTime));

        // The roots are coarse: a contact moves a little when its flight is cut elsewhere.
        Assert.Equal(whole.Count, stepped.Count);
        Assert.All(whole.Zip(stepped), pair => Assert.True(Math.Abs(pair.First - pair.Second) <= Number.Raw(33)));
    }

    [Fact]
    public void From_any_start_the_ball_never_jumps_and_ends_at_rest()
    {
        var gen = Gen.Select(Gen.OneOf(Gen.Const(900), Gen.Const(922), Gen.Const(1100)), Gen.Int[0, 5000], Gen.Int[-9000, 9000], Gen.Int[-6000, 6000]);
        gen.Sample(start =>
        {
            var (gravity, height, up, along) = start;
            ShootSimulation.Instance.gFixed = Number.Raw(gravity);
            var simulator = new LoseBallSimulator();
            var from = new Vector3(0, RADIUS + Number.Raw(height), 0);
            var velocity = new Vector3(Number.Raw(along), Number.Raw(up), Number.zero);
            var last = from;
            for (var time = Number.zero; time < 12; time += STEP)
            {
                var now = simulator.DoSimulate(from, velocity, time, time + STEP).vecPos;
                // The fastest fall from the highest start stays below 16 m/s.
                Assert.True((now - last).magnitude < 16 * STEP + Number.Raw(60), $"jump of {(now - last).magnitude} at {time}");
                Assert.True(now.y >= RADIUS);
                last = now;
            }
            Assert.True(simulator.DoSimulate(from, velocity, 29, 30).bStop);
        });
    }
}
