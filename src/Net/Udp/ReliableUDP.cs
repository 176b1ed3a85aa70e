using System.Net;
using System.Net.Sockets;

namespace Courtlark.Net;

/// <summary>
/// Carries a link over reliable UDP. Packets are decoded on the session manager's thread; they and the connection's events reach the
/// link in <see cref="Update"/>. It has no connect time-out, and once closed it is not connected again.
/// </summary>
public sealed class ReliableUDP(SessionManager m_kcpManager, DgramSocket socket) : IClientSocket
{
    const float LOOKUP_RETRY_SECONDS = 1;

    readonly SwitchQueue<Action> m_eventQueue = new();
    readonly List<Pack> _recvPacks = [];
    IClientSocketParent? m_parent;
    volatile DgramSocket? m_socket = socket;
    volatile Session? m_session;

    /// <summary>The running host-name lookup, stepped once a frame. It yields the seconds that it wants to wait.</summary>
    IEnumerator<float>? lookup;
    float lookupPause;

    public ReliableUDP(SessionManager manager) : this(manager, new AsyncDgramSocket()) { }

    public IClientSocketParent parent { set => m_parent = value; }

    public bool IsConnected() => m_session is { IsEstablished: true };

    /// <summary>Not yet while the host's name is looked up.</summary>
    public bool IsConnecting() => m_session is { IsConnecting: true };

    public void Connect(string host, int port, ulong conv)
    {
        try
        {
            IPV6Helper.getIPType(host, port.ToString(), out var chosen, out var family);
            if (IPAddress.TryParse(chosen, out var address))
                _InitSession(address, port, conv);
            else
            {
                Debug.LogWarningFormat("Error 0 host format. {0}", host);
                lookup = _GetHostByName(chosen, family, found => _InitSession(found, port, conv));
            }
        }
        catch (Exception error)
        {
            Debug.LogException(error);
        }
    }

    /// <summary>The socket is attached last: an answer that came before the handlers would establish the session unnoticed.</summary>
    void _InitSession(IPAddress address, int port, ulong conv)
    {
        var carrier = m_socket ?? throw new InvalidOperationException("The socket is closed.");
        var session = m_session = m_kcpManager.CreateSession(carrier, new(address, port), conv);
        session.EventDisconnected += OnDisconnected;
        session.EventConnectFinished += OnConnectFinished;
        session.EventPacketReceivedRcp += sender => Decode(sender.Receive(fromRcp: true));
        session.EventPacketReceived += sender => Decode(sender.Receive(fromRcp: false));
        m_kcpManager.Attach(carrier);
    }

    IEnumerator<float> _GetHostByName(string host, AddressFamily family, Action<IPAddress> then)
    {
        while (true)
        {
            var answer = Task.Run(() => Dns.GetHostAddressesAsync(host, family));
            while (!answer.IsCompleted)
                yield return 0;
            if (answer.Exception != null)
                Debug.Log("gethost fail!try again!");
            else if (answer.Result is [var address, ..])
            {
                Debug.LogFormat(">>>>>>>>>>>>get url ip :{0} for {1}", address, host);
                then(address);
                yield break;
            }
            yield return LOOKUP_RETRY_SECONDS;
        }
    }

    void OnDisconnected(Session session) => Report(session, link => link.OnDisconnected(), "udp:disconnected,conv:{0}");

    void OnConnectFinished(Session session)
    {
        if (session.IsEstablished)
            Report(session, link => link.OnConnected(), "udp:connected,conv:{0}");
        else
            Report(session, link => link.OnConnectFailed(), "udp:connected failed,conv:{0}");
    }

    void Report(Session session, Action<IClientSocketParent> tell, string logFormat) => m_eventQueue.Push(() =>
    {
        tell(m_parent!);
        Debug.LogFormat(logFormat, session.Conv);
    });

    /// <summary>A link that has lost its place in the stream closes the socket; what follows is no packet.</summary>
    void Decode(ArraySegment<byte> chunk)
    {
        if (m_socket == null)
            return;
        var packs = m_parent!.DecodeBuffer(chunk.Array!, chunk.Count);
        lock (_recvPacks)
            _recvPacks.AddRange(packs);
    }

    public void Update(float deltaTime)
    {
        StepLookup(deltaTime);
        m_eventQueue.Switch();
        while (!m_eventQueue.Empty())
            m_eventQueue.Pop()();
        lock (_recvPacks)
        {
            if (_recvPacks.Count > 0)
                m_parent?.AddRecvPacks(_recvPacks);
            _recvPacks.Clear();
        }
    }

    void StepLookup(float deltaTime)
    {
        if (lookup == null || (lookupPause -= deltaTime) > 0)
            return;
        if (m_socket != null && lookup.MoveNext())
            lookupPause = lookup.Current;
        else
            lookup = null;
    }

    public void SendPack(byte[] bytes, int size)
    {
        var session = m_session ?? throw new InvalidOperationException("There is no session.");
        session.Send(Udp.Utils.CloneSegment(bytes, size == 0 ? bytes.Length : size), toRcp: true);
    }

    /// <summary>From any thread. The socket goes first, or a datagram that arrives just now would be reported as a stranger's.</summary>
    public void Close()
    {
        var session = Interlocked.Exchange(ref m_session, null);
        if (Interlocked.Exchange(ref m_socket, null) is { } carrier)
        {
            m_kcpManager.Detach(carrier);
            carrier.Close();
        }
        session?.Destroy();
    }

    // The transport acknowledges and resends by itself.
    public void FlushResent() { }
    public void UpdateAck(Pack pack) { }
    public void OnSend(ResendPack request) { }
}
