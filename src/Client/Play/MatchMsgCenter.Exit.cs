namespace Courtlark.Client;

/// <summary>The way out of a match.</summary>
public static partial class MatchMsgCenter
{
    /// <summary>The player leaves.</summary>
    public static void OptionExitMatch() => BackToHallByMatch(match);

    public static void BackToHallByMatch(GameMatch? match)
    {
        if (match == null)
            LuaScriptMgr.Instance?.CallLuaFunction("jumpToUI", "UIHall");
        else
            LuaScriptMgr.Instance?.CallLuaFunction("GameProcessUtil.ReturnFromMatchOrUISelectRole", match.matchType, match.leagueType, false);
    }

    public static void SendMatchResult() { }

    static void ExitGameRespHandler(Pack pack) { }

    public static void WaitExitGame() { }

    public static void ShowOffLine(string? offlineName, Action onClick) { }

    public static void HandleInstructionReq(Pack pack) => VirtualGameServer.Instance?.OnInstructionReq(pack.Deserialize<InstructionReq>());

    public static void HandleBroadcast(Pack pack) { }
}
