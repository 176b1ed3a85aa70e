namespace Courtlark.Engine;

/// <summary>Puts its children into cells, the first at its own place, to the right and downwards.</summary>
public sealed class Grid : Component
{
    readonly List<SceneObject> items = [];

    /// <summary>Fills columns first, not rows.</summary>
    [Setting] public bool Downwards { get; set; }

    /// <summary>Cells in a row, or in a column; 0: all.</summary>
    [Setting] public int PerLine { get; set; }

    /// <summary>0: as large as the largest content.</summary>
    [Setting] public float CellWidth { get; set; }
    [Setting] public float CellHeight { get; set; }

    /// <summary>The middle of each line, not its first cell, stands at the grid's place.</summary>
    [Setting] public bool Centered { get; set; }

    /// <summary>Null: as the children stand in the tree.</summary>
    public Comparison<SceneObject>? Sort { get; set; }

    /// <summary>Inactive children take no cell.</summary>
    public void Reposition()
    {
        items.Clear();
        foreach (var child in Object.Children)
            if (child.Active)
                items.Add(child);
        if (Sort is not null)
            // Equal ones keep their order.
            for (var i = 1; i < items.Count; i++)
                for (var j = i; j > 0 && Sort(items[j - 1], items[j]) > 0; j--)
                    (items[j - 1], items[j]) = (items[j], items[j - 1]);
        var (width, height) = CellSize();
        for (var i = 0; i < items.Count; i++)
        {
            var (along, across) = PerLine > 0 ? (i % PerLine, i / PerLine) : (i, 0);
            var inLine = PerLine > 0 ? Math.Min(PerLine, items.Count - across * PerLine) : items.Count;
            var place = Centered ? along - (inLine - 1) / 2f : along;
            var (column, row) = Downwards ? (across, place) : (place, (float)across);
            items[i].LocalPosition = items[i].LocalPosition with { X = width * column, Y = -height * row };
        }
        items.Clear();
        Object.GetAbove<ScrollView>()?.ContentChanged();
    }

    protected override void OnStarted() => Reposition();

    (float Width, float Height) CellSize()
    {
        var (width, height) = (CellWidth, CellHeight);
        if (width > 0 && height > 0)
            return (width, height);
        foreach (var item in items)
            if (Areas.Of(item, Object) is { } area)
            {
                if (CellWidth <= 0)
                    width = MathF.Max(width, area.Width);
                if (CellHeight <= 0)
                    height = MathF.Max(height, area.Height);
            }
        return (width, height);
    }
}
