using System.Numerics;

namespace Courtlark.Engine;

public sealed class Label : Widget
{
    [Setting] public string Text { get; set; } = default!;
    [Setting] public Font? Font { get; set; } = default!;
    [Setting] public int Size { get; set; } = default!;
    [Setting] public Align Align { get; set; } = default!;
    [Setting] public Overflow Overflow { get; set; } = default!;
    [Setting] public float Spacing { get; set; } = default!;
    [Setting] public bool EvenDigits { get; set; } = default!;
    [Setting] public Edging Edging { get; set; } = default!;
    [Setting] public Color EdgeColor { get; set; } = default!;
    [Setting] public Color ColorTo { get; set; } = default!;
    public Vector2 TextSize => default!;
}

public enum Align
{ Left, Center, Right }

public enum Overflow
{ Free, Shrink, Cut, Wrap }

public enum Edging
{ None, Shadow, Outline }
