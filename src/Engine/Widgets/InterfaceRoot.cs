namespace Courtlark.Engine;

public sealed class InterfaceRoot : Component
{
    [Setting] public int Height { get; set; } = default!;
}
