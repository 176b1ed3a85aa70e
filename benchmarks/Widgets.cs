/*
 * Measures one frame of a long list through App.Step. Fill starts the engine without a window,
 * builds the tree and steps it before anything is timed. The benchmarks then share its labels,
 * view and way, so none of them may let the list drift. Stop shuts the engine down.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Courtlark.Engine;

namespace Courtlark.Benchmarks;

/// <summary>A list of 500 items with four widgets each: a frame in which nothing moves, one that scrolls, and one that changes a text. Without drawing.</summary>
[ShortRunJob, MemoryDiagnoser]
public class Widgets
{
    readonly List<Label> labels = [];
    ScrollView view = null!;
    float way = 1;

    [GlobalSetup]
    public void Fill()
    {
        App.Start(new(Window: false));
        var root = new SceneObject("UIRoot");
        root.Add<InterfaceRoot>();
        var panel = new SceneObject("List", root).Add<Panel>();
        (panel.Clipping, panel.ClipArea) = (Clipping.Soft, new(0, 0, 300, 400));
        view = panel.Object.Add<ScrollView>();
        var grid = new SceneObject("Items", panel.Object).Add<Grid>();
        (grid.Downwards, grid.CellHeight) = (true, 50);
        for (var i = 0; i < 500; i++)
        {
            var item = new SceneObject("Item", grid.Object);
            item.Add<Shape>();
            new SceneObject("Face", item).Add<Shape>().Left = new(item, 0, 8);
            new SceneObject("Rank", item).Add<Shape>().Right = new(item, 1, -8);
            labels.Add(new SceneObject("Name", item).Add<Label>());
            labels[^1].Text = $"小林 {i}";
        }
        App.Step(0.02f);
        view.Reset();
        App.Step(0.02f);
    }

    [GlobalCleanup]
    public void Stop() => App.Stop();

    [Benchmark]
    public void Idle() => App.Step(0.016f);

    [Benchmark]
    public void Scrolling()
    {
        // The sign flips on each call, so the moves go -10, +10, -10: the list stays near its
        // start however many runs are made.
        way = -way;
        view.MoveBy(new Vector3(0, way * 10, 0));
        App.Step(0.016f);
    }

    [Benchmark]
    public int OneTextChanges()
    {
        // Swapping between 12 and 13 makes each call a real change of text. No frame is stepped
        // here; returning the width keeps the work from being optimised away.
        labels[0].Text = labels[0].Text == "12" ? "13" : "12";
        return labels[0].Width;
    }
}
