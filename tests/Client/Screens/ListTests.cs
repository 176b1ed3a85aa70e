namespace Courtlark.Client.Tests;

public sealed class ListTests : ClientTest
{
    const int ROW = 50;

    readonly ScrollView view;
    readonly Grid grid;

    /// <summary>A view of four rows.</summary>
    public ListTests()
    {
        var root = new SceneObject("UIRoot");
        root.Add<InterfaceRoot>();
        var panel = new SceneObject("List", root).Add<Panel>();
        (panel.Clipping, panel.ClipArea) = (Clipping.Hard, new(0, 0, 300, 4 * ROW));
        view = panel.Object.Add<ScrollView>();
        grid = new SceneObject("Grid", panel.Object).Add<Grid>();
        (grid.Downwards, grid.CellHeight) = (true, ROW);
    }

    static SceneObject Row(int index, SceneObject parent)
    {
        var row = new SceneObject($"{index}", parent);
        row.Add<Widget>().Height = ROW;
        return row;
    }

    [Fact]
    public void Six_objects_walk_through_a_long_list_and_back()
    {
        for (var i = 0; i < 6; i++)
            Row(i, grid.Object);
        var list = grid.Object.Add<LoopScrollView_ZX>();
        list.Init(clickItem: true);
        list.UpdateListItem(300);
        Step();
        view.Reset();
        foreach (var (way, first) in new[] { (ROW / 2, 294), (-ROW / 2, 0) })
        {
            for (var frame = 0; frame < 296 * 2; frame++)
            {
                view.MoveBy(new(0, way, 0));
                Step();
                Assert.InRange(list.GetItemList().Count(item => item.Visible), 4, 6);
            }
            Assert.Equal(Enumerable.Range(first, 6), list.GetItemList().Select(item => int.Parse(item.Name)));
            Assert.All(list.GetItemList(), item => Assert.Equal(-ROW * int.Parse(item.Name), item.Object.LocalPosition.Y));
            Assert.True(view.StaysInside);
        }
        list.UpdateListItem(3);
        Assert.Equal(3, grid.Object.Children.Count(child => child.Active));
    }

    [Fact]
    public void Dragging_past_an_end_moves_the_window_and_keeps_what_is_shown_in_place()
    {
        var list = view.Object.Add<ScrollViewIncLoad>();
        (list.maxLineNum, list.preloadLineNum, list.onAcquireItem) = (6, 1, Row);
        list.Refresh();
        var held = list.holdItem = grid.Object.Find("0")!;

        DragAndCheck(3 * ROW, watched: "4", [2, 3, 4, 5, 6, 7]);
        Assert.False(held.Active);
        DragAndCheck(-2 * ROW, watched: "2", [0, 1, 2, 3, 4, 5]);
        list.holdItem = null;
        Step();
        Assert.True(held == null);

        void DragAndCheck(float way, string watched, int[] window)
        {
            view.MoveBy(new(0, way - MathF.Sign(way), 0));
            var row = grid.Object.Find(watched)!;
            var place = row.Position.Y;
            view.DragFinished!();
            Assert.Equal(window, grid.Object.Children.Select(child => int.Parse(child.Name)));
            Assert.Equal(place, row.Position.Y, 4);
        }
    }

    [Fact]
    public void Items_are_made_one_a_frame()
    {
        var list = grid.Object.Add<AsyncItem>();
        var told = "";
        (list.OnCreateItem, list.OnLoadStart, list.OnLoadFinish) = (Row, () => told += "start ", () => told += "finish");
        list.SetItemsCounter(3);
        Step(3);
        Assert.Equal((2, "start "), (grid.Object.Children.Count, told));
        Step(15);
        Assert.Equal((3, "start finish"), (grid.Object.Children.Count, told));
    }
}
