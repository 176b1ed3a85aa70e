namespace Courtlark.Client;

/// <summary>The steps of courses. This part reads the cells of a step. Those with several entries have one entry a line.</summary>
public sealed partial class PractiseStepConfig
{
    static void ReadStep_txt(string file, TableRow row, OrderedDictionary<uint, PractiseStep> script)
    {
        var step = new PractiseStep();
        foreach (var (title, cell) in row.Cells)
        {
            if (title == "ID" && !TableCell.TryUInt(cell, out step.ID))
            {
                Log.Error($"{file}配置文件第{row.Line - 1}条数据:ID is empty");
                break;
            }
            ReadPlainCell(step, row, title, cell);
            if (cell != "")
                ReadFilledCell(step, row, title, cell);
        }
        if (!script.TryAdd(step.ID, step))
            Log.Error($"Step key duplicated:{step.ID}");
    }

    /// <summary>The columns in which an empty cell is a value too.</summary>
    static void ReadPlainCell(PractiseStep step, TableRow row, string title, string cell)
    {
        switch (title)
        {
            case "name": step.name = cell; break;
            case "next": step.next = row.UInt(title); break;
            case "fail_next": step.failNext = row.UInt(title); break;
            case "game_begin": step.gamebegin = row.Int(title); break;
            case "timing": step.timing = row.Int(title); break;
            case "switch_role": step.enableSwitchRole = row.Int(title); break;
            case "goal_state": step.enableGoalState = row.Int(title); break;
            case "track_play": step.trackplayRes = cell; break;
            case "voice_type": step.voiceType = row.Int(title); break;
            case "voiceover": step.voiceover = cell; break;
            case "sound": step.soundId = row.Int(title); break;
            case "ball_owner": step.ballOwner = row.Int(title, missing: step.ballOwner); break;
            case "zone_constrain": step.zoneConstrain = cell; break;
            case "screen_effect": step.screenEffect = cell; break;
            case "camera_target": step.cameraTarget = cell; break;
            case "time_scale": step.timeScale = row.Float(title, missing: step.timeScale); break;
            case "must_cross": step.mustCross = row.Flag(title); break;
            case "end_cond": ReadConditions(step, title, cell, ref step.endCondition); break;
            case "fail_cond": ReadConditions(step, title, cell, ref step.failCondition); break;
        }
    }

    static void ReadFilledCell(PractiseStep step, TableRow row, string title, string cell)
    {
        switch (title)
        {
            case "objective": ReadObjective(step, cell); break;
            case "dialog": ReadDialog(step, cell); break;
            case "oppo": step.oppo = new(Lines(cell).Select(ParseOpponents)); break;
            case "can_pick": step.canPick = row.Ints(title, '&', parsedOnly: true); break;
            case "visible": step.visible = ReadVisibility(step, cell); break;
            case "position": step.position = new(Lines(cell).Select(line => ParsePosition(step, line))); break;
            case "orientation": step.orientation = new(PlayerLines(step, title, cell)); break;
            case "behaviour": step.behaviour = ReadBehaviours(step, cell); break;
            case "action": ReadActions(step, cell); break;
            case "hint": ReadHints(step, cell); break;
            case "scene_effect": step.sceneEffect = [.. ObjectLines(step, title, cell)]; break;
            case "scene_hint": step.sceneHint = new(ObjectLines(step, title, cell).Select(hint => KeyValuePair.Create(hint.Target, hint.Text))); break;
            case "must_goal":
                step.mustGoal = bool.TryParse(cell, out var scores) && scores;
                step.cantGoal = !step.mustGoal;
                break;
            case "shoot_solution":
                var (first, second) = TableCells.Halves(cell, ',');
                step.shootSolution = (StrictCell.Int(first), StrictCell.Int(second));
                break;
            case "must_block":
                var (succeeds, place) = TableCells.Halves(cell, ',');
                step.mustBlock = (bool.Parse(succeeds), place);
                break;
        }
    }

    /// <summary>"S,number,text" starts an objective, "E,number" completes it.</summary>
    static void ReadObjective(PractiseStep step, string cell)
    {
        switch (cell.Split(','))
        {
            case ["S", var number, var text]: step.startObjective = (StrictCell.Int(number), text); break;
            case ["E", var number]: step.endObjective = StrictCell.Int(number); break;
            default: LogIllegal(step, "objective"); break;
        }
    }

