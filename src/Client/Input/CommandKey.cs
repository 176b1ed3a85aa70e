namespace Courtlark.Client;

/// <summary>The label on its object names the key for an action, see <see cref="KeyHints.NameOf(string)"/>.</summary>
public sealed class CommandKey : Component
{
    [Setting] public string Action { get; set; } = "";

    Label? label;

    protected override void OnStarted() => label = Object.Get<Label>();
    protected override void OnLateFrame() => label?.Text = KeyHints.NameOf(Action) ?? "";
}
