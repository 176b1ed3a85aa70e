/*
 * Checks how a tree of ViewBase objects passes calls down, fills its slots and gathers what to
 * preload. Node notes its hooks under its own title in the list told. Expect compares that list
 * and empties it, so that each check covers just the calls since the one before.
 */
namespace Courtlark.Client.Tests;

public sealed class ViewTreeTests : ClientTest
{
    sealed class Node(string title, List<string> told, int children = 0, params string[] preloads) : ViewBase(children)
    {
        public override string name => title;

        public new void SetChild(int index, ViewBase? child) => base.SetChild(index, child);

        /// <summary>
        /// The compiler fills in the name of the calling hook, so the expected texts must follow
        /// the method names.
        /// </summary>
        void Tell([System.Runtime.CompilerServices.CallerMemberName] string what = "") => told.Add($"{title} {what}");

        protected override void OnEnable() => Tell();
        protected override void OnDisable() => Tell();
        protected override void RegisterListeners() => Tell();
        protected override void UnregisterListeners() => Tell();
        protected override void OnUpdate(float deltaTime) => Tell();
        protected override void OnLoadingCompleteImpl() => Tell();
        protected override void OnDestroy() => Tell();

        protected override void InitPreloadList(ref OrderedDictionary<string, int>? list)
        {
            // A list that was passed in is replaced. A path given twice still counts 1 for this
            // view; higher counts come from adding up several views.
            list = [];
            foreach (var path in preloads)
                list[path] = 1;
        }
    }

    readonly List<string> told = [];

    void Expect(params string[] wanted)
    {
        Assert.Equal(wanted, told);
        told.Clear();
    }

    [Fact]
    public void Views_join_once_and_pass_on_what_they_are_told()
    {
        var (root, child) = (new Node("root", told, 3), new Node("child", told));
        root.SetChild(1, child);
        root.OnLoadingComplete();
        Expect("root OnLoadingCompleteImpl", "child OnLoadingCompleteImpl");
        // Nothing is enabled yet, so the update reaches nobody, although the end of loading was
        // passed on.
        root.Update(1);
        Expect();

        root.enabled = true;
        // Setting the same value again must not repeat a hook.
        root.enabled = true;
        Expect("root OnEnable", "root RegisterListeners", "child OnEnable", "child RegisterListeners");
        root.Update(1);
        Expect("root OnUpdate", "child OnUpdate");

        root.enabled = false;
        root.Update(1);
        root.enabled = true;
        Expect("root OnDisable", "child OnDisable", "root OnEnable", "child OnEnable");

        // A view that is added later is enabled at once.
        var late = new Node("late", told);
        root.SetChild(2, late);
        Expect("late OnEnable", "late RegisterListeners");

        root.Destroy();
        // Children go in slot order, each leaving its listeners before the next is ended; the
        // root's listeners leave last.
        Expect("root OnDestroy", "child OnDestroy", "child UnregisterListeners", "late OnDestroy", "late UnregisterListeners", "root UnregisterListeners");
    }

    [Fact]
    public void A_slot_takes_one_view_until_it_is_emptied()
    {
        var root = new Node("root", told, 3);
        var (first, second) = (new Node("first", told), new Node("second", told));
        root.SetChild(2, first);
        root.SetChild(2, second);
        root.SetChild(-1, second);
        root.SetChild(3, second);
        Assert.Equal(["Error: root Child at index 2 already existed.", "Error: root Illegal index:-1", "Error: root Illegal index:3"], Lines);
        Assert.Same(first, root.GetChild<Node>(2));
        // Null empties the slot, and only then is another view accepted in it.
        root.SetChild(2, null);
        root.SetChild(2, second);
        Assert.Same(second, root.GetChild<Node>(2));
    }

    [Fact]
    public void The_pool_is_filled_with_what_all_views_need()
    {
        var root = new Node("root", told, 2, "Kit/Dot", "");
        root.SetChild(0, new Node("a", told, 0, "Kit/Dot", "Kit/Bar"));
        var steps = root.Preload();
        // Preload hands out its work in steps, so they are run to the end before the log is read.
        // Root and child ask for Kit/Dot once each, hence the count of 2.
        while (steps.MoveNext())
            continue;
        Assert.Contains("Log: root Preload object:Kit/Dot count:2", Lines);
        Assert.Contains("Log: root Preload object:Kit/Bar count:1", Lines);
    }
}
