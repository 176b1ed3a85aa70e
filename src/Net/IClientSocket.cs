namespace Courtlark.Net;

/// <summary>What carries the bytes of a link.</summary>
public interface IClientSocket
{
    IClientSocketParent parent { set; }

    /// <param name="conv">The conversation, for transports that know such a thing.</param>
    void Connect(string host, int port, ulong conv);
    bool IsConnected();
    bool IsConnecting();

    /// <param name="size">0: all of them.</param>
    void SendPack(byte[] bytes, int size);
    void Update(float deltaTime);
    void Close();

    /// <summary>After a reconnection: sends the requests again that still wait for their answers.</summary>
    void FlushResent();

    /// <summary>A packet was handled; the requests that it answers wait no longer.</summary>
    void UpdateAck(Pack pack);
    void OnSend(ResendPack request);
}

/// <summary>The link that a socket works for.</summary>
public interface IClientSocketParent
{
    string name { get; }
    NetworkConnType m_type { get; }
    void AddRecvPacks(IEnumerable<Pack> packs);

    /// <summary>On the thread that received the bytes.</summary>
    List<Pack> DecodeBuffer(byte[] bytes, int count);
    void OnConnected();
    void OnDisconnected();
    void OnConnectFailed();
    void UpdatePacks();
}
