using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Text;

namespace Courtlark.Client;

/// <summary>Accepts the companion tool's WebSocket connections (RFC 6455), for one path. Sockets work on the thread pool; what they receive is handled on the main thread.</summary>
sealed class WebSocketServer : IDisposable
{
    const string HANDSHAKE_GUID = "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
    const int MOST_REQUEST_BYTES = 8192, MOST_CONNECTIONS = 16;

    static readonly TimeSpan handshakePatience = TimeSpan.FromSeconds(10), pingInterval = TimeSpan.FromSeconds(30);

    readonly TcpListener listener;
    readonly string path;
    readonly Func<WebSocketSession> createSession;
    readonly MainThreadQueue mainThread = MainThreadQueue.Instance;
    readonly CancellationTokenSource stopping = new();
    int connections;

    /// <exception cref="SocketException">The port is taken.</exception>
    public WebSocketServer(IPEndPoint at, string path, Func<WebSocketSession> createSession)
    {
        (listener, this.path, this.createSession) = (new(at), path, createSession);
        listener.Start();
        _ = Task.Run(Accept);
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public void Dispose()
    {
        stopping.Cancel();
        listener.Dispose();
    }

    internal static bool IsEndOfLink(Exception error) =>
        error is IOException or SocketException or WebSocketException or OperationCanceledException or ObjectDisposedException;

    async Task Accept()
    {
        while (!stopping.IsCancellationRequested)
        {
            try
            {
                _ = Serve(await listener.AcceptTcpClientAsync(stopping.Token));
            }
            catch (Exception error) when (IsEndOfLink(error))
            {
                // One peer gave up while it connected, or the server has stopped.
            }
        }
    }

    async Task Serve(TcpClient client)
    {
        try
        {
            if (Interlocked.Increment(ref connections) > MOST_CONNECTIONS || !await ShakeHands(client.GetStream()))
                return;
            WebSocketCreationOptions options = new() { IsServer = true, KeepAliveInterval = pingInterval, KeepAliveTimeout = pingInterval };
            using var socket = WebSocket.CreateFromStream(client.GetStream(), options);
            await createSession().Run(socket, mainThread, stopping.Token);
        }
        catch (Exception error) when (IsEndOfLink(error))
        {
            // The peer left during the handshake.
        }
        finally
        {
            client.Dispose();
            Interlocked.Decrement(ref connections);
        }
    }

    async Task<bool> ShakeHands(NetworkStream stream)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(stopping.Token);
        limit.CancelAfter(handshakePatience);
        var lines = (await ReadRequest(stream, limit.Token)).Split("\r\n");
        var key = Header("Sec-WebSocket-Key");
        var isUpgrade = lines[0].Split(' ') is ["GET", var target, _] && target.Split('?')[0].TrimEnd('/') == path
            && "websocket".Equals(Header("Upgrade"), StringComparison.OrdinalIgnoreCase) && Header("Sec-WebSocket-Version") == "13" && key != null;
        var accept = Convert.ToBase64String(SHA1.HashData(Encoding.Latin1.GetBytes(key + HANDSHAKE_GUID)));
        var reply = isUpgrade
            ? $"HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Accept: {accept}\r\n\r\n"
            : "HTTP/1.1 400 Bad Request\r\nConnection: close\r\nContent-Length: 0\r\n\r\n";
        await stream.WriteAsync(Encoding.Latin1.GetBytes(reply), limit.Token);
        return isUpgrade;

        string? Header(string name) => Array.Find(lines, line => line.StartsWith($"{name}:", StringComparison.OrdinalIgnoreCase))?[(name.Length + 1)..].Trim();
    }

    /// <summary>Byte by byte, so that no frame behind the request is swallowed. Empty when it is too long.</summary>
    static async Task<string> ReadRequest(NetworkStream stream, CancellationToken cancel)
    {
        var bytes = new byte[MOST_REQUEST_BYTES];
        for (var length = 1; length <= bytes.Length; length++)
        {
            await stream.ReadExactlyAsync(bytes.AsMemory(length - 1, 1), cancel);
            if (bytes.AsSpan(0, length).EndsWith("\r\n\r\n"u8))
                return Encoding.Latin1.GetString(bytes, 0, length);
        }
        return "";
    }
}
