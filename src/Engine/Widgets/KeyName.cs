namespace Courtlark.Engine;

/// <summary>The label on its object names a key; while a gamepad was used last, it names the button that does the same.</summary>
public sealed class KeyName : Component
{
    static readonly Dictionary<string, string> buttons = new() { ["Esc"] = "B", ["Enter"] = "A", ["Space"] = "A", ["Tab"] = "RB" };

    Label? label;
    string key = "";

    /// <summary>Unset: the usual button for that key, if there is one.</summary>
    [Setting] public string Pad { get; set; } = "";

    protected override void OnStarted()
    {
        label = Object.Get<Label>();
        key = label?.Text ?? "";
    }

    protected override void OnLateFrame() => label?.Text = !Input.PadWasLast ? key : Pad.Length > 0 ? Pad : buttons.GetValueOrDefault(key, key);
}
