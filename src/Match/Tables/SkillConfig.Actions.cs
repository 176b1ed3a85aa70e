namespace Courtlark.Match;

public sealed partial class SkillConfig
{
    void ReadAction(TableRow row)
    {
        var action = new SkillAction
        {
            id = row.UInt("id"),
            action_id = row.Text("action_id"),
            inputs = ParseKey(row.Text("play_key")),
            skillEffects = row.OptionalUInts("Effects_id", ':'),
            camera_animation = row.TextOrNull("camera_animation"),
        };
        if (row.IsXml && action.inputs.Count == 0)
            throw new FormatException($"the \"play_key\" of action {action.id} has no input");
        if (row.Text("interrupt") is not "" and var interrupts)
            foreach (var item in interrupts.Split('&'))
            {
                var (type, id) = TableCells.Halves(item);
                action.interrupts.Add(new() { type = int.Parse(type), id = int.Parse(id) });
            }
        if (row.List("basket_animation", '&') is [var goal, .. var rest])
        {
            action.basketAnimGoal = goal;
            action.basketAnimNoGoal = rest.FirstOrDefault("");
        }
        if (ParseKey(row.Text("block_key")) is [var blockKey, ..])
            action.block_key = blockKey;
        if (row.Text("ghost") is not "" and var ghost)
        {
            var (start, stop) = TableCells.Halves(ghost);
            action.isGhost = true;
            action.ghostStartWait = Number.Parse(start);
            action.ghostStopWait = Number.Parse(stop);
        }
        actions.TryAdd(action.id, action);
    }

    /// <summary>
    /// Reads the keys of an action, joined by "/". A key is a command's number, a direction such as "basket&amp;left" or
    /// "world&amp;forward&amp;-30~30", or a direction "+" a command.
    /// </summary>
    public static List<SkillInput> ParseKey(string text)
    {
        var inputs = new List<SkillInput>();
        if (text == "")
            return inputs;
        foreach (var part in text.Split('/'))
        {
            var input = new SkillInput { moveDir = EDirection.eNone };
            if (part.Split('+') is [var direction, var command, ..])
            {
                _GetJoystickInput(direction, ref input);
                input.cmd = _GetKeyType(command);
            }
            else if (int.TryParse(part, out var number))
                input.cmd = (Command)number;
            else
                _GetJoystickInput(part, ref input);
            inputs.Add(input);
        }
        return inputs;
    }

    static Command _GetKeyType(string text) => int.TryParse(text, out var number) ? (Command)number : Command.None;

    static void _GetJoystickInput(string text, ref SkillInput input)
    {
        var parts = text.Split('&');
        if (parts.Length < 2)
            throw new FormatException($"\"{text}\" is no direction");
        input.inputType = parts[0] == "world" ? InputDirType.eJoyStick : InputDirType.eBasket;
        input.moveDir = _GetMoveDir(parts[1]);
        if (parts.Length > 2)
            input.moveAngleRange = _GetMoveAngleRange(parts[2]);
    }

    static EDirection _GetMoveDir(string text)
    {
        switch (text)
        {
            case "forward":
                return EDirection.eForward;
            case "back":
                return EDirection.eBack;
            case "left":
                return EDirection.eLeft;
            case "right":
                return EDirection.eRight;
            default:
                Debug.LogError("invalid move dir type");
                return EDirection.eNone;
        }
    }

    static Vector2 _GetMoveAngleRange(string text)
    {
        var (lower, upper) = TableCells.Halves(text, '~');
        return new(Number.Parse(lower), Number.Parse(upper));
    }
}
