using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace Courtlark.Client.Tests;

/// <summary>An account service on loopback that gives the replies a test has laid out, and keeps the requests. A path without a reply gets HTTP 500.</summary>
public sealed class ScriptedAccountService : IDisposable
{
    public const string Secret = "the-secret";

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly RSA rsa = RSA.Create(1024);
    readonly ConcurrentQueue<(string Path, string Head, string Body)> requests = [];

    public ScriptedAccountService()
    {
        listener.Start();
        _ = Task.Run(Serve);
    }

    public ConcurrentDictionary<string, string> Replies { get; } = [];

    public AccountServiceAccess Access => new()
    {
        Url = $"http://{listener.LocalEndpoint}",
        AppId = "app",
        PublicKey = Convert.ToBase64String(rsa.ExportSubjectPublicKeyInfo()),
        Secret = Secret,
        RealNameAppId = "a",
        RealNameSecret = "names",
    };

    public void Accept(string path, string data) => Replies[path] = $$"""{"code":0,"msg":"ok","data":{{data}}}""";
    public void Refuse(string path, int errorCode = 0) => Replies[path] = $$$"""{"code":1,"msg":"Refused.","data":{"error_code":{{{errorCode}}}}}""";

    public List<(string Path, string Head, string Body)> Raw(string path) => [.. requests.Where(request => request.Path == path)];

    /// <summary>The records that were sent to a path, unscrambled.</summary>
    public List<JsonNode> Sent(string path) => Raw(path).ConvertAll(request => Unscramble(request.Body));

    public void Dispose()
    {
        listener.Dispose();
        rsa.Dispose();
    }

    JsonNode Unscramble(string body)
    {
        var outer = JsonNode.Parse(Convert.FromBase64String(body))!.AsObject();
        Assert.Equal(["key", "data"], outer.Select(member => member.Key));
        var key = Encoding.UTF8.GetString(rsa.Decrypt(Convert.FromBase64String((string)outer["key"]!), RSAEncryptionPadding.Pkcs1));
        Assert.Matches("^app_[0-9]{13}_[0-9a-zA-Z]{16}$", key);
        return JsonNode.Parse(Convert.FromBase64String(((string)outer["data"]!).Replace(Secret + key[^16..], "")))!;
    }

    async Task Serve()
    {
        while (true)
            _ = Answer(await listener.AcceptTcpClientAsync());
    }

    async Task Answer(TcpClient client)
    {
        using var reader = new StreamReader(client.GetStream(), Encoding.Latin1);
        List<string> head = [];
        while (await reader.ReadLineAsync() is { Length: > 0 } line)
            head.Add(line);
        var body = new char[int.Parse(head.Find(line => line.StartsWith("Content-Length:"))?[15..] ?? "0")];
        if (body.Length > 0)
            await reader.ReadBlockAsync(body);
        var path = head[0].Split(' ')[1];
        requests.Enqueue((path, string.Join('\n', head), new(body)));
        var (status, reply) = Replies.TryGetValue(path, out var known) ? ("200 OK", known) : ("500 Broken", "out of order");
        await reader.BaseStream.WriteAsync(
            Encoding.UTF8.GetBytes($"HTTP/1.1 {status}\r\nConnection: close\r\nContent-Length: {Encoding.UTF8.GetByteCount(reply)}\r\n\r\n{reply}"));
    }
}
