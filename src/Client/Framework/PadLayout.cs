namespace Courtlark.Client;

/// <summary>Which axes steer, and which keys press the first five buttons of a match.</summary>
sealed record PadLayout(string Across, string Up, Key[][] Buttons)
{
    const int ACROSS = 6;
    const int UP = 7;

    /// <summary>When the scripts lay out none.</summary>
    static readonly PadLayout usual = new("Horizontal", "Vertical", [[Key.Pad0], [Key.Pad1], [Key.RightAlt], [Key.Pad2], [Key.Pad3]]);

    /// <summary>A table of keys for each button, then one for each axis.</summary>
    public static PadLayout Read(LuaTable? table)
    {
        if (table == null)
            return usual;
        Key[][] buttons = [.. Enumerable.Range(1, usual.Buttons.Length).Select(button => ReadKeys(table[button] as LuaTable))];
        return table[ACROSS] is LuaTable across && table[UP] is LuaTable up
            ? new($"{across[1]}", $"{up[1]}", buttons)
            : usual with { Buttons = buttons };
    }

    static Key[] ReadKeys(LuaTable? table)
    {
        List<Key> keys = [];
        for (var i = 1; table?[i] is { } key; i++)
            keys.Add((Key)Convert.ToInt32(key));
        return [.. keys];
    }
}
