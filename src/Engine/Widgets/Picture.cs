namespace Courtlark.Engine;

public sealed class Picture : Widget
{
    [Setting] public Texture? Texture { get; set; } = default!;
    [Setting] public Material? Material { get; set; } = default!;
}
