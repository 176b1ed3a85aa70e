namespace Courtlark.Client.Tests;

public sealed class ServerListTests : ClientTest
{
    const string AREAS = """
        [{"BigAreaID":1,"DnsAddress":"127.0.0.1:1","BigAreaList":[
            {"AreaID":"101","Name":"First","Open":1,"DefaultArea":"0","Recommend":"0"},
            {"AreaID":205,"Name":"Default","Open":"0","DefaultArea":"1","Recommend":"0"}
        """;

    [Theory]
    [InlineData(AREAS + "]}]", -1, 205u, true)]
    [InlineData(AREAS + "]}]", 101, 101u, true)]
    [InlineData(AREAS + "]}]", 7, 205u, true)]
    [InlineData(AREAS + """,{"AreaID":3}]}]""", -1, 205u, false)]
    [InlineData("[]", -1, null, false)]
    [InlineData("<html>", -1, null, false)]
    public void The_area_used_last_is_chosen_before_the_default_one(string reply, int lastUsed, uint? chosen, bool isWhole)
    {
        var list = ServerListReply.Read(reply);
        Assert.Equal((chosen, isWhole), (list.Choose(lastUsed)?.AreaID, list.IsWhole));
    }

    [Fact]
    public void Levels_are_remembered_for_each_account_and_malformed_ones_skipped()
    {
        var servers = ServerManager.Instance;
        CustomPlayerPrefs.SetString("a", "RoleStates", "3:25|x:1|7");
        servers.LoadRoleStates("a");
        servers.RoleStates[7] = 9;
        servers.SaveRoleState("a");
        servers.LoadRoleStates("b");
        Assert.Empty(servers.RoleStates);
        Assert.Equal("3:25|7:9", CustomPlayerPrefs.GetString("a", "RoleStates", ""));
    }
}
