namespace Courtlark.Client;

/// <summary>
/// The keys that turn the page of a guide's tip or dialog. Space and the gamepad's first button also shoot: while this is enabled the match does not
/// see them, and a press that began before it was enabled does not count.
/// </summary>
public sealed class GoOnKey : Component
{
    static readonly Key[] keys = [Key.Space, Key.Return, Key.Pad0];
    static readonly HashSet<GoOnKey> waiting = [];

    int enabledFrame;
    Key held;

    /// <summary>Runs when the key is released.</summary>
    public Action? Pressed;

    public static bool Takes(Key key) => waiting.Count > 0 && keys.Contains(key);

    protected override void OnEnabled()
    {
        waiting.Add(this);
        (enabledFrame, held) = (Clock.Frame, Key.None);
    }

    protected override void OnDisabled() => waiting.Remove(this);

    protected override void OnFrame()
    {
        foreach (var key in keys)
            if (Input.Down(key) && Clock.Frame > enabledFrame)
                held = key;
        if (held == Key.None || !Input.Up(held))
            return;
        held = Key.None;
        Pressed?.Invoke();
    }
}
