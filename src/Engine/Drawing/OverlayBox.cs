using System.Numerics;

namespace Courtlark.Engine;

/// <summary>A rectangle of the overlay that is being filled with what is drawn, from the top, or, as a row, from the left.</summary>
sealed class OverlayBox : IClipper
{
    public Rect Area { get; private set; }
    public Rect Clip { get; private set; }
    public Vector2 Pen { get; private set; }

    /// <summary>The lower right corner of all that it holds.</summary>
    public Vector2 Used { get; private set; }

    /// <summary>The number of its scroll view; -1: none.</summary>
    public int Scroll { get; set; }

    bool isRow;

    public void Begin(Rect area, bool isRow, Rect clip)
    {
        (Area, Clip, this.isRow, Scroll) = (area, clip, isRow, -1);
        Pen = Used = new(area.X, area.Y);
    }

    public Rect Take(float width, float height, float gap)
    {
        var place = new Rect(Pen.X, Pen.Y, width, height);
        Used = Vector2.Max(Used, new(place.Right, place.Top));
        Pen += isRow ? new Vector2(width + gap, 0) : new(0, height + gap);
        return place;
    }

    public void WriteClip(Span<Vector4> rows)
    {
        const float hard = 1000;
        rows[0] = new(1, 0, 0, 0);
        rows[1] = new(0, 1, 0, 0);
        rows[2] = new(Clip.X, Window.Height - Clip.Top, Clip.Right, Window.Height - Clip.Y);
        rows[3] = new(hard);
    }
}
