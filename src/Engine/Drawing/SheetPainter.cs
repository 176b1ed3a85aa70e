using System.Numerics;

namespace Courtlark.Engine;

/// <summary>Adds the sheets that a camera sees to its list, and draws those that follow each other together.</summary>
sealed class SheetPainter : IPainted
{
    public const int QUEUE = 3000;

    static readonly SheetPainter painter = new();

    readonly List<Sheet> sheets = [];
    Matrix4x4 toClip;
    int layers;

    /// <param name="kind">Null: all.</param>
    public static void Collect(DrawList list, PanelKind? kind = null)
    {
        painter.sheets.Clear();
        painter.toClip = list.View.ToClip;
        painter.layers = list.Layers;
        foreach (var sheet in Layout.Sheets)
            if ((kind == null || kind == (sheet.Panel?.PanelKind ?? PanelKind.Plain)) && painter.Sees(sheet))
                painter.Add(sheet, list);
    }

    /// <summary>Which of these layers have visible panels that bodies can cover.</summary>
    public static int CoveredLayers(int layers)
    {
        var found = 0;
        foreach (var sheet in Layout.Sheets)
            if (sheet.Panel is { PanelKind: PanelKind.Covered, Shine: > 0 } panel)
                found |= 1 << panel.Object.Layer;
        return found & layers;
    }

    public void Paint(int part, bool goesOn)
    {
        QuadBatch.Begin(toClip, Painter.Width, Painter.Height);
        var sheet = sheets[part];
        var clipper = sheet.Panel?.Clipper;
        foreach (var widget in sheet.Widgets)
        {
            if (widget.Shine <= 0.001f || (layers & 1 << widget.Object.Layer) == 0 || clipper is not null && !sheet.Panel!.Shows(widget))
                continue;
            if (widget is Picture { Material: { } material } picture)
            {
                QuadBatch.Flush();
                picture.Paint(material);
            }
            else if (widget is Shape || widget.Source is not null)
                QuadBatch.Add(widget.Quads, widget.Source, widget.Object.ToWorld, widget.Shine, clipper);
        }
        if (!goesOn)
            QuadBatch.Flush();
    }

    bool Sees(Sheet sheet)
    {
        foreach (var widget in sheet.Widgets)
            if ((layers & 1 << widget.Object.Layer) != 0)
                return true;
        return false;
    }

    void Add(Sheet sheet, DrawList list)
    {
        foreach (var widget in sheet.Widgets)
            if (widget is Picture { Material: not null } picture)
                picture.Place = list.Place(widget.Object.ToWorld);
        list.Add(this, sheets.Count, sheet.Panel?.SortingOrder ?? 0, QUEUE, sheet.Panel?.Depth ?? 0, sheet.Top.Position);
        sheets.Add(sheet);
    }
}
