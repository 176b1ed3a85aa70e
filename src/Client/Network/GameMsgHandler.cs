using vesk.proto.msg.core.conv;

namespace Courtlark.Client;

/// <summary>Takes the messages that the game server sends. The local game server hears the client's requests through it, too, on its own thread.</summary>
public sealed class GameMsgHandler : MsgHandler
{
    public GameMsgHandler()
    {
        m_strId = "gs";
        RegisterClientSide();
        RegisterLocalServerSide();
    }

    /// <summary>What a game server sends; handled on the main thread.</summary>
    void RegisterClientSide()
    {
        RegisterHandler(MsgID.EnterGameSrvRespID, MatchMsgCenter.OnEnterGameSrv);
        RegisterHandler(MsgID.GameBeginRespID, MatchMsgCenter.HandleGameBeginResp);
        RegisterHandler(MsgID.InstructionBroadcastID, MatchMsgCenter.HandleBroadcast);
        RegisterHandler<PlayFrame>(MsgID.PlayFrameID, HandleNewTurn);
        RegisterHandler<GetWatchPlayFrameResp>(MsgID.GetWatchPlayFrameRespID, HanleWatchPlayFrame);
        RegisterHandler<NextPlayFrameResp>(MsgID.NextPlayFrameRespID, HandleNextPlayFrameResp);
        RegisterHandler<BroadcastFrameSync>(MsgID.BroadcastFrameSyncID, HandleFrameSyncBroadcast);
        RegisterHandler<GatewayHandshakeResp>(MsgID.GatewayHandshakeRespID,
            answer => GameSystem.Instance.mNetworkManager!.HandleHandShake(NetworkConnType.eGameServer, answer));
        RegisterHandler<LogoutResp>(MsgID.LogoutRespID, LogoutRespHandle);
    }

    /// <summary>What the client asks of the local game server; handled on that server's thread.</summary>
    void RegisterLocalServerSide()
    {
        RegisterHandler(MsgID.EnterGameSrvID, MatchMsgCenter.HandleEnterGameSrvReq);
        RegisterHandler(MsgID.GameBeginReqID, MatchMsgCenter.HandleGameBeginReq);
        RegisterHandler(MsgID.InstructionReqID, MatchMsgCenter.HandleInstructionReq);
        RegisterHandler<ClientInput>(MsgID.ClientInputID, HandleClientInput);
        RegisterHandler<MissFrameReq>(MsgID.MissFrameReqID, HandleMissFrameReq);
    }

    static void HandleClientInput(ClientInput message) => VirtualGameServer.Instance?.AddInput(message);

    static void HandleMissFrameReq(MissFrameReq message) => VirtualGameServer.Instance?.OnReqMissedFrame(message);

    static void HandleNewTurn(PlayFrame message)
    {
        Queue(message);
        NetworkProfiler.Instance.CalcPingValue(message);
    }

    static void Queue(PlayFrame message) => TurnController.Instance.turnManager?.NewTurn(message.frames.ConvertAll(Converter.ToCore));

    static void HandleNextPlayFrameResp(NextPlayFrameResp message)
    {
        Log.Info($"HandleNextPlayFrameResp, result: {message.result}");
        if (message.frames is { } batch)
        {
            if (MainPlayer.Instance.inPvpJoining)
            {
                if (batch.frames is not [var first, ..] || batch.frames is not [.., var last])
                {
                    Log.Error("No frame in msg PlayFrame.");
                    return;
                }
                Log.Info($"HandleNextPlayFrameResp, {first.frame_num} - {last.frame_num}, Count:{batch.frames.Count}");
            }
            Queue(batch);
        }
        var helper = ReconnectHelper.Instance;
        if ((ErrorID)message.result == ErrorID.GAME_NEXT_CONTINUE && !helper.Replaying)
            helper.OnReplayBegin();
        else if ((ErrorID)message.result == ErrorID.SUCCESS && helper.Replaying)
            helper.OnReplayEnd();
    }

    static void HanleWatchPlayFrame(GetWatchPlayFrameResp message)
    {
        Log.Info($"Handle watch play frame:{message.result}");
        var result = (ErrorID)message.result;
        if (result is not (ErrorID.SUCCESS or ErrorID.WATCH_ALREADY_OVER or ErrorID.WATCH_FRAME_END))
        {
            Log.Error("Handle Watch Play Frame Error!");
            return;
        }
        if (message.play_frame is { } batch)
            Queue(batch);
        if (result == ErrorID.SUCCESS)
            WatchManager.Instance.RequestWatchPlayFrame(0);
        else if (result == ErrorID.WATCH_ALREADY_OVER)
        {
            Log.Warning("Watch_ALREADY_OVER");
            WatchManager.Instance.AllProcessLoaded = true;
        }
        else
            Log.Warning("WatchFrameEnd");
    }

    static void HandleFrameSyncBroadcast(BroadcastFrameSync message) => TurnController.Instance.HandleFrameSync(message);

    static void LogoutRespHandle(LogoutResp message)
    {
        var type = (LogoutType)message.type;
        Log.Info($"LogoutRespHandle(Game), result:{message.result} type:{type}");
        var links = GameSystem.Instance.mNetworkManager!;
        switch (type)
        {
            case LogoutType.LOGOUT_SERVER_OFFLINE:
            case LogoutType.LOGOUT_GAME_READY_TIMEOUT:
                links.m_gameConn?.SetEventState(NetworkConn.NetworkEvent.disconnected, type.ToString());
                break;
            case LogoutType.LOGOUT_GAME_OVER:
                MatchMsgCenter.WaitExitGame();
                links.CloseGameServerConn();
                if (ReconnectHelper.Instance.Replaying)
                    ReconnectHelper.Instance.OnReplayOver();
                break;
            case LogoutType.GAME_NO_SYNC:
                TurnController.Instance.SaveTraceData();
                CommonFunction.ShowPopupMsg(CommonFunction.GetConstString("STR_GAME_NO_SYNC"), null, links.ReturnToLogin);
                break;
            default:
                LeaveOthersMatch();
                break;
        }
    }

    /// <summary>The game server has let a spectator or referee go, or has never had him.</summary>
    public static void LeaveOthersMatch()
    {
        GameSystem.Instance.mNetworkManager!.CloseGameServerConn();
        if (ReconnectHelper.Instance.Replaying)
            ReconnectHelper.Instance.OnReplayEnd();
        if (GameSystem.Instance.mClient?.mCurMatch is not { } match)
            return;
        if (match.isWatching)
            LuaScriptMgr.Instance?.CallLuaFunction("ExitWatchGame");
        else if (match.isReferee)
            LuaScriptMgr.Instance?.CallLuaFunction("ExitRefereeGame", match.matchType, match.leagueType, match.isFinalWatchGame);
    }
}
