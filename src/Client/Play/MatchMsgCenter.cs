namespace Courtlark.Client;

public static partial class MatchMsgCenter
{
    public static GameMatch? match;
    public static NotifyGameStart? notifyGameStart;

    public static void OnGameServerConn(NetworkConnType type) { }
    public static void ConnectGameServer(bool isPVP, string address, uint port, uint connectionId) { }
}
