namespace Courtlark.Client.Tests;

/// <summary>The list of what scripts can import.</summary>
public sealed class ScriptImportsTests : ClientTest
{
    [Fact]
    public void Every_listed_name_binds()
    {
        var binds = (LuaFunction)new LuaScriptMgr().DoString("return function(name) return (pcall(import, name)) end")[0]!;
        var unbound = ScriptImports.Names.Where(name => binds.Call(name) is not [true]).ToList();
        Assert.True(unbound is [], $"These do not bind: {string.Join(' ', unbound)}");
    }

    [Theory]
    [InlineData("GoodsDictionary", typeof(Dictionary<string, Goods>))]
    [InlineData("UintDictionaryKeyValuePair", typeof(KeyValuePair<uint, Dictionary<uint, uint>>))]
    [InlineData("RoleInfoList", typeof(List<vesk.proto.msg.RoleInfo>))]
    [InlineData("vesk.proto.config.RankConfig", typeof(vesk.proto.config.RankConfig))]
    [InlineData("vesk_proto_msg_ConditionInfo", typeof(vesk.proto.msg.TaskData.ConditionInfo))]
    [InlineData("Section", typeof(Section))]
    [InlineData("RoleInfo", null)]
    [InlineData("SocketTCP", null)]
    [InlineData("GameMatch", null)]
    public void A_name_gives_its_own_class_and_nothing_is_guessed(string name, Type? type) => Assert.Equal(type, ScriptImports.Find(name));

    [Fact]
    public void A_table_is_never_the_message_that_is_named_like_it() =>
        Assert.DoesNotContain(ScriptImports.Names, name => !name.Contains('.') && ScriptImports.Find(name) is { } type && type.IsSubclassOf(typeof(Message)));
}
