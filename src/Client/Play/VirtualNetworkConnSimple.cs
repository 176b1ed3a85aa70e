namespace Courtlark.Client;

/// <summary>The link between the client and the local game server: two lists of packets.</summary>
public sealed class VirtualNetworkConnSimple(MsgHandler handler, INetHost host)
    : NetworkConn(handler, "simple virtual", NetworkConnType.eVirtualServer, false, null, host)
{
    /// <summary>To the server.</summary>
    readonly List<Pack> _serverMsgQ = [];

    /// <summary>To the client.</summary>
    readonly List<Pack> _sendMsgQ = [];
    readonly List<Pack> _ServerMsgCache = [];

    public override void Connect(string host, int port, ulong conv) => SetEventState(NetworkEvent.connected, "Virtual Connect");

    public override void Close() { }

    public override bool SendPack(Pack pack)
    {
        lock (_serverMsgQ)
            _serverMsgQ.Add(pack);
        return true;
    }

    public override void Update(float deltaTime)
    {
        lock (_sendMsgQ)
        {
            AddRecvPacks(_sendMsgQ);
            _sendMsgQ.Clear();
        }
        base.Update(deltaTime);
    }

    public void ServerSendPack(Pack pack)
    {
        lock (_sendMsgQ)
            _sendMsgQ.Add(pack);
    }

    public void ServerSendPack<T>(uint type, T message, MsgID id) where T : Message => ServerSendPack(SerializeToPack(type, message, id));

    /// <summary>On the server's thread.</summary>
    public void ServerUpdate()
    {
        _ServerMsgCache.Clear();
        lock (_serverMsgQ)
        {
            _ServerMsgCache.AddRange(_serverMsgQ);
            _serverMsgQ.Clear();
        }
        foreach (var pack in _ServerMsgCache)
            m_handler.HandleMsg(pack);
    }
}
