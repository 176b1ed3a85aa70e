using vesk.proto.msg.core.conv;

namespace Courtlark.Client;

/// <summary>Sends messages to the game server while a match runs.</summary>
public static class GameMsgSender
{
    /// <summary>Turns are asked for from the one after this.</summary>
    const int lastRequestedFrameNum = 0;

    static NetworkManager? Links => GameSystem.Instance.mNetworkManager;

    static NetworkConn? GetGameConn()
    {
        if (Links?.OpenGameConn is { } link)
            return link;
        Log.Warning("Game server connection not ready.");
        return null;
    }

    /// <summary>In matches between players these messages concern the platform; otherwise the local game server takes its place.</summary>
    static NetworkConn? GetConn()
    {
        if (GetGameConn() is not { } game)
            return null;
        if (game.m_type == NetworkConnType.eVirtualServer)
            return game;
        if (Links!.m_platConn is { } platform)
            return platform;
        Log.Warning("Plat server connection not ready.");
        return null;
    }

    public static void SendInput(InputDirection dir, Command cmd)
    {
        if (GetGameConn() is not { } link)
            return;
        var input = new TurnInput { dir = dir, cmd = cmd };
        if (link.m_type == NetworkConnType.eGameServer)
        {
            input.pingID = NetworkProfiler.Instance.GeneratePingID();
            NetworkProfiler.Instance.CachedID(input.pingID);
        }
        link.SendPack(0, new ClientInput { input = MatchUtils.ConvertInput(input) }, MsgID.ClientInputID);
    }

    public static void SendGameBegin()
    {
        Log.Info("SendGameBegin!!!!");
        if (GetConn() is not { } link)
            return;
        var request = new GameBeginReq { acc_id = MainPlayer.Instance.AccountID ?? "", client_vsersion = $"{EngineFramework.svnVersion}" };
        var match = GameSystem.Instance.mClient!.mCurMatch!;
        if (IsWithoutComputers(match.m_homeTeam) && IsWithoutComputers(match.m_awayTeam))
            foreach (var player in match.playerMgr)
            {
                var attributes = GetAttributes(player);
                request.role_attrs.Add(attributes);
                match.tracer.AddRoleAttr(Converter.ToCore(attributes));
            }
        link.SendPack(0, request, MsgID.GameBeginReqID);
    }

    static bool IsWithoutComputers(Team team) => team.GetRealMemberCount() == team.GetMemberCount();

    static RoleAttrs GetAttributes(Player player)
    {
        var attributes = new RoleAttrs { index = (uint)player.index };
        foreach (var (name, value) in player.m_attrData!.attrs)
            attributes.attrs.Add(new() { name = name, value = value });
        return attributes;
    }

    public static void SendEnterGameSrv(string session) => Links?.m_gameConn?.SendPack(0, new EnterGameSrv
    {
        acc_id = MainPlayer.Instance.AccountID ?? "",
        session = session,
        game_srv_id = GameManager.Instance.gameServerId,
        identification = ThirdPartManager.GetDeviceUUID(),
    }, MsgID.EnterGameSrvID);

    public static void SendGameShortMsg(Player player, uint id, uint broadcastType)
    {
        if (_FilterOutMsgByMatchState() || GetConn() is not { } link)
            return;
        link.SendPack(0, new InstructionReq { id = id, obj = broadcastType, char_id = (uint)player.index, team_type = (uint)player.m_team.m_side },
            MsgID.InstructionReqID);
    }

    static bool _FilterOutMsgByMatchState() => GameSystem.Instance.mClient?.mCurMatch?.m_stateMachine.m_curState?.m_eState
        is null or MatchState.State.eOpening or MatchState.State.eOver or MatchState.State.eOverTime;

    public static void SendPVPLoadProgress(uint perc) =>
        Links?.OpenPlatConn?.SendPack(0, new PVPLoadProgress { progress = perc }, MsgID.PVPLoadProgressID);

    public static void SendTurnCheckSum(uint turnID, uint checkSum) =>
        GetGameConn()?.SendPack(0, new CheckFrameSync { frame_no = turnID, frame_digest = (ushort)checkSum }, MsgID.CheckFrameSyncID);

    public static void SendFrameReq(int nextFrameNum)
    {
        if (nextFrameNum <= lastRequestedFrameNum)
            return;
        Log.Info($"SendFrameReq {nextFrameNum}");
        GetGameConn()?.SendPack(0, new NextPlayFrame { next_frame_num = (uint)nextFrameNum }, MsgID.NextPlayFrameID);
    }

    /// <param name="startFrameID">0: from where the server is.</param>
    public static void RequestWatchPlayFrame(uint startFrameID)
    {
        if (GetGameConn() is not { } link || GameSystem.Instance.mClient?.mCurMatch is not { } match)
            return;
        var request = new GetWatchPlayFrameReq { watch_id = match.m_config.watchID ?? "" };
        if (startFrameID > 0)
        {
            request.start_frame = startFrameID;
            Log.Warning($"GetWatchPlayFrameReq, the start frame:{startFrameID}");
        }
        link.SendPack(0, request, MsgID.GetWatchPlayFrameReqID);
    }

    /// <summary>The local game server's answer, on its thread.</summary>
    public static void SendGameBeginResp(GameBeginResp resp) =>
        (Links?.m_gameConn as VirtualNetworkConnSimple)?.ServerSendPack(0, resp, MsgID.GameBeginRespID);
}
