namespace Courtlark.Client.Tests;

/// <summary>The client's services, called as scripts call them.</summary>
public sealed class ScriptServicesTests : ClientTest
{
    readonly LuaScriptMgr scripts = new();

    public ScriptServicesTests() => scripts.DoString("""
        import 'LuaHelper' import 'Util' import 'Input' import 'GlobalConst' import 'CommonFunction' import 'Loader_CCommonPath' heard = ''
        """);

    [Theory]
    [InlineData("Util.md5('abc')", "900150983cd24fb0d6963f7d28e17f72")]
    [InlineData("Util.HashToMD5Hex('中')", "aed1dfbc31703955e64806b799b67645")]
    [InlineData("select(2, pcall(Util.md5file, 'no/such/file')):find('md5file() fail, error:', 1, true) ~= nil", true)]
    [InlineData("pcall(Util.md5file, '/proc/self/status')", false)]
    [InlineData("CommonFunction.GetFileMD5('/proc/self/status')", false)]
    [InlineData("Loader_CCommonPath.Exists('/proc/self/status')", false)]
    [InlineData("pcall(function() GlobalConst.ResVersionFileName = '../../mine' end)", false)]
    [InlineData("pcall(function() return Input.Send end)", false)]
    [InlineData("Util.LuaPath('a/b'):sub(-12) .. Util.LuaPath('c.LUA'):sub(-6)", "/Lua/a/b.lua/c.LUA")]
    [InlineData("LuaHelper.JoinVoiceRoom('room') + LuaHelper.JoinVoiceRoom({ 1, 2 })", -2.0)]
    [InlineData("LuaHelper.GetOrginMatchType(4)", 4.0)]
    [InlineData("LuaHelper.RigistQBOnConnect(nil) or LuaHelper.RegistOnGameSystemSateChange(nil)", null)]
    [InlineData("LuaHelper.Protobuf2Userdata('vesk.proto.msg.EnterPlatResp', require('pb').encode('vesk.proto.msg.EnterPlatResp', { result = 300 })).result", 300.0)]
    [InlineData("LuaHelper.Protobuf2Userdata('vesk.proto.msg.TaskData.ConditionInfo', '').condition_id", 0.0)]
    [InlineData("LuaHelper.Protobuf2Userdata('', 'x') or LuaHelper.Protobuf2Userdata('Nonsense', 'x')", null)]
    [InlineData("pcall(LuaHelper.Protobuf2Userdata, 'vesk.proto.msg.EnterPlatResp', '\\255')", false)]
    [InlineData("pcall(LuaHelper.Protobuf2Userdata, 'MainPlayer', '')", false)]
    public void Calls_answer(string expression, object? answer) => Assert.Equal(answer, Ask(expression));

    [Theory]
    [InlineData("RigistQBOnConnect", "UnRigistQBOnConnect", "b true nil")]
    [InlineData("RegistOnGameSystemSateChange", "UnRegistOnGameSystemSateChange", "b 0 4")]
    public void Unregistering_one_callback_leaves_the_others(string register, string unregister, string heard)
    {
        scripts.DoString($"""
            local function listen(name) return LuaHelper.{register}(function(x, y) heard = heard .. name .. ' ' .. tostring(x) .. ' ' .. tostring(y) end) end
            LuaHelper.GameState = 0
            local a = listen('a')
            b = listen('b')
            LuaHelper.{unregister}(a)
            LuaHelper.{unregister}(nil)
            LuaHelper.GameState = 4
            LuaHelper.GameState = 4
            """);
        QBGamepadManager.OnConnectStateChange?.Invoke(true);
        scripts.DoString($"LuaHelper.{unregister}(b) LuaHelper.GameState = 0");
        Assert.Equal(heard, Ask("heard"));
    }

    [Fact]
    public void The_frame_rate_is_kept_and_applied()
    {
        scripts.DoString("LuaHelper.SetTargetFrameRate(1)");
        Assert.Equal((1, 1), (Prefs.Get("vSyncCount", 0), GameSystem.Instance.vSyncCount));
    }

    [Fact]
    public void Log_lines_carry_their_trace_and_class_names_are_noted_once()
    {
        scripts.DoString("Util.LogWarning('text', 'trace') Util.AddWrap('A') Util.AddWrap('B') Util.AddWrap('A')");
        Assert.Contains("Warning: text\ntrace", Lines);
        Assert.Equal(["A", "B"], File.ReadAllLines(Directory.GetFiles(Path.Combine(App.DataFolder, "unitylog")).Single()));
    }
}
