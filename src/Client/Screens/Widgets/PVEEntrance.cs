namespace Courtlark.Client;

/// <summary>The buttons of a screen that lead to career games and tours.</summary>
public sealed class PVEEntrance : Component
{
    public Action<SceneObject>? onClose { get => close.Click; set => close.Click = value; }
    public Action<SceneObject>? onCareer { get => career.Click; set => career.Click = value; }
    public Action<SceneObject>? onTour { get => tour.Click; set => tour.Click = value; }

    PointerEvents close => Object.Need("Close").On;
    PointerEvents career => Object.Need("Career").On;
    PointerEvents tour => Object.Need("Tour").On;
}
