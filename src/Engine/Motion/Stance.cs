namespace Courtlark.Engine;

public sealed class Stance : Component
{
    [Setting] public string[] Feet { get; set; } = default!;
    [Setting] public string Carried { get; set; } = default!;
}
