using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Courtlark.Client.Tests;

/// <summary>An HTTP server on loopback whose replies are written byte by byte, so that they may be cut short or malformed.</summary>
public sealed class ScriptedWebServer : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);

    public ScriptedWebServer() => listener.Start();

    public string Url => $"http://{listener.LocalEndpoint}";

    /// <summary>Somebody has connected and waits.</summary>
    public bool IsAsked => listener.Pending();

    /// <summary>Answers the next request and closes its connection.</summary>
    /// <param name="reply">From the status code on, one character a byte.</param>
    /// <returns>The lines of the request's head.</returns>
    public async Task<List<string>> AnswerOnce(string reply)
    {
        using var client = await listener.AcceptTcpClientAsync().ConfigureAwait(false);
        var reader = new StreamReader(client.GetStream());
        List<string> head = [];
        while (await reader.ReadLineAsync().ConfigureAwait(false) is { Length: > 0 } line)
            head.Add(line);
        client.GetStream().Write(Encoding.Latin1.GetBytes($"HTTP/1.1 {reply}"));
        return head;
    }

    public void Dispose() => listener.Dispose();
}
