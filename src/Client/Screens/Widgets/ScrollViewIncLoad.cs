namespace Courtlark.Client;

/// <summary>On a scroll view: a window into a long list. Dragging past an end makes further lines there and destroys lines at the other end.</summary>
public sealed class ScrollViewIncLoad : Component
{
    /// <summary>Units past an end that count as dragging past it.</summary>
    const float LEAST_OVERSHOOT = 2;

    /// <summary>The most lines that stay alive after a drag.</summary>
    [Setting] public int maxLineNum = 30;

    /// <summary>Lines made beyond those that fill the gap.</summary>
    [Setting] public int preloadLineNum = 3;

    /// <summary>Makes the item of an index under the given parent; null ends the loading in that direction.</summary>
    public Func<int, SceneObject, SceneObject?>? onAcquireItem;

    /// <summary>Told before the item goes.</summary>
    public Action<int, SceneObject>? onDestroyItem;

    /// <summary>By data index; null outside the window from <see cref="startIndex"/> up to, not including, <see cref="endIndex"/>.</summary>
    readonly List<SceneObject?> items = [];
    ScrollView scroll = null!;
    Grid? grid;
    bool isHorizontal;
    int startIndex, endIndex, maxPerLine;

    /// <summary>When its line goes, this item is parked under the interface root, until another one is held.</summary>
    public SceneObject? holdItem
    {
        get;
        set
        {
            if (field != null && !field.Active)
                field.Destroy();
            field = value;
        }
    }

    public int curItemNum => endIndex - startIndex;

    float LineSize => isHorizontal ? grid!.CellWidth : grid!.CellHeight;

    /// <summary>The move that would bring the content back inside; negative past the end of the list.</summary>
    float Overshoot => isHorizontal ? -scroll.Overshoot.X : scroll.Overshoot.Y;

    public void Refresh()
    {
        if (grid == null)
            return;
        startIndex = endIndex = 0;
        items.Clear();
        CommonFunction.ClearGridChild(grid.Object);
        var view = Object.Need<Panel>().ClipArea;
        LoadForwards(CountFor(isHorizontal ? view.Width : view.Height));
        grid.Reposition();
        scroll.Reset();
    }

    protected override void OnCreated()
    {
        scroll = Object.Need<ScrollView>();
        grid = Object.GetBelow<Grid>();
        if (grid == null)
        {
            Log.Error("ScrollViewIncLoad requires UIGrid.");
            return;
        }
        maxPerLine = Math.Max(grid.PerLine, 1);
        isHorizontal = grid.Downwards ^ (maxPerLine == 1);
    }

    protected override void OnEnabled() => scroll.DragFinished += OnDragFinished;
    protected override void OnDisabled() => scroll.DragFinished -= OnDragFinished;

    void OnDragFinished()
    {
        var offset = Overshoot;
        if (grid == null || MathF.Abs(offset) <= LEAST_OVERSHOOT)
            return;
        if (offset < 0)
        {
            LoadForwards(CountFor(-offset));
            TrimFront();
        }
        else
        {
            LoadBackwards(CountFor(offset));
            TrimBack();
        }
        grid.Reposition();
        // The new items fill the gap, so the view stays where the finger left it.
        if (MathF.Abs(Overshoot) < LEAST_OVERSHOOT)
            scroll.Halt();
    }

    /// <summary>How many items are to be made for a gap.</summary>
    int CountFor(float space)
    {
        var lines = (int)MathF.Ceiling(space / LineSize) + preloadLineNum;
        if (lines > maxLineNum)
            Log.Error("ScrollViewIncLoad, num of line to load is larger than max line.");
        Log.Info($"ScrollViewIncLoad, load line num: {lines} totalSpace:{space} itemSize:{LineSize}");
        return onAcquireItem == null ? 0 : lines * maxPerLine;
    }

    void LoadForwards(int count)
    {
        var target = endIndex + count;
        while (items.Count < target)
            items.Add(null);
        while (endIndex < target && Acquire(endIndex))
            endIndex++;
    }

    void LoadBackwards(int count)
    {
        var target = Math.Max(startIndex - count, 0);
        var lines = (startIndex - target) / maxPerLine;
        while (startIndex > target && Acquire(startIndex - 1))
            items[--startIndex]!.Index = 0;
        MoveLines(lines);
    }

    bool Acquire(int index) => (items[index] = onAcquireItem!(index, grid!.Object)) != null;

    void TrimFront()
    {
        var lines = (curItemNum + maxPerLine - 1) / maxPerLine - maxLineNum;
        if (lines < 1)
            return;
        for (var i = 0; i < lines * maxPerLine; i++)
            Release(startIndex++);
        MoveLines(-lines);
    }

    void TrimBack()
    {
        var count = curItemNum - maxLineNum * maxPerLine;
        Log.Info($"ScrollViewIncLoad, destroy end num: {count}");
        for (var i = 0; i < count; i++)
            Release(--endIndex);
    }

    void Release(int index)
    {
        var item = items[index]!;
        onDestroyItem?.Invoke(index, item);
        items[index] = null;
        if (item != holdItem)
        {
            item.DestroyNow();
            return;
        }
        item.Active = false;
        item.Parent = Object.GetAbove<InterfaceRoot>()?.Object;
    }

    /// <summary>Makes up for lines that came or went at the front, so that what is shown keeps its place on the screen.</summary>
    void MoveLines(int lines) => scroll.MoveBy((isHorizontal ? -Vector3.UnitX : Vector3.UnitY) * lines * LineSize);
}
