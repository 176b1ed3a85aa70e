namespace Courtlark.Client.Tests;

/// <summary>A client that can begin a practice game in which turns come when the test calls for them.</summary>
public abstract class PlayTest : ClientTest
{
    /// <summary>So long do the matches here take.</summary>
    const uint SECONDS = 60;

    protected static Client Client => GameSystem.Instance.mClient!;
    protected static GameMatch Match => Client.mCurMatch!;
    protected static UController Controller => Client.mCurMatchView!.m_uiController!;

    /// <summary>The one whom the player controls.</summary>
    protected static Player Own => Match.GetMainRole("1")!;

    protected void StepUntil(Func<bool> done, int frames = 600)
    {
        for (var i = 0; i < frames && !done(); i++)
        {
            Thread.Sleep(1);
            Step();
        }
        Assert.True(done(), string.Join('\n', Lines.TakeLast(12)));
    }

    /// <summary>One turn, and a frame that plays it.</summary>
    protected static void Turn()
    {
        VirtualGameServer.Instance!.ForceExecCmd(Command.Null);
        Step(seconds: VirtualGameServer.TURN_LENGTH);
    }

    protected void EnterHall()
    {
        EngineFramework.Launch();
        Step(2);
        StepUntil(() => Scenes.First<UILoading>() == null);
        SceneManager.Instance.ChangeScene(GlobalConst.SCENE_HALL);
        StepUntil(() => Scenes.Active == GlobalConst.SCENE_HALL);
    }

    protected static MatchDetailData GameData() => new()
    {
        match_type = MatchType.MT_NORMAL,
        league_type = LeagueType.LT_PRACTISE,
        scene_id = 1,
        match_time = SECONDS,
        update_interval = 50,
        random_seed = 5,
        role_players = { new() { acc_id = "1", is_home_field = 1, roles = { Role(1001), Role(1002), Role(1005) } } },
        npc_players = { new() { npc_id = 1, npc_roles = { new() { npc_role_id = 1002 }, new() { npc_role_id = 1003 }, new() { npc_role_id = 1004 } } } },
    };

    static RoleInfoCore Role(uint id) => new() { acc_id = "1", id = id, level = 1 };

    protected void BeginGame()
    {
        EnterHall();
        Client.CreateLocalGame(MatchType.MT_NORMAL, LeagueType.LT_PRACTISE, [.. MainPlayer.Instance.RoleList.Select(role => role.ID)]);
        MatchMsgCenter.notifyGameStart!.match_data!.match_time = SECONDS;
        BeginLoadedGame();
    }

    protected void BeginLoadedGame()
    {
        StepUntil(() => Client.mCurMatch != null);
        Scenes.Find("UIRoot(Clone)/BasePanel/UIHall(Clone)")?.DestroyNow();
        var screen = Assets.Load<SceneObject>("Prefab/GUI/UIController")!.Copy();
        Client.mCurMatchView!.m_uiController = screen.GetBelow<UController>();
        Client.mInputManager.UiJoystick = screen.GetBelow<UIJoystick>();
        Client.curClientState = Client.State.gaming;
        GameMsgSender.SendGameBegin();
        VirtualGameServer.Instance!.timeScale = 0;
        StepUntil(() => Match.running);
        InputReader.Instance.player = Own;
    }
}
