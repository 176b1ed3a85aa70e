namespace Courtlark.Client.Tests;

/// <summary>From the hall through a whole practice game, with the player at the keys, and back.</summary>
public sealed class PracticeGameTests : ClientTest
{
    const Key Shoot = Key.Pad0, Pass = Key.Pad1;
    const int LongestMatch = 8000;

    static Client Client => GameSystem.Instance.mClient!;
    static GameMatch Match => Client.mCurMatch!;
    static Player Own => Match.GetMainRole("1")!;

    void StepUntil(Func<bool> done, int frames = 600)
    {
        for (var i = 0; i < frames && !done(); i++)
        {
            Thread.Sleep(1);
            Step();
        }
        Assert.True(done(), string.Join('\n', Lines.TakeLast(40)));
    }

    /// <summary>One turn, and a frame that plays it.</summary>
    static void Turn()
    {
        VirtualGameServer.Instance!.ForceExecCmd(Command.Null);
        Step(seconds: VirtualGameServer.TURN_LENGTH);
    }

    [Fact]
    public void A_practice_game_is_played_by_keys_to_its_end()
    {
        EnterGame();

        // The turns come when they are called for.
        VirtualGameServer.Instance!.timeScale = 0;
        var (ran, passed, shot) = (0, 0, 0);
        Key? held = null;
        void Hold(Key? key)
        {
            if (held == key)
                return;
            if (held is { } old)
                Input.Send(old, false);
            if (key is { } next)
                Input.Send(next, true);
            held = key;
        }

        var turns = 0;
        for (; turns < LongestMatch && !Match.IsInState(MatchState.State.eOver); turns++)
        {
            InputReader.Instance.player = Own;
            var before = Own.position;
            var withBall = Own.m_bWithBall && Match.IsInState(MatchState.State.ePlaying);
            Hold(!withBall ? null : ran < 20 ? Key.S : passed < 3 ? Pass : Shoot);
            Turn();
            if (Own.m_StateMachine.m_curState is not { } state)
                continue;
            ran += held == Key.S && Own.position != before ? 1 : 0;
            passed += held == Pass && state.m_eState == PlayerState.State.ePass ? 1 : 0;
            shot += held == Shoot && state.m_eState is PlayerState.State.eShoot or PlayerState.State.eLayup or PlayerState.State.eDunk ? 1 : 0;
        }
        File.WriteAllLines("/tmp/road.log", Lines);
        Assert.True(turns < LongestMatch && ran > 0 && passed > 0 && shot > 0, $"turns {turns}, ran {ran}, passed {passed}, shot {shot}, {Match.m_stateMachine.m_curState?.m_eState} {Match.m_gameTime.remainingTime}");
    }

    void EnterGame()
    {
        EngineFramework.Launch();
        Step(2);
        StepUntil(() => Scenes.First<UILoading>() == null);
        SceneManager.Instance.ChangeScene(GlobalConst.SCENE_HALL);
        StepUntil(() => Scenes.Active == GlobalConst.SCENE_HALL);
        var data = new MatchDetailData
        {
            match_type = MatchType.MT_NORMAL, league_type = LeagueType.LT_PRACTISE, scene_id = 1, match_time = 60, update_interval = 50, random_seed = 5,
            role_players = { new() { acc_id = "1", is_home_field = 1, roles = { new() { acc_id = "1", id = 1001, level = 1 }, new() { acc_id = "1", id = 1002, level = 1 }, new() { acc_id = "1", id = 1005, level = 1 } } } },
            npc_players = { new() { npc_id = 1, npc_roles = { new() { npc_role_id = 1002 }, new() { npc_role_id = 1003 }, new() { npc_role_id = 1004 } } } },
        };
        MatchMsgCenter.notifyGameStart = new() { match_data = data };
        MatchMsgCenter.ConnectGameServer(false, "", 0, 0);
        StepUntil(() => Client.mCurMatch != null);

        Client.mCurMatchView!.m_uiController = Assets.Load<SceneObject>("Prefab/GUI/UIController")!.Copy().GetBelow<UController>();
        Client.curClientState = Client.State.gaming;
        GameMsgSender.SendGameBegin();
        StepUntil(() => Match.running);
    }
}
