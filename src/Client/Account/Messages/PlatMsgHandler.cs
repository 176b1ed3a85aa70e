using System.Runtime.CompilerServices;

namespace Courtlark.Client;

/// <summary>The handlers of the platform server's messages.</summary>
public sealed partial class PlatMsgHandler : MsgHandler
{
    /// <summary>The messages that the client takes itself. All others are for scripts, or for services that start with the account.</summary>
    readonly HashSet<uint> own;

    /// <summary>What came for the scripts during a sign-in, mostly behind its loading screen; none at other times.</summary>
    Queue<Pack>? early;

    static NetworkManager Links => GameSystem.Instance.mNetworkManager!;

    public PlatMsgHandler()
    {
        m_strId = "ps";
        RegisterHandler(MsgID.EnterPlatRespID, PlatNetwork.Instance.EnterPlatRespHandle);
        RegisterHandler<LogoutResp>(MsgID.LogoutRespID, LogoutRespHandle);
        RegisterHandler<GatewayHandshakeResp>(MsgID.GatewayHandshakeRespID, HandleHandShake);

        // Match-flow messages are queued until no scene is loading.
        foreach (var id in (MsgID[])[MsgID.DestroyRoomID, MsgID.NotifyMatchInfoID, MsgID.NotifySelectFightRoleID, MsgID.NotifyEntryPrePareID,
            MsgID.MatchOverID, MsgID.NotifyGameStartID, MsgID.ExitGameRespID])
            RegisterHandler(id, MatchMsgCenter.AddProcessPack);
        RegisterHandler(MsgID.GameBeginRespID, MatchMsgCenter.HandleGameBeginResp);
        RegisterHandler(MsgID.InstructionBroadcastID, MatchMsgCenter.HandleBroadcast);
        RegisterHandler<ExitWatchResp>(MsgID.ExitWatchRespID, HanldeExitWatch);
        RegisterHandler<UpdateClientSettingResp>(MsgID.UpdateClientSettingRespID, OnUpdateClientSettingResp);
        RegisterHandler(MsgID.SyncCloudVoiceStateResID, BrivoVoiceManager.OnSyncCloudVoiceState);
        RegisterHandler(MsgID.ExitWatchGameRespID, MatchMsgCenter.ExitWatchGameRespHanlder);
        RegisterHandler(MsgID.NotifyDrelGodID, MatchMsgCenter.NotifyDrelGodHanlder);
        RegisterHandler(MsgID.SetPreSelectRoleRespID, MatchMsgCenter.HandleSetPreSelectRoleRespID);
        RegisterHandler(MsgID.SendWatchMatchEndRespID, MatchMsgCenter.SendWatchTimeResp);
        RegisterHandler<MessageMatchRecordRsp>(MsgID.MessageMatchRecordRspID, OnMatchRecordRsp);

        RegisterValues();
        RegisterGoods();
        RegisterRooms();
        RegisterRoles();
        RegisterSocial();
        var account = Account;
        RegisterHandler(MsgID.CorpsWeekAwardsUpdateID, account.HandleCorpsWeekAwardsUpdateID);
        RegisterHandler(MsgID.GetDrillInfoRespID, account.HandleGetDrillInfoRespID);
        RegisterHandler(MsgID.AddPropLevelRespID, account.HandleAddPropLevelRespID);
        RegisterHandler(MsgID.AddClassRespID, account.HandleAddClassRespID);
        RegisterHandler(MsgID.ResetDrillPointRespID, account.HandleResetDrillPointRespID);
        RegisterHandler(MsgID.UpdateTroopsInfoID, account.HandleUpdataTroopsData);
        // The server sends the master match's configuration under this id, in spite of its name.
        RegisterHandler(MsgID.AccessTokenUpdateID, account.HandleMasterMatchConfig);
        RegisterHandler(MsgID.PromotedApplyRespID, account.PromotedApplyResp);
        RegisterHandler(MsgID.NotifyGiftPackActivityID, account.HandlePackGift);
        RegisterHandler(MsgID.UpdateSignInfoID, account.UpdateSignInfo);
        own = [.. Known];
    }

