namespace Courtlark.Client;

public enum GameState
{
    Loging,
    InGame,
}

/// <summary>Owns the links to the servers, and tells the client what becomes of them.</summary>
public sealed class NetworkManager : NetworkConn.Listener
{
    public Action<NetworkConnType>? onServerConnected;
    public Action<NetworkConnType>? onServerConnectFailed;
    public Action<NetworkConnType>? onServerDisconnect;
    public Action<NetworkConnType>? onServerConnectTimeOutFailed;

    public NetworkConn? m_loginConn;
    public NetworkConn? m_platConn;

    /// <summary>To the game server, or to the local one.</summary>
    public NetworkConn? m_gameConn;

    public readonly PlatMsgHandler m_platMsgHandler = new();
    public readonly GameMsgHandler m_gameMsgHandler = new();
    readonly NetHost host = new();

    /// <summary>How new links are carried: 2 is the reliable UDP transport, all else TCP.</summary>
    public uint m_platConnType;
    public uint m_gameConnType;
    public bool m_freeFlow;

    public bool connLogin { get; private set; }
    public bool connPlat { get; private set; }
    public bool connGS { get; private set; }
    public GameState CurrentGameState;

    /// <summary>To the local game server, which begins with the link.</summary>
    public void ConnectToVGS(string ip, int port)
    {
        CloseGameServerConn();
        var link = new VirtualNetworkConnSimple(m_gameMsgHandler, host);
        m_gameConn = link;
        link.AddEventListener(this);
        VirtualGameServer.Instance = new(link);
        link.Connect(ip, port, 0);
    }

    public void ConnectToGS(string ip, int port, ulong conv)
    {
        CloseGameServerConn();
        m_gameConn = new(m_gameMsgHandler, "Game", NetworkConnType.eGameServer, false, new SocketTCP(host), host);
        m_gameConn.AddEventListener(this);
        m_gameConn.Connect(ip, port, conv);
        Log.Info($"ConnectToGS, ip:{ip} port:{port} ");
    }

    public void CloseGameServerConn()
    {
        if (m_gameConn == null)
            return;
        m_gameConn.Close();
        m_gameConn = null;
        connGS = false;
        NetworkProfiler.Instance.Stop(NetworkConnType.eGameServer);
    }

    public void Update(float deltaTime)
    {
        m_loginConn?.Update(deltaTime);
        m_platConn?.Update(deltaTime);
        m_gameConn?.Update(deltaTime);
        NetworkProfiler.Instance.Update();
    }

    public void OnEvent(NetworkConn.NetworkEvent nEvent, NetworkConn sender)
    {
        Log.Info($"Network Event -- sender.m_type: {sender.m_type} nEvent: {nEvent}");
        if (sender.m_type is NetworkConnType.eGameServer or NetworkConnType.eVirtualServer)
            OnGameEvent(nEvent, sender.m_type);
        else if (sender.m_type == NetworkConnType.ePlatformServer)
            OnPlatformEvent(nEvent);
    }

    void OnPlatformEvent(NetworkConn.NetworkEvent nEvent)
    {
        const NetworkConnType platform = NetworkConnType.ePlatformServer;
        switch (nEvent)
        {
            case NetworkConn.NetworkEvent.connected:
                if (connPlat)
                    Log.Info("Warning: Platform server already connected.");
                else
                {
                    connPlat = true;
                    onServerConnected?.Invoke(platform);
                }
                NetworkProfiler.Instance.Start(platform);
                break;
            case NetworkConn.NetworkEvent.connectFail:
                connPlat = false;
                onServerConnectFailed?.Invoke(platform);
                break;
            case NetworkConn.NetworkEvent.disconnected:
                connPlat = false;
                onServerDisconnect?.Invoke(platform);
                NetworkProfiler.Instance.Stop(platform);
                NetworkProfiler.Instance.Stop(NetworkConnType.eGameServer);
                break;
        }
    }

    void OnGameEvent(NetworkConn.NetworkEvent nEvent, NetworkConnType type)
    {
        switch (nEvent)
        {
            case NetworkConn.NetworkEvent.connected:
                if (connGS)
                    Log.Info("Warning: GameServer server already connected.");
                else
                {
                    connGS = true;
                    onServerConnected?.Invoke(type);
                }
                if (type == NetworkConnType.eGameServer)
                    NetworkProfiler.Instance.Start(type);
                break;
            case NetworkConn.NetworkEvent.connectFail:
                connGS = false;
                onServerConnectFailed?.Invoke(type);
                break;
            case NetworkConn.NetworkEvent.disconnected:
                if (connGS)
                    connPlat = false;
                onServerDisconnect?.Invoke(type);
                if (type == NetworkConnType.eGameServer)
                    NetworkProfiler.Instance.Stop(type);
                NetworkProfiler.Instance.Stop(NetworkConnType.ePlatformServer);
                break;
        }
    }

    public void Destroy() { }

    /// <summary>The link to the local game server stays.</summary>
    public void Exit()
    {
        if (m_gameConn is { m_type: not NetworkConnType.eVirtualServer })
            CloseGameServerConn();
    }

    public void ReturnToLogin(SceneObject? sender) { }
}
