namespace Courtlark.Engine;

/// <summary>A picture of an atlas. An unknown one shows nothing.</summary>
public sealed class Sprite : Widget
{
    [Setting] public Atlas? Atlas { get; set => Change(ref field, value); }
    [Setting] public string Image { get; set => Change(ref field, value ?? ""); } = "";
    [Setting] public Fill Fill { get; set => Change(ref field, value); }

    /// <summary>How much is shown, 0 to 1, unless it is whole.</summary>
    [Setting] public float Amount { get; set => Change(ref field, value); } = 1;
    [Setting] public bool FlipX { get; set => Change(ref field, value); }

    internal override Texture? Source => Atlas?.Texture;

    /// <summary>One unit for each pixel of the image.</summary>
    public void NaturalSize()
    {
        if (Atlas?.Find(Image) is not { } image)
            return;
        Width = (int)image.Size.X;
        Height = (int)image.Size.Y;
    }

    private protected override void Build(List<Quad> quads)
    {
        if (Atlas?.Find(Image) is not { } image)
            return;
        var amount = Fill == Fill.Whole ? 1 : Math.Clamp(Amount, 0, 1);
        if (amount == 0)
            return;
        var area = Area;
        var inner = image.Inner;
        if (FlipX)
            (inner.X, inner.Z) = (inner.Z, inner.X);
        if (Fill == Fill.Across)
        {
            area = area with { Width = area.Width * amount };
            inner.Z = inner.X + (inner.Z - inner.X) * amount;
        }
        else if (Fill == Fill.Up)
        {
            area = area with { Height = area.Height * amount };
            inner.W = inner.Y + (inner.W - inner.Y) * amount;
        }
        quads.Add(new(area, inner, Color) { Amount = amount, Marks = Fill == Fill.Radial ? QuadMarks.Round : default });
    }
}

public enum Fill
{ Whole, Across, Up, Radial }
