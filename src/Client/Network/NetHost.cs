namespace Courtlark.Client;

/// <summary>What the links ask of the client.</summary>
public sealed class NetHost : INetHost
{
    public string AccountID => MainPlayer.Instance.AccountID ?? "";
    public string PlayerID => PlatNetwork.Instance.getAccID();

    public uint GetServerID(NetworkConnType link) =>
        link == NetworkConnType.eGameServer ? GameManager.Instance.gameServerId : PlatNetwork.Instance.getServerID();

    /// <summary>At a friend's all links lead to his machine. He could name any other one in the player's network.</summary>
    public string ParseHost(string host) =>
        com.quorvane.httpdns.HttpDns.ParseHost(FriendsGame.Joined == null ? host : new Uri(ServerAddressGetter.Address).Host);

    public void OnHeartbeat(NetworkConnType link, Heartbeat answer) => NetworkProfiler.Instance.UpdateTime(link, answer);

    public void OnSendFailed(NetworkConnType link) => NetworkProfiler.Instance.OnSendFailed(link);

    public (IReadOnlyList<MsgID> Answers, bool Resend)? GetCoupling(MsgID request) =>
        ConfigManager.Instance.TryGetConfig<MsgCouplingConfig>(out var table) && table.mapMsgs.TryGetValue(request, out var item)
            ? (item.responses, item.resendOnReconn)
            : null;
}
