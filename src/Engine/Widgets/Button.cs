namespace Courtlark.Engine;

public sealed class Button : Component
{
    public Action? Clicked { get; set; } = default!;
    public bool Pressed { get; set; } = default!;
    public void ShowNormal() { }
    [Setting] public string NormalImage { get; set; } = default!;
    [Setting] public Color DownColor { get; set; } = default!;
    [Setting] public Color OffColor { get; set; } = default!;
}
