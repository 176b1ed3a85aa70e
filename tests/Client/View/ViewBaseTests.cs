/*
 * Checks the life cycle of ViewBase with Recorder, a view that writes its hook calls into a list
 * shared by the whole tree. Comparing that list shows both which hooks ran and in what order
 * between parent and child.
 */
namespace Courtlark.Client.Tests;

public sealed class ViewBaseTests : ClientTest
{
    sealed class Recorder(string own, List<string> calls, int slots = 0) : ViewBase(slots)
    {
        public override string name => own;
        public void Put(int index, ViewBase? child) => SetChild(index, child);
        protected override void OnEnable() => calls.Add($"{own} on");
        protected override void OnDisable() => calls.Add($"{own} off");
        protected override void RegisterListeners() => calls.Add($"{own} joins");
        protected override void UnregisterListeners() => calls.Add($"{own} leaves");
        protected override void OnUpdate(float deltaTime) => calls.Add($"{own} updates");
        protected override void OnDestroy() => calls.Add($"{own} ends");
    }

    [Fact]
    public void Children_follow_their_parent_and_listeners_join_once()
    {
        List<string> calls = [];
        var top = new Recorder("top", calls, 2);
        top.Put(1, new Recorder("child", calls));
        top.enabled = true;
        top.Update(0.1f);
        top.enabled = false;
        top.Update(0.1f);
        top.enabled = true;
        // Listeners join at the first enabling and stay through disabling, so the second enabling
        // shows no joins. The update while disabled leaves no entry.
        Assert.Equal(["top on", "top joins", "child on", "child joins", "top updates", "child updates", "top off", "child off", "top on", "child on"], calls);
        calls.Clear();
        top.Destroy();
        // Listeners leave from the bottom up: the child's are gone before those of its parent.
        Assert.Equal(["top ends", "child ends", "child leaves", "top leaves"], calls);
    }

    [Fact]
    public void A_slot_is_filled_only_when_it_is_empty()
    {
        List<string> calls = [];
        var top = new Recorder("top", calls, 2);
        var first = new Recorder("first", calls);
        top.Put(1, first);
        top.Put(1, new Recorder("second", calls));
        // Two slots mean indexes 0 and 1, so 2 is refused with a log line, not an exception.
        top.Put(2, new Recorder("third", calls));
        Assert.Same(first, top.GetChild<Recorder>(1));
        Assert.Contains("Error: top Child at index 1 already existed.", Lines);
        Assert.Contains("Error: top Illegal index:2", Lines);
    }
}
