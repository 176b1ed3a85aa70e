using System.Text.Json.Nodes;

namespace Courtlark.Client.Tests;

public sealed class CompanionToolTests : CompanionToolTest
{
    [Fact]
    public void A_paired_tool_talks_to_the_platform_server_through_the_players_link()
    {
        EnterHall();
        StepUntil(() => !PaymentManager.Instance.payedFlag);
        var tool = Connect();
        LogIn(tool);
        Assert.Contains("successed!", Ask(tool, "RegisterProtoMsg", "registers", new JsonArray(37121, 37121)));
        Send(tool, [1, 0x00, 0x91, 0, 0, .. Codec.Encode(new CheckRechargeInfoReq())]);
        var frame = Receive(tool)!;
        Assert.Equal([1, 0x01, 0x91, 0, 0], frame[..5]);
        Assert.Equal(MainPlayer.Instance.AccountID, Codec.Decode<CheckRechargeInfoRsp>(frame.AsSpan(5)).acc_id);
        Assert.Single(Lines, line => line.Contains("AuthorityApi msgHandle msgId:37121"));
        Assert.Equal(2, Lines.Count(line => line == "Log: HandlerOnPayResult"));
    }
}
