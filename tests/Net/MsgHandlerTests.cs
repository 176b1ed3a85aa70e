namespace Courtlark.Net.Tests;

public class MsgHandlerTests
{
    readonly FakeLogger log = new();
    readonly MsgHandler handler = new();
    readonly List<string> heard = [];

    void First(Pack pack) => heard.Add("first");
    void Second(Pack pack) => heard.Add("second");
    void Broken(Pack pack) => throw new InvalidOperationException("broken");
    bool Handle(MsgID id) => handler.HandleMsg(new((uint)id, 0));

    [Fact]
    public void All_hear_in_their_order()
    {
        handler.RegisterHandler(MsgID.LogoutRespID, First);
        handler.RegisterHandler(MsgID.LogoutRespID, Second);
        Assert.True(Handle(MsgID.LogoutRespID));
        Assert.Equal(["first", "second"], heard);
    }

    [Fact]
    public void One_that_fails_stops_those_after_it()
    {
        handler.RegisterHandler(MsgID.LogoutRespID, First);
        handler.RegisterHandler(MsgID.LogoutRespID, Broken);
        handler.RegisterHandler(MsgID.LogoutRespID, Second);
        Assert.False(Handle(MsgID.LogoutRespID));
        Assert.Equal(["first"], heard);
        Assert.Equal("Error: broken", log.Lines[^1]);
    }

    [Fact]
    public void Nobody_listening()
    {
        handler.RegisterHandler(MsgID.LogoutRespID, First);
        handler.UnregisterHandler(MsgID.LogoutRespID, First);
        handler.UnregisterHandler(MsgID.EnterPlatRespID, First);
        Assert.False(Handle(MsgID.LogoutRespID));
        Assert.False(Handle(MsgID.EnterPlatRespID));
        Assert.False(Handle(MsgID.HeartbeatID));
        Assert.Empty(heard);
        Assert.Equal(
        [
            "Error: Unable to find handler : EnterPlatRespID",
            "Log: -------HandleMsg with MessageID: LogoutRespID",
            "Warning: Error -- find message handler = null with MessageID: LogoutRespID",
            "Log: -------HandleMsg with MessageID: EnterPlatRespID",
            "Warning: Error -- Can't find message handler with MessageID: EnterPlatRespID",
        ], log.Lines);
    }
}
