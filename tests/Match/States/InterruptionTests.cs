using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

/// <summary>
/// Players are pushed, knocked, crossed and robbed at random. Whatever happened to them, left alone they soon stand,
/// hold the ball or run, and move when the stick does.
/// </summary>
public class InterruptionTests
{
    static readonly State[] reactions =
    [
        State.eStand, State.eHold, State.eRun, State.eRush, State.eKnocked, State.eFallLostBall, State.eFallGround, State.ePickup,
        State.eCatch, State.eStolen, State.eCrossed, State.eBackToStand, State.eBackTurnRun, State.eBackBlock, State.eDefenseCross,
        State.eDisturb, State.eBackCompete, State.eCrossedDown, State.eBackDown, State.eDefense, State.eBePickAndRoll,
        State.eBackToBackForward, State.eBoxoutCompete, State.eBoxoutKnocked, State.eBlocked, State.eBlockFail,
        State.eDefenseCrossStealBall, State.eDefenseCrossStealBallEarly, State.eFall, State.eDunkHitFall,
    ];

    readonly GameMatch match = TestMatch.Begin(TestMatch.Data(MatchType.MT_NORMAL, 3, 3));

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Nobody_stays_frozen(int seed)
    {
        var random = new System.Random(seed);
        var players = match.playerMgr.m_Players;
        foreach (var player in players)
        {
            player.operMode = Player.OperMode.None;
            player.m_enableMovement = true;
            player.m_StateMachine.SetState(State.eStand);
        }
        for (var round = 0; round < 60; round++)
        {
            for (var step = random.Next(100); step >= 0; step--)
            {
                Interrupt(players[random.Next(6)], players[random.Next(6)], random);
                Step();
            }
            foreach (var player in players)
                Steer(player, -1, MoveType.eMT_Stand);
            for (var step = 0; step < 120; step++)
                Step();
            Assert.All(players, player => Assert.True(player.m_StateMachine.m_curState is { m_eState: State.eStand or State.eHold },
                $"{player} is left in {player.m_StateMachine.m_curState?.m_eState}."));
            AssertMoves(players.Find(player => !player.m_bWithBall)!, random.Next(16));
        }
    }

    void Step()
    {
        foreach (var player in match.playerMgr.m_Players)
            player.GameUpdate(match.deltaTime);
        match.playerMgr.GameLateUpdate(match.deltaTime);
    }

    static void Steer(Player player, int direction, MoveType moveType)
    {
        player.m_dir = direction;
        player.m_moveType = moveType;
    }

    void AssertMoves(Player player, int direction)
    {
        foreach (var other in match.playerMgr.m_Players)
            other.position = new Vector3(2 * other.index - 5, 0, 12);
        var start = new Vector3(0, 0, 5);
        player.position = start;
        Steer(player, direction, MoveType.eMT_Run);
        for (var step = 0; step < 10; step++)
            Step();
        Assert.True((player.position - start).magnitude > Number.half, $"{player} doesn't move from {player.m_StateMachine.m_curState?.m_eState}.");
        Steer(player, -1, MoveType.eMT_Stand);
    }

    void Interrupt(Player player, Player other, System.Random random)
    {
        Steer(player, random.Next(-1, 16), (MoveType)random.Next(1, 5));
        player.m_toSkillInstance = random.Next(3) == 0 ? player.m_skillSystem.GetSkillInstanceById(1081) : null;
        if (random.Next(8) == 0 && match.mCurScene.mBall is { } ball)
        {
            ball.m_owner?.DropBall(Vector3.zero);
            player.GrabBall(ball, random.Next(2) == 0);
        }
        if (random.Next(4) != 0)
            return;
        var state = player.m_StateMachine.GetState(reactions[random.Next(reactions.Length)]);
        switch (state)
        {
            case DefenseCrossSlide slide:
                slide.crosser = other;
                slide.targetPos = other.position;
                slide.time = new Number(random.Next(2000));
                (slide as PlayerState_DefenseCross)?.InitState(random.Next(2) == 0);
                (slide as DefenseCrossSteal)?.InitState();
                break;
            case PlayerState_BoxoutKnocked knocked:
                knocked.m_dir = (EDirection)random.Next(10);
                knocked.m_bPush = random.Next(2) == 0;
                break;
            case PlayerState_DunkHitFall fall:
                fall.Attacker = random.Next(2) == 0 ? other : null;
                break;
            case PlayerState_Knocked knocked:
                knocked.m_bToHoldBall = random.Next(2) == 0;
                break;
        }
        if (state is PlayerState_Catch or PlayerState_Pickup)
            player.m_StateMachine.SetParallalState(state, random.Next(2) == 0);
        else
            player.m_StateMachine.SetState(state, random.Next(2) == 0);
    }
}
