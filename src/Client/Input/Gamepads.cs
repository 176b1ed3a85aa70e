namespace Courtlark.Client;

/// <summary>
/// A kind of gamepad: its stick, and the keys that press the first five buttons of a match. Which keys these are, an entry of the
/// scripts' table "gtJoycfg" says: a table of keys for each button, then one for each axis.
/// </summary>
abstract class Gamepad<TKey>(string entry, string across, string up, TKey[] usualKeys)
{
    const int ACROSS = 6;
    const int UP = 7;

    (string Across, string Up) axes;
    TKey[][]? keys;

    public abstract bool IsConnected { get; }

    protected abstract Vector2 ReadStick(string across, string up);
    protected abstract bool IsHeld(TKey key);
    protected abstract bool TryParse(string text, out TKey key);

    /// <summary>Drops the cached layout; the next read takes it from the scripts again.</summary>
    public void Forget() => keys = null;

    /// <summary>False when nothing on it is moved or pressed.</summary>
    public bool Read(InputManager input)
    {
        if (!IsConnected)
            return false;
        if (keys == null)
            Arrange(input.tabJoyCfg?[entry] as LuaTable);
        input.HvDirection = ReadStick(axes.Across, axes.Up);
        var active = input.HvDirection != Vector2.Zero;
        for (var slot = 0; slot < keys!.Length; slot++)
            active |= input.CmdBtnClicked[slot] = IsAnyHeld(keys[slot]);
        return active;
    }

    void Arrange(LuaTable? layout)
    {
        if (layout == null)
        {
            axes = (across, up);
            keys = [.. usualKeys.Select(key => new[] { key })];
            return;
        }
        // A layout without axes has no stick.
        axes = layout[ACROSS] is LuaTable x && layout[UP] is LuaTable y ? ($"{x[1]}", $"{y[1]}") : ("", "");
        keys = [.. Enumerable.Range(1, usualKeys.Length).Select(button => ReadKeys(layout[button] as LuaTable))];
    }

    TKey[] ReadKeys(LuaTable? table)
    {
        List<TKey> found = [];
        foreach (var text in table?.Values ?? [])
            if (TryParse($"{text}", out var key))
                found.Add(key);
        return [.. found];
    }

    bool IsAnyHeld(TKey[] any)
    {
        foreach (var key in any)
            if (IsHeld(key))
                return true;
        return false;
    }
}

/// <summary>A gamepad that only its vendor's library can read. Its vertical axis points down.</summary>
sealed class GameSirGamepad() : Gamepad<string>("tGamesir", "L3D_X", "L3D_Y", ["A", "B", "R2", "X", "Y"])
{
    public override bool IsConnected => GameSystem.Instance.mEngineFramework is { GameSirEnable: true };

    protected override Vector2 ReadStick(string across, string up) => new(GameSir.GetAxis(across), -GameSir.GetAxis(up));
    protected override bool IsHeld(string key) => GameSir.IsHeld(key);

    protected override bool TryParse(string text, out string key)
    {
        key = text;
        return true;
    }
}

/// <summary>A gamepad paired with a phone. It reports one key at a time, and its vertical axis points down.</summary>
sealed class QBGamepad() : Gamepad<QBGamepadManager.KeyCode>("tFeiZhi", "", "",
    [QBGamepadManager.KeyCode.BTN_X, QBGamepadManager.KeyCode.BTN_RT, QBGamepadManager.KeyCode.BTN_Y, QBGamepadManager.KeyCode.BTN_A, QBGamepadManager.KeyCode.BTN_B])
{
    public override bool IsConnected => LuaHelper.IsQBPadConnect;

    protected override Vector2 ReadStick(string across, string up) => new(QBGamepadManager.AxisX, -QBGamepadManager.AxisY);
    protected override bool IsHeld(QBGamepadManager.KeyCode key) => QBGamepadManager.Code == key;

    protected override bool TryParse(string text, out QBGamepadManager.KeyCode key)
    {
        var isNumber = int.TryParse(text, out var number);
        key = (QBGamepadManager.KeyCode)number;
        return isNumber;
    }
}

/// <summary>All others; the keyboard counts as one.</summary>
sealed class NomalGamepad() : Gamepad<Key>("tNomal", "Horizontal", "Vertical", [Key.Pad0, Key.Pad1, Key.RightAlt, Key.Pad2, Key.Pad3])
{
    public override bool IsConnected => Input.Pads.Count > 0;

    protected override Vector2 ReadStick(string across, string up) => new(Input.Axis(across), Input.Axis(up));
    protected override bool IsHeld(Key key) => Input.Held(key) && !GoOnKey.Takes(key);

    protected override bool TryParse(string text, out Key key)
    {
        var isNumber = int.TryParse(text, out var number);
        key = (Key)number;
        return isNumber;
    }
}
