/*
 * Connects the messages of the platform server to the code that answers them. The constructor
 * fills the whole table: matches go to MatchMsgCenter, goods, roles and social matters to their
 * own Register methods, and some straight to methods of the account. The handlers here look after
 * the link itself, from the handshake that makes it usable to the logout that decides between the
 * login screen, a prompt and a reconnection.
 */
namespace Courtlark.Client;

/// <summary>Hears what the platform server sends.</summary>
public sealed partial class PlatMsgHandler : MsgHandler
{
    /// <summary>
    /// Needs PlatNetwork.Instance and Account to exist, since methods of both are bound here.
    /// </summary>
    public PlatMsgHandler()
    {
        m_strId = "ps";
        RegisterHandler(MsgID.EnterPlatRespID, PlatNetwork.Instance.EnterPlatRespHandle);
        RegisterHandler(MsgID.LogoutRespID, LogoutRespHandle);
        RegisterHandler(MsgID.GatewayHandshakeRespID, HandleHandShake);

        // What leads into a match or out of it waits until the client can take it.
        foreach (var id in (MsgID[])[MsgID.DestroyRoomID, MsgID.NotifyMatchInfoID, MsgID.NotifySelectFightRoleID, MsgID.NotifyEntryPrePareID,
            MsgID.MatchOverID, MsgID.NotifyGameStartID, MsgID.ExitGameRespID])
            RegisterHandler(id, MatchMsgCenter.AddProcessPack);
        // Unlike the ids above, these go to their handlers directly and don't pass through
        // AddProcessPack.
        RegisterHandler(MsgID.GameBeginRespID, MatchMsgCenter.HandleGameBeginResp);
        RegisterHandler(MsgID.InstructionBroadcastID, MatchMsgCenter.HandleBroadcast);
        RegisterHandler(MsgID.ExitWatchRespID, HanldeExitWatch);
        RegisterHandler(MsgID.SyncCloudVoiceStateResID, BrivoVoiceManager.OnSyncCloudVoiceState);
        RegisterHandler(MsgID.ExitWatchGameRespID, MatchMsgCenter.ExitWatchGameRespHanlder);
        RegisterHandler(MsgID.NotifyDrelGodID, MatchMsgCenter.NotifyDrelGodHanlder);
        RegisterHandler(MsgID.SetPreSelectRoleRespID, MatchMsgCenter.HandleSetPreSelectRoleRespID);
        RegisterHandler(MsgID.SendWatchMatchEndRespID, MatchMsgCenter.SendWatchTimeResp);

        RegisterValues();
        RegisterGoods();
        RegisterRoles();
        RegisterSocial();
        // The methods below are bound to the object that Account gives at this moment. If another
        // object took its place later, these messages would still go to the old one.
        var account = Account;
        RegisterHandler(MsgID.CorpsWeekAwardsUpdateID, account.HandleCorpsWeekAwardsUpdateID);
        RegisterHandler(MsgID.GetDrillInfoRespID, account.HandleGetDrillInfoRespID);
        RegisterHandler(MsgID.AddPropLevelRespID, account.HandleAddPropLevelRespID);
        RegisterHandler(MsgID.AddClassRespID, account.HandleAddClassRespID);
        RegisterHandler(MsgID.ResetDrillPointRespID, account.HandleResetDrillPointRespID);
        RegisterHandler(MsgID.UpdateTroopsInfoID, account.HandleUpdataTroopsData);
        // Its name says something else; this is what the server sends under it.
        RegisterHandler(MsgID.AccessTokenUpdateID, account.HandleMasterMatchConfig);
        RegisterHandler(MsgID.PromotedApplyRespID, account.PromotedApplyResp);
        RegisterHandler(MsgID.NotifyGiftPackActivityID, account.HandlePackGift);
        RegisterHandler(MsgID.UpdateSignInfoID, account.UpdateSignInfo);
    }

    /// <summary>The link counts as connected from here on, whatever the result.</summary>
    static void HandleHandShake(Pack pack)
    {
        var answer = pack.Deserialize<GatewayHandshakeResp>();
        if (answer.result == 0)
            Log.Info("Plat connected!");
        // Set even when there is no link to mark as connected.
        NetworkProfiler.Instance.LimitTimeout(NetworkConnType.ePlatformServer, answer.heartbeat_timeout);
        if (GameSystem.Instance.mNetworkManager?.m_platConn is not { } link)
            return;
        // The key goes in before the event, so it is in place for whatever the connected state
        // sets off.
        link.setSecretKey(answer.secret_key);
        link.SetEventState(NetworkConn.NetworkEvent.connected, "Plat Handshake");
    }

    static void LogoutRespHandle(Pack pack)
    {
        var answer = pack.Deserialize<LogoutResp>();
        var (result, type) = ((ErrorID)answer.result, (LogoutType)answer.type);
        Log.Info($"LogoutRespHandle(Plat), result:{result} type:{answer.type}");
        var links = GameSystem.Instance.mNetworkManager!;
        // Success, or an error within the range with both ends included, leads back to login
        // unless the type is one of these three. Success with LOGOUT_HEARTBEAT goes on below and
        // ends in ReconnectToPS.
        if (result is ErrorID.SUCCESS or >= ErrorID.NEED_TO_LOGOUT_IMMEDIATELY_CHANGE_CASH and <= ErrorID.NEED_TO_LOGOUT_IMMEDIATELY_INITACCOUNT
            && type is not (LogoutType.LOGOUT_HEARTBEAT or LogoutType.LOGOUT_REPEATED_LOGIN or LogoutType.LOGOUT_GAME_READY_TIMEOUT))
        {
            links.ReturnToLogin(null);
            return;
        }
        // A lost heartbeat is left out because it may still lead to a reconnection.
        if (type != LogoutType.LOGOUT_HEARTBEAT)
            links.Exit();
        // The error is looked at before the type, so a player who was kicked gets the prompt and
        // no reconnection, even with LOGOUT_HEARTBEAT. LOGOUT_GAME_READY_TIMEOUT has no branch:
        // after Exit nothing more happens, unless one of these errors came with it.
        if (result == ErrorID.ERROR_CHEAT)
            links.DisconnectPrompt(CommonFunction.GetConstString("KICK_CHEAT"));
        else if (result is ErrorID.LOGIN_ANOTHER_PLAYER or ErrorID.KICK_OFFLINE)
            links.DisconnectPrompt(CommonFunction.GetConstString("KICK_OFFLINE"));
        else if (type == LogoutType.LOGOUT_HEARTBEAT)
            links.ReconnectToPS();
        else if (type == LogoutType.LOGOUT_REPEATED_LOGIN)
            links.PlayerGoOutEvent();
    }

    /// <summary>
    /// Logs out of the match once the server has agreed; a refusal changes nothing.
    /// </summary>
    static void HanldeExitWatch(Pack pack)
    {
        if ((ErrorID)pack.Deserialize<ExitWatchResp>().result == ErrorID.SUCCESS)
            MatchMsgCenter.SendLogout();
    }
}
