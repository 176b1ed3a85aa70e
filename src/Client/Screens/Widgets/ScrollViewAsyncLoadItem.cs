namespace Courtlark.Client;

/// <summary>On a scroll view: makes one object for each entry of a list, spread over frames, and keeps only those near the view active.</summary>
public sealed class ScrollViewAsyncLoadItem : Component
{
    /// <summary>The first items are active while loading, wherever they lie.</summary>
    const int baseCount = 50;

    /// <summary>The band in which items are active, in view sizes from the view's middle.</summary>
    const float BAND_FROM = -2, BAND_TO = 1.2f;

    /// <summary>Lines a frame that are filled again, and that are switched off.</summary>
    const int REFILLED_LINES = 4, HIDDEN_LINES = 2;

    [Setting] public string TemplateName = "";

    /// <summary>New items a frame.</summary>
    [Setting] public int LoadCountOnce = 1;
    [Setting] public bool IsEnableAutoActive = true;

    /// <summary>Fills the item of an index; what it returns is not used.</summary>
    public Func<int, SceneObject, SceneObject?>? OnFillItemData;

    /// <summary>Called once, then cleared.</summary>
    public Action? OnLoadComplete;

    /// <summary>By data index. Those beyond <see cref="itemCount"/> are left from a longer list.</summary>
    readonly List<SceneObject> goList = [];
    Grid? grid;
    Panel panel = null!;
    Vector2 panelSize;
    ScrollView scroll = null!;
    Routine? loading;
    int itemCount;
    bool isStartLoad, mHorizontal;

    /// <summary>The load begins late in the frame; until its end, scrolling switches no item.</summary>
    public void Refresh(int itemCount)
    {
        this.itemCount = itemCount;
        isStartLoad = true;
        panel?.ClipMoved -= OnMove;
    }

    protected override void OnCreated()
    {
        grid = Object.GetBelow<Grid>(inactive: true);
        if (grid == null)
        {
            Log.Error($"ScrollViewAsyncLoadItem requires a grid below {Name}.");
            return;
        }
        scroll = Object.Need<ScrollView>();
        panel = Object.GetAbove<Panel>() ?? Object.Need<Panel>();
        panelSize = new(panel.ClipArea.Width, panel.ClipArea.Height);
        panel.ClipMoved = OnMove;
        mHorizontal = scroll is { Across: true, Down: false };
        if (scroll is { Momentum: true, Spring: true })
            return;
        scroll.Momentum = scroll.Spring = true;
        Log.Warning(" Auto Changed!!! scroll dragEffect must be UIScrollView.DragEffect.MomentumAndSpring!");
    }

    protected override void OnLateFrame()
    {
        if (!isStartLoad)
            return;
        isStartLoad = false;
        if (grid == null || !scroll.Enabled)
            return;
        loading?.Stop();
        loading = Run(Load(grid));
    }

    IEnumerator<Wait> Load(Grid grid)
    {
        if (OnFillItemData == null)
        {
            Log.Error($"ScrollViewAsyncLoadItem of {Name} has no OnFillItemData.");
            panel.ClipMoved = OnMove;
            yield break;
        }
        var perLine = Math.Max(grid.PerLine, 1);
        var index = 0;
        for (; index < itemCount; index++)
        {
            var isNew = index >= goList.Count;
            if ((isNew || goList[index] == null) && !Create(grid, index))
                break;
            SetActivity(goList[index], inLoadingList: index < baseCount);
            OnFillItemData?.Invoke(index, goList[index]);
            if (index == 0)
                scroll.Reset();
            if ((index + 1) % (isNew ? Math.Max(LoadCountOnce, 1) : REFILLED_LINES * perLine) == 0)
                yield return Wait.Frame;
        }
        panel.ClipMoved = OnMove;
        for (; index < goList.Count; index++)
        {
            if (goList[index] == null)
                continue;
            goList[index].Active = false;
            if (index % (HIDDEN_LINES * perLine) == 0)
                yield return Wait.Frame;
        }
        loading = null;
        yield return Wait.Frame;
        scroll.Reset();
        var told = OnLoadComplete;
        OnLoadComplete = null;
        told?.Invoke();
    }

    /// <summary>A new item, or one in place of an item that was destroyed.</summary>
    bool Create(Grid grid, int index)
    {
        if (UIManager.Instance?.CreateUI(TemplateName, grid.Object) is not { } item)
        {
            Log.Error($"cannot create {TemplateName}, please check!");
            return false;
        }
        var (line, inLine) = Math.DivRem(index, Math.Max(grid.PerLine, 1));
        var (column, row) = grid is { Downwards: true, PerLine: > 0 } ? (line, inLine) : (inLine, line);
        item.LocalPosition = new(grid.CellWidth * column, -grid.CellHeight * row, 0);
        if (index < goList.Count)
            goList[index] = item;
        else
            goList.Add(item);
        return true;
    }

    void SetActivity(SceneObject item, bool inLoadingList)
    {
        if (item.Get<PointerEvents>() is { Pressed: true } || item.Get<Engine.Button>() is { Pressed: true } || item.Get<DragScroll>() is { Pressed: true })
            return;
        if (inLoadingList)
            item.Active = true;
        else if (IsEnableAutoActive)
        {
            var axis = mHorizontal ? 0 : 1;
            var distance = item.LocalPosition[axis] - panel.ClipOffset[axis];
            item.Active = distance > BAND_FROM * panelSize[axis] && distance < BAND_TO * panelSize[axis];
        }
    }

    void OnMove(Panel moved)
    {
        try
        {
            for (var i = 0; i < itemCount && i < goList.Count; i++)
                if (goList[i] != null)
                    SetActivity(goList[i], inLoadingList: false);
                else
                {
                    goList.RemoveAt(i--);
                    itemCount--;
                }
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }
}
