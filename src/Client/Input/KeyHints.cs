using System.Text.RegularExpressions;
using PositionType = vesk.proto.msg.core.PositionType;

namespace Courtlark.Client;

/// <summary>Names the keys that the player really has: those of his keyboard, or of the gamepad when he used that last.</summary>
public static partial class KeyHints
{
    const string STICK = "stick";

    static InputManager Keys => GameSystem.Instance.mClient!.mInputManager;

    /// <summary>Replaces "{Move}", "{Next}" and commands such as "{Shoot}" with the caps of their keys, in gold.</summary>
    public static string Fill(string text) => Placeholder().Replace(text, found => NameOf(found.Groups[1].Value) switch
    {
        null => found.Value,
        STICK => $"[FFD25A]the {STICK}[-]",
        _ when found.Groups[1].Value == "Move" => $"[FFD25A]{string.Concat(Keys.RunKeys.Select(key => Cap(Input.NameOf(key))))}[-]",
        var key => $"[FFD25A]{Cap(key)}[-]",
    });

    static string Cap(string key) => $"[key]{key}[/key]";

    /// <summary>The key for "Move" (or one way: "Up", "Left", "Down", "Right"), for "Next" or "Pause", or for a command such as "Shoot".</summary>
    public static string? NameOf(string action) => action switch
    {
        "Move" => Input.PadWasLast ? STICK : string.Concat(Keys.RunKeys.Select(Input.NameOf)),
        "Up" => Input.NameOf(Keys.RunKeys[0]),
        "Left" => Input.NameOf(Keys.RunKeys[1]),
        "Down" => Input.NameOf(Keys.RunKeys[2]),
        "Right" => Input.NameOf(Keys.RunKeys[3]),
        "Next" => Input.PadWasLast ? Input.NameOf(Key.Pad0) : "Space",
        "Pause" => Input.PadWasLast ? Input.NameOf(Key.PadStart) : "Escape",
        _ => Enum.TryParse<Command>(action, out var command) ? NameOf(ButtonOf(command)) : null,
    };

    /// <summary>The key that presses a button of the match, counted from 0. None: there is no such button, or only the screen has it.</summary>
    public static string? NameOf(int button) =>
        button >= 0 && Keys.KeyOf(button, Input.PadWasLast) is not Key.None and var key ? Input.NameOf(key) : null;

    static int ButtonOf(Command command)
    {
        var position = InputReader.Instance.player?.m_position ?? PositionType.PT_NONE;
        return ConfigManager.Instance.GetConfig<KeySettingConfig>().KeySettings.FindIndex(button => button.Offers(command, position));
    }

    [GeneratedRegex(@"\{([A-Za-z]+)\}")]
    private static partial Regex Placeholder();
}
