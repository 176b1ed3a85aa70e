/*
 * Turns the platform's sign-in answer into a running session. EnterPlatRespHandle stores the
 * answer, unpauses the client, queues the tables and reaches EnterGame, at once or through the
 * loading screen's callback. EnterGame takes no argument and reads respInfo, so the answer must be
 * stored before it runs.
 */
namespace Courtlark.Client;

/// <summary>The way into the game, once the platform has accepted the player.</summary>
public sealed class PlatNetwork : Singleton<PlatNetwork>
{
    static readonly EnumConfigGroup[] groupsAfterSignIn = [EnumConfigGroup.Common, EnumConfigGroup.Hall, EnumConfigGroup.Match, EnumConfigGroup.TOVIK];

    public EnterPlatResp? respInfo;
    public Action? onReconnected;

    /// <summary>The platform's answer: the account comes first, then the tables behind the loading screen, then the hall.</summary>
    public void EnterPlatRespHandle(EnterPlatResp answer)
    {
        respInfo = answer;
        GameSystem.Instance.mClient!.pause = false;
        foreach (var group in groupsAfterSignIn)
            ConfigManager.Instance.QueueParseGroupAsync(group);
        MainPlayer.Instance.SetPreBaseInfo(answer.info!);
        PersistentMessagesHandler.Register();
        // Without a parse under way, or when no loading screen can be had, the game is entered
        // directly, so a missing screen cannot hold the player back.
        if (ConfigManager.Instance.IsParsing() && UIManager.Instance!.ShowUI(UILayers.LoginLoading)?.Get<UILoading>() is { } loading)
            loading.RegisterOnLoadEnded(EnterGame);
        else
            EnterGame();
        // Runs even when EnterGame is only registered with the loading screen, so a handler cannot
        // count on the hall being open.
        onReconnected?.Invoke();
    }

    public void EnterGame()
    {
        if (respInfo is not { } answer)
        {
            Log.Error("Enter game failed with empty info");
            return;
        }
        var client = GameSystem.Instance.mClient!;
        // A client that is loading or playing a match keeps its state, so a second sign-in does
        // not pull it out of the match.
        if (client.curClientState is not (Client.State.gameLoading or Client.State.gaming))
            client.curClientState = Client.State.hall;
        var account = MainPlayer.Instance;
        account.AccountID = answer.player_id;
        account.CreateStep = answer.create_step;
        account.SetBaseInfo(answer.info!);
        account.Icon = answer.info!.icon;
        BroadcastEventEngine.Publish(BroadcastEventID.EnterGame);
        // The hall is opened only from the startup scene; elsewhere the account is refreshed and
        // the current screen stays.
        if (Scenes.Active == GlobalConst.SCENE_STARTUP)
        {
            client.Reset();
            Log.Info("EnterGame: EnterHall");
            LuaScriptMgr.Instance?.CallLuaFunction("jumpToUI", "UIHall");
        }
        GameSystem.Instance.mNetworkManager!.CurrentGameState = GameState.InGame;
    }

    /// <summary>A tester's command.</summary>
    public void GMCommondExcuReq(GMCommondExcu request) =>
        GameSystem.Instance.mNetworkManager?.m_platConn?.SendPack(0, request, MsgID.GMCommondExcuID);
}