    static void ReadDialog(PractiseStep step, string cell)
    {
        if (cell.Split(':') is [var player, var text] && TableCell.TryInt(player, out var index))
            (step.dialogRole, step.dialog) = (index, text);
        else
            LogIllegal(step, "dialog");
    }

    /// <summary>"attacker-defender"</summary>
    static KeyValuePair<int, int> ParseOpponents(string line)
    {
        var parts = line.Split('-');
        int Player(int at) => at < parts.Length && TableCell.TryInt(parts[at], out var index) ? index : -1;
        return new(Player(0), Player(1));
    }

    static OrderedDictionary<int, bool> ReadVisibility(PractiseStep step, string cell)
    {
        OrderedDictionary<int, bool> visible = [];
        foreach (var (player, text) in PlayerLines(step, "visible", cell))
        {
            if (bool.TryParse(text, out var isShown))
                visible.Add(player, isShown);
            else
                LogIllegal(step, "visible");
        }
        return visible;
    }

    /// <summary>"player:x,y,z". A malformed line is reported and counts with what was read before the mistake.</summary>
    static KeyValuePair<int, IM.Vector3> ParsePosition(PractiseStep step, string line)
    {
        var player = 0;
        Number x = default, y = default, z = default;
        var isValid = line.Split(':') is [var index, var place] && place.Split(',') is [var xText, var yText, var zText]
            && TableCell.TryInt(index, out player)
            && TableCell.TryNumber(xText, out x) && TableCell.TryNumber(yText, out y) && TableCell.TryNumber(zText, out z);
        if (isValid)
            return new(player, new(x, y, z));
        LogIllegal(step, "position");
        return new(line.Split(':') is [var named, _] ? TableCell.Int(named) : 0, new(x, y, z));
    }

    static OrderedDictionary<int, PractiseStepBehaviour> ReadBehaviours(PractiseStep step, string cell) =>
        new(PlayerLines(step, "behaviour", cell).Where(line => line.Value != "").Select(line => KeyValuePair.Create(line.Key, ParseBehaviour(line.Value))));

    static void ReadActions(PractiseStep step, string cell)
    {
        foreach (var entry in cell.Split('&'))
        {
            if (entry == "Move")
                step.canMove = true;
            else if (entry.StartsWith('-'))
                (step.disabledAction ??= []).Add(ParseCommand(entry[1..]));
            else
                (step.action ??= []).Add(ParseCommand(entry));
        }
    }

    /// <summary>Commands; "Move,angle" and "Shoot,tip" may carry a second part.</summary>
    static void ReadHints(PractiseStep step, string cell)
    {
        foreach (var entry in cell.Split('&'))
        {
            var parts = entry.Split(',');
            if (entry.StartsWith("Move", StringComparison.Ordinal))
            {
                step.hintMove = true;
                if (parts.Length > 1)
                    step.hintMoveAngle = StrictCell.Float(parts[1]);
                continue;
            }
            var isShot = entry.StartsWith("Shoot", StringComparison.Ordinal);
            if (isShot && parts.Length > 1)
                step.tip = parts[1];
            (step.hintAction ??= []).Add(ParseCommand(isShot ? parts[0] : entry));
        }
    }

    static void ReadConditions(PractiseStep step, string title, string cell, ref List<(PractiseStepCondition Kind, List<object>? Arguments)>? conditions)
    {
        try
        {
            ParseCondition(cell, out conditions);
        }
        catch (FormatException error)
        {
            LogIllegal(step, $"{title}. {error.Message}");
        }
    }

    /// <summary>The lines "player:text"; others are reported and left out.</summary>
    static IEnumerable<KeyValuePair<int, string>> PlayerLines(PractiseStep step, string title, string cell)
    {
        foreach (var line in Lines(cell))
        {
            if (line.Split(':') is [var player, var text] && TableCell.TryInt(player, out var index))
                yield return new(index, text);
            else
                LogIllegal(step, title);
        }
    }

    /// <summary>The lines "scene object:text". Further parts are reported and ignored; a line of one part fails the row.</summary>
    static IEnumerable<(string Target, string Text)> ObjectLines(PractiseStep step, string title, string cell)
    {
        foreach (var line in Lines(cell))
        {
            if (line.Split(':').Length != 2)
                LogIllegal(step, title);
            yield return TableCells.Halves(line);
        }
    }

    static string[] Lines(string cell) => cell.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries);

    static void LogIllegal(PractiseStep step, string what) => LogError(step.ID, $"Illegal format: {what}");
}
