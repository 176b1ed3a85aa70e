namespace Courtlark.Client;

/// <summary>Hears what the platform server sends.</summary>
public sealed class PlatMsgHandler : MsgHandler
{
    public PlatMsgHandler()
    {
        m_strId = "ps";

        // What leads into a match or out of it waits until the client can take it.
        foreach (var id in (MsgID[])[MsgID.DestroyRoomID, MsgID.NotifyMatchInfoID, MsgID.NotifySelectFightRoleID, MsgID.NotifyEntryPrePareID,
            MsgID.MatchOverID, MsgID.NotifyGameStartID, MsgID.ExitGameRespID])
            RegisterHandler(id, MatchMsgCenter.AddProcessPack);
        RegisterHandler(MsgID.GameBeginRespID, MatchMsgCenter.HandleGameBeginResp);
        RegisterHandler(MsgID.InstructionBroadcastID, MatchMsgCenter.HandleBroadcast);
        RegisterHandler(MsgID.ExitWatchRespID, HanldeExitWatch);
        RegisterHandler(MsgID.ExitWatchGameRespID, MatchMsgCenter.ExitWatchGameRespHanlder);
        RegisterHandler(MsgID.NotifyDrelGodID, MatchMsgCenter.NotifyDrelGodHanlder);
        RegisterHandler(MsgID.SetPreSelectRoleRespID, MatchMsgCenter.HandleSetPreSelectRoleRespID);
        RegisterHandler(MsgID.SendWatchMatchEndRespID, MatchMsgCenter.SendWatchTimeResp);
    }

    static void HanldeExitWatch(Pack pack)
    {
        if ((ErrorID)pack.Deserialize<ExitWatchResp>().result == ErrorID.SUCCESS)
            MatchMsgCenter.SendLogout();
    }
}
