using System.Net;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json.Nodes;

namespace Courtlark.Client.Tests;

/// <summary>Starts the authority API on loopback, and talks to it as a companion tool does.</summary>
public abstract class CompanionToolTest : ClientTest
{
    readonly List<ClientWebSocket> tools = [];

    protected CompanionToolTest() => Api.start(0, IPAddress.Loopback);

    protected static AuthorityApiManager Api => AuthorityApiManager.instance();

    public override void Dispose()
    {
        tools.ForEach(tool => tool.Dispose());
        base.Dispose();
    }

    protected ClientWebSocket Connect(string path = "/authority_api")
    {
        tools.Add(new() { Options = { Proxy = null } });
        Await(tools[^1].ConnectAsync(new($"ws://127.0.0.1:{Api.getPort()}{path}"), default));
        return tools[^1];
    }

    protected void Send(ClientWebSocket tool, byte[] frame) => Await(tool.SendAsync(frame, WebSocketMessageType.Binary, true, default));

    /// <summary>Null when the service has closed the connection.</summary>
    protected byte[]? Receive(ClientWebSocket tool)
    {
        var buffer = new byte[4096];
        var receiving = tool.ReceiveAsync(buffer, default);
        Await(receiving);
        return receiving.Result.MessageType == WebSocketMessageType.Close ? null : buffer[..receiving.Result.Count];
    }

    protected string Ask(ClientWebSocket tool, string id, string member = "none", JsonNode? value = null)
    {
        Send(tool, [0, .. Encoding.UTF8.GetBytes(new JsonObject { ["id"] = id, ["session"] = "tag", [member] = value }.ToJsonString())]);
        var reply = Receive(tool)!;
        Assert.Equal(0, reply[0]);
        return Encoding.UTF8.GetString(reply.AsSpan(1));
    }

    protected string LogIn(ClientWebSocket tool) => Ask(tool, "Login", "code", Api.getCheckCode());

    /// <summary>Game time stands nearly still meanwhile, however slow the machine is.</summary>
    protected void Await(Task task)
    {
        for (var begun = Environment.TickCount64; !task.IsCompleted && Environment.TickCount64 - begun < 60_000; Thread.Sleep(1))
            Step(seconds: 0.0001f);
        Assert.True(task.IsCompleted, "The service does not answer.");
        task.GetAwaiter().GetResult();
    }
}
