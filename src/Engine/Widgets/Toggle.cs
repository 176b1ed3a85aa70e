namespace Courtlark.Engine;

public sealed class Toggle : Component
{
    [Setting] public bool On { get; set; } = default!;
    [Setting] public int Group { get; set; } = default!;
    [Setting] public SceneObject? Mark { get; set; } = default!;
    [Setting] public Action<bool>? Changed { get; set; } = default!;
}
