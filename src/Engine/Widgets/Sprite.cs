namespace Courtlark.Engine;

public sealed class Sprite : Widget
{
    [Setting] public Atlas? Atlas { get; set; } = default!;
    [Setting] public string Image { get; set; } = default!;
    [Setting] public Fill Fill { get; set; } = default!;
    [Setting] public float Amount { get; set; } = default!;
    [Setting] public bool FlipX { get; set; } = default!;
    public void NaturalSize() { }
}

public enum Fill
{ Whole, Across, Up, Radial }
