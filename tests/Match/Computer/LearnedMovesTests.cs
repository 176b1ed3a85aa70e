using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

/// <summary>What the roles have learned, done by a person on the game's own tables and clips.</summary>
[Collection(OwnTables.Alone)]
public class LearnedMovesTests : IClassFixture<PlayTables>
{
    static GameMatch Begin(uint role, bool withBall)
    {
        var data = TestMatch.Data(MatchType.MT_NORMAL, 1, 0, LeagueType.LT_ENTERTAINMENT);
        data.role_players[0].roles[0].id = role;
        for (uint i = 0; i < 5; i++)
            data.npc_players.Add(new() { npc_id = i + 1, is_home_field = i < 2 ? 1u : 0, npc_roles = { new() { npc_role_id = 1001 + (role + i) % 10 } } });
        var match = TestMatch.Begin(data);
        match.StepTo(MatchState.State.ePlaying);
        for (var i = 0; i < 4000; i++)
        {
            var player = match.GetMainRole("100")!;
            if (match.IsInState(MatchState.State.ePlaying) && player.m_team.m_role == GameMatch.MatchRole.eOffense && !match.m_ruler.m_bToCheckBall
                && player.m_bWithBall == withBall && match.mCurScene.mBall is { m_ballState: BallState.eUseBall }
                && player.m_StateMachine.m_curState!.m_eState is State.eStand or State.eRun or State.eHold && player.area is Area.eNear or Area.eFar or Area.eMiddle)
                return match;
            // Somebody who holds still is taken over by the computer.
            match.Step(dir: (InputDirection)(1 + i / 20 % 16));
        }
        throw new InvalidOperationException($"{role} never gets there.");
    }

    [Theory]
    [InlineData(1002u, Command.FakeShootAndLayup, State.eFakeShootAndLayup, State.eLayup)]
    [InlineData(1006u, Command.FakeAttackAndPass, State.eFakeAttackAndPass, State.ePass)]
    [InlineData(1007u, Command.AlternateDribble, State.eCrossOver, State.eStand)]
    [InlineData(1003u, Command.CrossTurn, State.eCrossOver, State.eStand)]
    [InlineData(1003u, Command.CutIn, State.eCutIn, State.eStand)]
    public void A_learned_move_starts_and_leads_on(uint role, Command command, State first, State next)
    {
        using var log = new LogCapture();
        var match = Begin(role, command != Command.CutIn);
        var player = match.GetMainRole("100")!;
        if (command is Command.FakeShootAndLayup or Command.FakeAttackAndPass)
            player.position = new Vector3(1, 0, 10);
        match.Step();
        match.Step(command);
        match.Step(command);
        List<State> states = [];
        for (var i = 0; i < 60 && states.LastOrDefault() != next; i++)
        {
            if (player.m_StateMachine.m_curState!.m_eState is var state && state != states.LastOrDefault()) states.Add(state);
            match.Step();
        }
        Assert.Contains(first, states);
        Assert.Contains(next, states.SkipWhile(state => state != first));
        Assert.Empty(log.Errors);
    }
}
