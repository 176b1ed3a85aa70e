using System.Text.RegularExpressions;

namespace Courtlark.Client;

/// <summary>Names the keys that the player really has: those of his keyboard, or of the gamepad when he used that last.</summary>
public static partial class KeyHints
{
    /// <summary>Replaces "{Move}", "{Next}" and commands such as "{Shoot}" with their keys, in gold.</summary>
    public static string Fill(string text) => Placeholder().Replace(text, found => NameOf(found.Groups[1].Value) is { } key ? $"[FFD25A]{key}[-]" : found.Value);

    static string? NameOf(string action) => action switch
    {
        "Move" => Input.PadWasLast ? "the stick" : string.Concat(((Key[])[Key.W, Key.A, Key.S, Key.D]).Select(Input.NameOf)),
        "Next" => Input.PadWasLast ? Input.NameOf(Key.Pad0) : "Enter",
        _ => Enum.TryParse<Command>(action, out var command) ? NameOf(command) : null,
    };

    /// <summary>None when no key gives the command.</summary>
    public static string? NameOf(Command command)
    {
        // Shooting is always on the first button, so a tip can name it while a course still forbids it.
        var pad = GameSystem.Instance.mClient?.mCurMatchView?.m_uiController;
        var button = pad?.GetButton(command) ?? (command == Command.Shoot ? pad?.m_btns[0] : null);
        if (button == null || (GameSystem.Instance.mClient!.mInputManager.tabJoyCfg?["tNomal"] as LuaTable)?[button.index + 1] is not LuaTable keys)
            return null;
        for (var i = 1; int.TryParse($"{keys[i]}", out var number); i++)
            if ((Key)number >= Key.Pad0 == Input.PadWasLast)
                return Input.NameOf((Key)number);
        return null;
    }

    [GeneratedRegex(@"\{([A-Za-z]+)\}")]
    private static partial Regex Placeholder();
}
