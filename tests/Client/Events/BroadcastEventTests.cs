namespace Courtlark.Client.Tests;

public sealed class BroadcastEventTests : ClientTest
{
    readonly List<int?> heard = [];

    void Hear(BroadcastEventParam? param) => heard.Add(param?.intValue);

    [Fact]
    public void Handlers_hear_in_order_and_one_removal_takes_one_of_them()
    {
        BroadcastEventEngine.Subscribe(BroadcastEventID.OnBindPhoneResp, Hear);
        BroadcastEventEngine.Subscribe(BroadcastEventID.OnBindPhoneResp, Hear);
        BroadcastEventEngine.Publish(BroadcastEventID.OnBindPhoneResp, BroadcastEventParam.CreateIntParam(5));
        BroadcastEventEngine.UnSubscribe(BroadcastEventID.OnBindPhoneResp, Hear);
        BroadcastEventEngine.Publish(BroadcastEventID.OnBindPhoneResp);
        BroadcastEventEngine.UnSubscribe(BroadcastEventID.OnBindPhoneResp, Hear);
        Assert.Equal([5, 5, null], heard);
    }

    [Fact]
    public void Who_subscribes_meanwhile_hears_the_next()
    {
        var tried = new BroadcastEvent();
        tried.AddHandler(_ => tried.AddHandler(Hear));
        tried.Invoke(null);
        Assert.Empty(heard);
        tried.Invoke(null);
        Assert.Single(heard);
    }

    [Fact]
    public void A_parameter_comes_back_from_the_pool_as_new()
    {
        var first = BroadcastEventParam.CreateStringParam("said");
        first.Dispose();
        var second = BroadcastEventParam.CreateBoolParam(true);
        Assert.Same(first, second);
        Assert.Equal((true, "", 0), (second.boolValue, second.stringValue, second.intValue));
        second.objectValue = "text";
        Assert.Throws<InvalidCastException>(second.GetObjectValue<Scheduler>);
    }
}
