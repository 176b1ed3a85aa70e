using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

/// <summary>Everybody presses buttons at random, and some are knocked over in the middle of it. In the end all can move again.</summary>
public class SkillInterruptionTests
{
    static readonly State[] knocks = [State.eKnocked, State.eFallLostBall, State.eFallGround, State.eBackDown, State.eBlocked, State.eStolen, State.eStand];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Nobody_stays_frozen(int seed)
    {
        var random = new System.Random(seed);
        var stage = new ActionStage(seed);
        var players = stage.Match.playerMgr.m_Players;
        foreach (var player in players)
            player.m_enablePickupDetector = true;
        for (var round = 0; round < 40; round++)
        {
            stage.GiveBall(players[random.Next(6)]);
            List<string> log = [];
            foreach (var player in players)
            {
                player.m_StateMachine.onStateChanged = (from, to) => log.Add($"{player.index} {from?.m_eState}>{to.m_eState}");
                if (random.Next(2) == 0)
                    stage.Place(player, random.Next(-6, 7), random.Next(0, 12));
            }
            for (var step = random.Next(200); step >= 0; step--)
            {
                var player = players[random.Next(6)];
                player.m_toSkillInstance = player.m_skillSystem.GetValidSkillInMatch((Command)random.Next(1, 42), (EDirection)random.Next(1, 10));
                if (random.Next(10) == 0)
                    players[random.Next(6)].m_StateMachine.SetState(knocks[random.Next(knocks.Length)]);
                stage.Step();
            }
            stage.Step(200);
            Assert.All(players, player => Assert.True(
                player is { m_enableMovement: true, m_enableAction: true, m_StateMachine.m_curState.m_eState: State.eStand or State.eHold or State.eRun },
                $"round {round}: {player.m_StateMachine.m_curState?.m_eState} {player.m_enableMovement} {player.m_enableAction}\n"
                + string.Join('\n', log.Where(line => line[0] == '0' + player.index).TakeLast(8))));
        }
    }
}
