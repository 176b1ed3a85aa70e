using PositionType = vesk.proto.msg.core.PositionType;

namespace Courtlark.Client;

/// <summary>A row of KeySetting: what an on-screen button of the match does.</summary>
public sealed class KeySetting
{
    public readonly List<int> cmds = [];
    public readonly HashSet<Command> filters = [];

    /// <summary>Commands that the button offers to players of these positions only.</summary>
    public readonly Dictionary<Command, List<PositionType>> worksLimit = [];

    public bool Offers(Command command, PositionType position) =>
        cmds.Contains((int)command) && (!worksLimit.TryGetValue(command, out var positions) || positions.Contains(position));
}

/// <summary>The on-screen buttons in their order.</summary>
public sealed class KeySettingConfig : ConfigBase
{
    public List<KeySetting> KeySettings { get; set; } = [];

    public KeySettingConfig() => RegisterTable("KeySetting", row =>
    {
        var key = new KeySetting();
        foreach (var text in row.List("command", '&'))
        {
            if (TryRead(text, "Unsupport command", out var command))
                key.cmds.Add((int)command);
        }
        foreach (var text in Items(row, "filter"))
        {
            if (TryRead(text, "Unsupport command", out var command))
                key.filters.Add((Command)command);
        }
        foreach (var text in Items(row, "workslimit"))
            ReadLimit(key, text);
        KeySettings.Add(key);
    });

    static string[] Items(TableRow row, string title) => row.Text(title) == "" ? [] : row.List(title, '&');

    /// <summary>A command and the positions it is for: "5:1/2".</summary>
    static void ReadLimit(KeySetting key, string text)
    {
        if (text.Split(':') is not [var commandText, var positionTexts, ..])
        {
            Debug.LogError("KeySetting Config is incorrent format!Check the worksLimit item plz!");
            return;
        }
        if (!TryRead(commandText, "Unsupport command!", out var command))
            return;
        var positions = new List<PositionType>();
        foreach (var positionText in positionTexts.Split('/'))
        {
            if (TryRead(positionText, "Error Role Position Type!", out var position))
                positions.Add((PositionType)position);
        }
        key.worksLimit.Add((Command)command, positions);
    }

    static bool TryRead(string text, string complaint, out uint value)
    {
        if (TableCell.TryUInt(text, out value))
            return true;
        Debug.LogError(complaint);
        return false;
    }
}
