namespace Courtlark.Net;

/// <summary>What links ask of the program around them.</summary>
public interface INetHost
{
    /// <summary>In digits; it goes into the packets over TCP.</summary>
    string AccountID { get; }

    /// <summary>The player's id text, with which a link introduces itself.</summary>
    string PlayerID { get; }

    /// <summary>The server that a link leads to; 0 while it isn't known.</summary>
    uint GetServerID(NetworkConnType link);

    /// <summary>The address to connect to in place of a host name.</summary>
    string ParseHost(string host);

    /// <summary>On the thread that received the answer.</summary>
    void OnHeartbeat(NetworkConnType link, Heartbeat answer);
    void OnSendFailed(NetworkConnType link);

    /// <summary>The messages that answer a request, and whether it is sent again after a lost connection. None for a request that waits for no answer.</summary>
    (IReadOnlyList<MsgID> Answers, bool Resend)? GetCoupling(MsgID request);
}
