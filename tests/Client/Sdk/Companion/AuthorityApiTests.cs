using System.Net.WebSockets;
using System.Text.Json.Nodes;

namespace Courtlark.Client.Tests;

public sealed class AuthorityApiTests : CompanionToolTest
{
    [Fact]
    public void Every_request_gets_its_reply_with_the_tag_last()
    {
        Api.setAuthorityInfo([3, 4]);
        var tool = Connect();
        Assert.Equal("""{"ret":-1,"msg":"not support json msgdId:Fly","session":"tag"}""", Ask(tool, "Fly"));
        Assert.Equal(Refusal(-1, "user not login yet!"), Ask(tool, "RegisterProtoMsg", "registers", new JsonArray(1)));
        Assert.Equal(Refusal(-1, "param code error!"), Ask(tool, "Login", "code", 123456));
        Assert.Equal(Refusal(1, "check code faild!"), Ask(tool, "Login", "code", "wrong"));
        Assert.Equal(Refusal(-1, "param access_token error!"), Ask(tool, "Auth"));
        Assert.Equal(Refusal(1, "check access_token faild!"), Ask(tool, "Auth", "access_token", "wrong"));
        var paired = LogIn(tool);
        var token = Api.getAccessToekn();
        Assert.Equal($$"""{"ret":0,"msg":"successed!","access_token":"{{token}}","authority_info":[3,4],"session":"tag"}""", paired);
        Assert.Equal(Refusal(-1, "user already login yet!"), LogIn(tool));
        Assert.Equal(Refusal(-1, "param registers error!"), Ask(tool, "RegisterProtoMsg", "registers", new JsonArray(1, "two")));

        Assert.Equal("""{"ret":0,"msg":"successed!","authority_info":[3,4],"session":"tag"}""", Ask(Connect(), "Auth", "access_token", token));
        Assert.Null(Receive(tool));
        Assert.DoesNotContain(Lines, line => line.Contains(token) || line.Contains(Api.getCheckCode()));
    }

    [Fact]
    public void Nonsense_costs_a_line_each_and_the_connection_stays()
    {
        var tool = Connect();
        Await(tool.SendAsync("text"u8.ToArray(), WebSocketMessageType.Text, true, TestContext.Current.CancellationToken));
        byte[][] frames = [[], [0, .. "{"u8], [0, .. """{"id":"Login"}"""u8], [0, .. """{"id":"a","id":"b"}"""u8], [1, 1, 0, 0, 0]];
        foreach (var frame in frames)
            Send(tool, frame);
        LogIn(tool);
        Send(tool, [1, 1, 0, 0]);
        Ask(tool, "Fly");
        string[] expected = ["not support opcode:Text", "empty data!", "Exception:", "Exception:", "Exception:", "not logind!", "Faild!"];
        Assert.Equal(expected, Lines.Where(line => line.StartsWith("Warning")).Select(line => Array.Find(expected, line.Contains)));
        Api.stop();
        Assert.Null(Receive(tool));
    }

    [Fact]
    public void Five_wrong_codes_shut_out_every_code_for_a_while()
    {
        var tool = Connect();
        for (var i = 0; i < 5; i++)
            Ask(tool, "Login", "code", "wrong");
        Assert.Equal(Refusal(1, "check code faild!"), LogIn(tool));
        Step(310, 0.1f);
        Assert.Contains("successed!", LogIn(tool));
    }

    [Fact]
    public void Another_path_is_refused() => Assert.Throws<WebSocketException>(() => Connect("/other"));

    static string Refusal(int ret, string msg) => $$"""{"ret":{{ret}},"msg":"{{msg}}","session":"tag"}""";
}
