namespace Courtlark.Client;

/// <summary>
/// Reads a file that lists a player's clips, one a line: "name, first frame, last frame, wrap mode", then pairs of "key frame, Function(text)".
/// </summary>
public sealed class PlayerActConfig : Singleton<PlayerActConfig>
{
    /// <summary>False only when the file cannot be read. A malformed line is logged and ends the list.</summary>
    public bool ReadConfig(string strConfigPath, out List<AnimConfigItem> configs)
    {
        configs = [];
        try
        {
            foreach (var line in File.ReadLines(strConfigPath).Select(line => line.Split("//")[0].Trim()).Where(line => line != ""))
            {
                if (ParseLine(line) is not { } item)
                {
                    Log.Error($"Invalid animConfig format: {line}");
                    break;
                }
                configs.Add(item);
            }
            return true;
        }
        catch (Exception error) when (SafeFiles.IsFileError(error))
        {
            Log.Error($"读取动作文件配置失败: {error.Message}");
            return false;
        }
    }

    static AnimConfigItem? ParseLine(string line)
    {
        if (line.Split(',', StringSplitOptions.TrimEntries) is not [var name, var first, var last, var wrap, .. var events])
            return null;
        AnimConfigItem item = new() { name = name, wrapMode = AnimConfigItem.Parse(wrap) };
        if (!int.TryParse(first, out item.startFrame) || !int.TryParse(last, out item.endFrame))
            return null;
        foreach (var pair in events.Chunk(2))
        {
            AnimConfigItem.AnimEvent key = new();
            if (pair is not [var keyFrame, var function] || !_ParseFunction(key, keyFrame, function))
                return null;
            item.animEvents.Add(key);
        }
        return item;
    }

    static bool _ParseFunction(AnimConfigItem.AnimEvent key, string keyFrame, string funcItem)
    {
        var parts = funcItem.Split('(', 2);
        key.eventFunctionName = parts[0];
        if (parts is [_, [.. var parameter, _]] && funcItem.Contains(')'))
            (key.stringParameter, key.paramCnt) = (parameter, key.paramCnt + 1);
        return int.TryParse(keyFrame, out key.keyFrame);
    }
}
