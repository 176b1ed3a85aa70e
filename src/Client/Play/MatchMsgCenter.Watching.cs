namespace Courtlark.Client;

/// <summary>A spectator's exit, quick messages and other in-match notices.</summary>
public static partial class MatchMsgCenter
{
    /// <param name="isFinalMatch">Nothing follows that could be watched.</param>
    public static void SendWatchGameExit(bool isFinalMatch)
    {
        if (match is not { } current)
            return;
        current.isFinalWatchGame = isFinalMatch ? 1u : 0;
        Links.m_platConn?.SendPack(0, new ExitWatchReq { watch_id = current.m_config.watchID ?? "", exit_flag = current.isFinalWatchGame },
            MsgID.ExitWatchReqID);
    }

    /// <param name="time">Seconds.</param>
    public static void SendWatchTimeReq(float time) =>
        Links.m_platConn?.SendPack(0, new SendWatchMatchEndReq { time = (uint)MathF.Floor(time) }, MsgID.SendWatchMatchEndReqID);

    public static void SendWatchTimeResp(Pack pack) => MainPlayer.Instance.watchMatchInfo = pack.Deserialize<SendWatchMatchEndResp>().info;

    /// <summary>Out of the game server; its answer leads out of the match. Without an open link, nobody would answer.</summary>
    public static void SendLogout()
    {
        if (Links.OpenGameConn is { } link)
            link.SendPack(0, new Logout(), MsgID.LogoutID);
        else
            GameMsgHandler.LeaveOthersMatch();
    }

    /// <summary>How the watched match has ended. The result screen reads it.</summary>
    public static void ExitWatchGameRespHanlder(Pack pack)
    {
        serverResponsed = true;
        exitGameResp = pack.Deserialize<ExitGameResp>();
        exitGameRespPack = pack;
        EngineFramework.Instance.Run(EndWithLastTurn(match));
    }

    /// <summary>When the players have ended a match early, its turns don't lead to an end.</summary>
    static IEnumerator<Wait> EndWithLastTurn(GameMatch? watched)
    {
        // The answer may overtake the last turns, which come on another link.
        var turns = WatchManager.Instance;
        do
            yield return Wait.Frame;
        while (watched != null && watched == match && (watched.isWatching && !turns.AllProcessLoaded || !turns.HasMoreDataForPlay));
        if (watched == match && watched is { over: false })
            watched.GameOver();
    }

    public static void NotifyDrelGodHanlder(Pack pack)
    {
        var notice = pack.Deserialize<NotifyDrelGod>();
        if (Client.mCurMatchView?.m_uiMatch is UIMatch display)
            display.ShowWatchNotify(notice.name, notice.count);
    }

    /// <summary>On the local game server's thread.</summary>
    public static void HandleInstructionReq(Pack pack) => VirtualGameServer.Instance?.OnInstructionReq(pack.Deserialize<InstructionReq>());

    public static void HandleBroadcast(Pack? pack)
    {
        if (pack == null || GameSystem.Instance.mClient is not { } client)
            return;
        var message = pack.Deserialize<InstructionBroadcast>();
        if (client.mCurMatchView is { } view)
            view.OnBroadcast(message.id, (int)message.char_id);
        else
            Log.Warning($"HandleBroadcast, match view is null. CurScene:{Scenes.Active}");
    }

    /// <summary>The roles that the player would like to play, by kind of match.</summary>
    public static void HandleSetPreSelectRoleRespID(Pack pack)
    {
        var answer = pack.Deserialize<SetPreSelectRoleResp>();
        if ((ErrorID)answer.result == ErrorID.PRE_POSITION_NUM_ERROR)
        {
            CommonFunction.PopTextTips(CommonFunction.GetConstString("PREROLESETFAIL"));
            return;
        }
        if (answer.acc_id == MainPlayer.Instance.AccountID && answer.info is { } chosen)
            MainPlayer.Instance.PreRolePostions.ReplaceEvery(chosen, held => held.league_type == chosen.league_type);
    }
}
