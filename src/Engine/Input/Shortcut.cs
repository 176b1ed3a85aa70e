namespace Courtlark.Engine;

/// <summary>Gives a button of a <see cref="FocusFrame"/> a key of its own, wherever the focus is. Of several with one role, the last in the tree counts.</summary>
public sealed class Shortcut : Component
{
    [Setting] public ShortcutRole Role { get; set; }
}

public enum ShortcutRole
{
    None,

    /// <summary>Escape, and the gamepad's second button.</summary>
    Back,

    /// <summary>The gamepad's start button. The focus starts here, so Enter presses it too.</summary>
    Next,

    /// <summary>Tab and the shoulder buttons go round all toggles with this role.</summary>
    Tab,
}
