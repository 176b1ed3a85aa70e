using DataType = vesk.proto.msg.DataInfo.DataType;

namespace Courtlark.Client.Tests;

/// <summary>In the hall, with packets handed straight to the platform's handler and the calls into the scripts written down.</summary>
public abstract class PlatformTest : PlayTest
{
    protected PlatformTest() => EnterHall();

    protected static MainPlayer Account => MainPlayer.Instance;
    protected static PlatMsgHandler Platform => GameSystem.Instance.mNetworkManager!.m_platMsgHandler;

    protected static void Hear(MsgID id, Message message) => Assert.True(Platform.HandleMsg(Packet(id, message)), $"{id}");

    /// <summary>From now on the script function's calls are noted. It must exist.</summary>
    protected static void Watch(string function)
    {
        Assert.True(LuaScriptMgr.Instance!.IsFuncExists(function), function);
        RunLua($$"""
            calls = calls or {}
            {{function}} = function(...)
                local words = { "{{function}}" }
                for _, word in ipairs({ ... }) do
                    words[#words + 1] = type(word) == "table" and "{}" or tostring(word)
                end
                calls[#calls + 1] = table.concat(words, " ")
            end
            """);
    }

    /// <summary>The calls since it was last asked.</summary>
    protected static string Calls() => (string)RunLua("local all = table.concat(calls, '; '); calls = {}; return all")!;

    protected static UpdateGoods Change(GoodsUpdateType type, GoodsProto goods) => new() { goods_list = { new() { type = type, data = goods } } };

    protected static UpdatePlayerData Value(DataType type, int value) =>
        new() { player_data = { new() { name = (uint)type, value_type = DataInfo.ValueType.VT_INT32, value_int = value } } };
}