    /// <summary>
    /// The scripts begin to listen in "LuaEnterGame", so what comes for them from here on waits until that has run. Messages left by a sign-in that
    /// didn't get that far are dropped: they may have been for another account.
    /// </summary>
    public void KeepForScripts() => early = [];

    public void HandOver()
    {
        var packs = early;
        early = null;
        foreach (var pack in packs ?? [])
            HandleMsg(pack);
    }

    public override bool HandleMsg(Pack pack)
    {
        if (early == null || own.Contains(pack.MessageID))
            return base.HandleMsg(pack);
        early.Enqueue(pack);
        return true;
    }

    /// <summary>A refusal is told to the player.</summary>
    static bool IsRefused(uint result)
    {
        if (result != 0)
            CommonFunction.ShowErrorMsg((int)result);
        return result != 0;
    }

    /// <summary>Logs an error when a record that a handler relies on is missing; the handler goes on without it.</summary>
    static T? Expected<T>(T? record, [CallerArgumentExpression(nameof(record))] string name = "", [CallerMemberName] string handler = "") where T : class =>
        record.OrError($"{handler}: {name} is missing.");

    static void LogoutRespHandle(LogoutResp answer)
    {
        var (result, type) = ((ErrorID)answer.result, (LogoutType)answer.type);
        Log.Info($"LogoutRespHandle(Plat), result:{result} type:{answer.type}");
        if (result is ErrorID.SUCCESS or >= ErrorID.NEED_TO_LOGOUT_IMMEDIATELY_CHANGE_CASH and <= ErrorID.NEED_TO_LOGOUT_IMMEDIATELY_INITACCOUNT
            && type is not (LogoutType.LOGOUT_HEARTBEAT or LogoutType.LOGOUT_REPEATED_LOGIN or LogoutType.LOGOUT_GAME_READY_TIMEOUT))
        {
            Links.ReturnToLogin(null);
            return;
        }
        if (type != LogoutType.LOGOUT_HEARTBEAT)
            Links.Exit();
        if (result == ErrorID.ERROR_CHEAT)
            Links.DisconnectPrompt(CommonFunction.GetConstString("KICK_CHEAT"));
        else if (result is ErrorID.LOGIN_ANOTHER_PLAYER or ErrorID.KICK_OFFLINE)
            Links.DisconnectPrompt(CommonFunction.GetConstString("KICK_OFFLINE"));
        else if (type == LogoutType.LOGOUT_HEARTBEAT)
            Links.ReconnectToPS();
        else if (type == LogoutType.LOGOUT_REPEATED_LOGIN)
            Links.PlayerGoOutEvent();
    }

    static void HanldeExitWatch(ExitWatchResp message)
    {
        if ((ErrorID)message.result == ErrorID.SUCCESS)
            MatchMsgCenter.SendLogout();
    }

    static void OnMatchRecordRsp(MessageMatchRecordRsp message) =>
        MatchReplayer.Instance.Initialize(message.data?.match_data, message.data?.frames?.frames ?? [], recordTurns: true);

    /// <summary>Keeps a setting with the account. It takes effect here when the server has confirmed it.</summary>
    public static void UpdateClientSettingReq(string key, string value) =>
        GameSystem.Instance.mNetworkManager?.m_platConn?.SendPack(0, new UpdateClientSettingReq { key = key, value = value }, MsgID.UpdateClientSettingReqID);

    static void OnUpdateClientSettingResp(UpdateClientSettingResp answer)
    {
        if (answer.result != 0)
            return;
        LuaHelper.SetPlayerSetting(answer.key, answer.value);
        var isOn = answer.value == "1";
        if (answer.key == "MatchPermission_1")
            LuaHelper.isOpenGameSir = isOn;
        else if (answer.key == "MatchPermission_2")
            LuaHelper.isOpenMic = isOn;
        else if (answer.key == "MatchPermission_3")
            LuaHelper.isOpenBlueTooth = isOn;
        LuaScriptMgr.Instance?.CallRequired("PrivacySettings.OnCallPermissionCallback");
    }

    static void HandleHandShake(GatewayHandshakeResp answer) => Links.HandleHandShake(NetworkConnType.ePlatformServer, answer);
}
