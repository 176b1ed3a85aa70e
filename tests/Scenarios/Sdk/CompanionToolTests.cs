using System.Text.Json.Nodes;

namespace Courtlark.Client.Tests;

public sealed class CompanionToolTests : CompanionToolTest
{
    [Fact]
    public void A_paired_tool_talks_to_the_platform_server_through_the_players_link()
    {
        EnterHall();
        var tool = Connect();
        LogIn(tool);
        Assert.Contains("successed!", Ask(tool, "RegisterProtoMsg", "registers", new JsonArray(37153, 37153)));
        Send(tool, [1, 0x20, 0x91, 0, 0, .. Codec.Encode(new SyncCloudVoiceStateReq { state = new() { accid = "1" } })]);
        var frame = Receive(tool)!;
        Assert.Equal([1, 0x21, 0x91, 0, 0], frame[..5]);
        Assert.Equal(frame[5..], Codec.Encode(Codec.Decode<SyncCloudVoiceStateRes>(frame.AsSpan(5))));
        Assert.Single(Lines, line => line.Contains("AuthorityApi msgHandle msgId:37153"));
        Assert.NotNull(BrivoVoiceManager.CloudVoiceStates);
    }
}
