using CsCheck;

namespace Courtlark.Match.Tests;

public class ShootSimulationTests
{
    static readonly Vector3 rim = new(0, new Number(3, 100), new Number(9, 400));

    static ShootSimulation Simulation()
    {
        new MatchValues().Enter();
        var simulation = ShootSimulation.Instance;
        simulation.Init(rim, new Number(0, 236), new Number(0, 123));
        return simulation;
    }

    [Fact]
    public void A_shot_into_the_open_ring_is_one_arc_over_the_chosen_height()
    {
        var simulation = Simulation();
        simulation.isSuccess = true;
        simulation.isAddMiddleState = false;
        var solution = new ShootSolution(0);
        simulation.CalcShootSolution(new Vector3(0, 2, 4), new Random(1), solution);

        var arc = Assert.IsType<ShootSolution.SShootCurve>(Assert.Single(solution.m_ShootCurveList));
        Assert.True(solution.m_bSuccess);
        // The square root is coarse, so an arc ends up to a hand's breadth off.
        Assert.Equal(4.7, (double)arc.GetHighestPosition().y, 0.1);
        Assert.True((solution.m_vFinPos - rim).magnitude < new Number(0, 200));
        Assert.True(solution.m_vFinVel.y < Number.zero);
    }

    [Fact]
    public void Every_setting_gives_a_whole_flight()
    {
        var gen = Gen.Select(Gen.Int[0, 63], Gen.Int[3300, 6000], Gen.Int[-6000, 6000], Gen.Int[0, 9000], Gen.Int[1, 1_000_000]);
        gen.Sample(settings =>
        {
            var (flags, height, x, z, seed) = settings;
            var simulation = Simulation();
            simulation.isSuccess = (flags & 1) != 0;
            simulation.isOpenIn = (flags & 2) != 0;
            simulation.isBounceIn = (flags & 4) != 0;
            simulation.isForward = (flags & 8) != 0;
            simulation.isAddMiddleState = (flags & 16) != 0;
            simulation.isRandomEnd = (flags & 32) != 0;
            simulation.H0 = new Number(0, height);
            var solution = new ShootSolution(0);
            simulation.CalcShootSolution(new Vector3(new Number(0, x), 2, new Number(0, z)), new Random(seed), solution);

            Assert.InRange(solution.m_ShootCurveList.Count, 1, 21);
            Assert.Equal(solution.m_fTime, solution.m_ShootCurveList.Aggregate(Number.zero, (time, curve) => time + curve.GetfTime()));
            Assert.True((solution.m_vFinPos - rim).magnitude < 3, $"ends at {solution.m_vFinPos}");
        }, iter: 2000);
    }

    [Fact]
    public void A_start_can_be_reused_only_after_it_was_recorded()
    {
        var simulation = Simulation();
        simulation.SetRecordState(ShootSimulation.RecordState.ModifyCurve);
        Assert.Equal(ShootSimulation.RecordState.None, simulation.currentState);
        simulation.initPos = Vector3.one;
        simulation.SetRecordState(ShootSimulation.RecordState.ModifyCurve);
        Assert.Equal(ShootSimulation.RecordState.ModifyCurve, simulation.currentState);
    }
}
