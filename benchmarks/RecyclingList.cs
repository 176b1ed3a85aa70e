using BenchmarkDotNet.Attributes;
using Courtlark.Client;
using Courtlark.Engine;

namespace Courtlark.Benchmarks;

/// <summary>A frame of a recycling list that scrolls from end to end and back: its cost must not depend on the number of rows. Without drawing.</summary>
[ShortRunJob, MemoryDiagnoser]
public class RecyclingList
{
    const int ITEMS = 10, ROW_HEIGHT = 50, VIEW_HEIGHT = 400;

    ScrollView view = null!;
    float way = 25, scrolled;

    [Params(100, 10_000)]
    public int Rows { get; set; }

    [GlobalSetup]
    public void Fill()
    {
        App.Start(new(Window: false));
        var root = new SceneObject("UIRoot");
        root.Add<InterfaceRoot>();
        var panel = new SceneObject("List", root).Add<Panel>();
        (panel.Clipping, panel.ClipArea) = (Clipping.Hard, new(0, 0, 300, VIEW_HEIGHT));
        view = panel.Object.Add<ScrollView>();
        var grid = new SceneObject("Items", panel.Object).Add<Grid>();
        (grid.Downwards, grid.CellHeight) = (true, ROW_HEIGHT);
        for (var i = 0; i < ITEMS; i++)
            new SceneObject("", grid.Object).Add<Label>().Text = "Row";
        var list = grid.Object.Add<LoopScrollView_ZX>();
        list.Init(clickItem: false);
        list.SetDelegate(item => item.Get<Label>()!.Text = item.Name, null);
        list.UpdateListItem(Rows);
        grid.Reposition();
        view.Reset();
    }

    [GlobalCleanup]
    public void Stop() => App.Stop();

    [Benchmark]
    public void Scroll()
    {
        if (scrolled + way < 0 || scrolled + way > Rows * ROW_HEIGHT - VIEW_HEIGHT)
            way = -way;
        scrolled += way;
        view.MoveBy(new(0, way, 0));
        App.Step(0.016f);
    }
}
