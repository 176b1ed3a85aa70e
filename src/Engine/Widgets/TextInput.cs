namespace Courtlark.Engine;

public sealed class TextInput : Component
{
    [Setting] public string Text { get; set; } = default!;
    [Setting] public bool Masked { get; set; } = default!;
    [Setting] public bool Focused { get; set; } = default!;
    [Setting] public Action<string>? Done { get; set; } = default!;
}
