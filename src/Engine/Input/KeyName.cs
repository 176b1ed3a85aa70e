namespace Courtlark.Engine;

/// <summary>The label on its object names a key; while a gamepad was used last, it names the button that does the same.</summary>
public sealed class KeyName : Component
{
    static readonly Dictionary<string, Key> buttons = new() { ["Esc"] = Key.Pad1, ["Enter"] = Key.Pad0, ["Space"] = Key.Pad0, ["Tab"] = Key.Pad10 };

    Label? label;
    string key = "";

    /// <summary>Unset: the usual button for that key, if there is one.</summary>
    [Setting] public Key Pad { get; set; }

    protected override void OnStarted()
    {
        label = Object.Get<Label>();
        key = label?.Text ?? "";
        if (Pad == Key.None)
            Pad = buttons.GetValueOrDefault(key);
    }

    protected override void OnLateFrame() => label?.Text = Input.PadWasLast && Pad != Key.None ? Input.NameOf(Pad) : key;
}
