namespace Courtlark.Client;

/// <summary>Registers its panel with the screen manager, which normalizes the panel depths.</summary>
public sealed class UIManagedPanel : Component
{
    Panel? panel;

    protected override void OnCreated()
    {
        panel = Object.Get<Panel>();
        UIManager.Instance?.RegisterPanel(panel);
    }

    protected override void OnDestroyed() => UIManager.Instance?.UnregisterPanel(panel);
}
