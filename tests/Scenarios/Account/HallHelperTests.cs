namespace Courtlark.Client.Tests;

public sealed class HallHelperTests : PlatformTest
{
    [Fact]
    public void Typed_text_is_masked_by_the_longest_word_first() =>
        Assert.Equal("******, ****", RunLua(@"return CommonFunction.FilterDirtyWordFilter('dam\nned, crap', false)"));

    [Fact]
    public void Every_role_has_its_icon_and_its_bust()
    {
        foreach (var role in Account.RoleList)
        {
            Assert.NotNull(CommonFunction.GetRoleIconAtlas(role.ID));
            Assert.NotEmpty(CommonFunction.GetRoleIconName(role.ID));
            Assert.NotNull(CommonFunction.GetRoleBustAtlas(role.ID));
            Assert.Equal($"icon_bust_{GameSystem.Instance.RoleBaseConfigData2.GetConfigData(role.ID)!.icon_bust}", CommonFunction.GetRoleBustIconName(role.ID));
        }
    }

    [Theory]
    [InlineData("404 Not Found\r\nContent-Length: 0\r\n\r\n", "Download www assets fail!")]
    [InlineData("200 OK\r\nContent-Length: 2\r\n\r\n{}", "cannot be decoded")]
    [InlineData("200 OK\r\nTransfer-Encoding: chunked\r\n\r\n2\r\n{}\r\n0\r\n\r\n", "cannot be decoded")]
    public async Task A_download_that_brings_no_picture_says_so_and_still_calls_back(string reply, string complaint)
    {
        using ScriptedWebServer server = new();
        List<EngineObject?> got = [];
        CommonFunction.StartWWWCoroutine(null, server.Url, got.Add, 0);
        var answered = server.AnswerOnce(reply);
        StepUntil(() => got.Count > 0);
        await answered;
        Assert.Null(Assert.Single(got));
        Assert.Contains(Lines, line => line.Contains(complaint));
    }

    [Theory]
    [InlineData(ErrorID.ERROR_CHEAT, "KICK_CHEAT")]
    [InlineData(ErrorID.LOGIN_ANOTHER_PLAYER, "KICK_OFFLINE")]
    public void A_player_who_is_thrown_out_is_told_why(ErrorID reason, string text)
    {
        Hear(MsgID.LogoutRespID, new LogoutResp { result = (int)reason, type = 3 });
        Step(2);
        Assert.Contains(Scenes.All<Label>(), label => label.Text == CommonFunction.GetConstString(text));
    }
}
