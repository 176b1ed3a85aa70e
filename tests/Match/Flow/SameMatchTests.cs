namespace Courtlark.Match.Tests;

/// <summary>Copies of a match must never drift apart.</summary>
public class SameMatchTests
{
    static void Step(GameMatch match, int step)
    {
        var cmd = step % 40 == 0 ? (Command)(step / 40 % 43) : Command.None;
        match.Step(cmd, (InputDirection)(step / 25 % 18), step % 2 * match.m_homeTeam.GetMemberCount());
    }

    static List<int> Finish(GameMatch match)
    {
        match.OnDestroy();
        match.tracer.Assemble();
        return [.. match.tracer.traceData.trace_data.SelectMany(entry => entry.values.Prepend(entry.frame_and_type))];
    }

    static List<int> Trace(MatchType type, int players)
    {
        var match = TestMatch.Begin(TestMatch.Data(type, players, players));
        for (var step = 0; step < 1200; step++) Step(match, step);
        return Finish(match);
    }

    [Fact]
    public void A_match_is_the_same_after_another_one_and_beside_one()
    {
        var first = Trace(MatchType.MT_NORMAL, 3);
        Assert.True(first.Count > 1000);
        Trace(MatchType.MT_MASSBALL, 1);
        Assert.Equal(first, Trace(MatchType.MT_NORMAL, 3));

        var match = TestMatch.Begin(TestMatch.Data(MatchType.MT_NORMAL, 3, 3));
        var other = TestMatch.Begin(TestMatch.Data(MatchType.MT_GRABPOINT));
        for (var step = 0; step < 1200; step++)
        {
            Step(match, step);
            Step(other, step * 7);
        }
        Assert.Equal(first, Finish(match));
    }

    [Fact]
    public void A_step_allocates_nothing()
    {
        var data = TestMatch.Data(MatchType.MT_NORMAL, 3, 3);
        data.enable_trace = 0;
        var match = TestMatch.Begin(data);
        match.m_gameTime.m_gameMatchCountEnable = match.m_gameTime.m_game24CountEnable = false;
        match.m_stateMachine.SetState(MatchState.State.ePlaying);
        var turn = new TurnInfo();
        Run(100);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run(400);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 400 * 10);

        void Run(int steps)
        {
            for (var i = 0; i < steps; i++)
            {
                turn.turnID = match.curTurnID + 1;
                match.Update(turn);
            }
        }
    }
}
