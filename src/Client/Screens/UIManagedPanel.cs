namespace Courtlark.Client;

/// <summary>Puts its panel in order with those of the other screens.</summary>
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
