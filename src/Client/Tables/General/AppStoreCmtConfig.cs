namespace Courtlark.Client;

/// <summary>A row of AppCmt: an event that brings up the invitation to rate the game, and its words.</summary>
public sealed class AppStoreCmtData
{
    public uint id;
    public uint triggerType;
    public List<uint>? valueList;
    public string? content;
}

/// <summary>When the player is invited to rate the game, and in which words.</summary>
public sealed class AppStoreCmtConfig : ConfigBase
{
    const string FILE = "AppCmt";

    readonly OrderedDictionary<uint, AppStoreCmtData> _dataDict = [];

    public AppStoreCmtConfig() => RegisterFile(FILE, (string text) =>
    {
        if (text is "" or ['\r' or '\n', ..])
            Log.Error($"读取配置表{FILE}失败!");
        else
            TableText.Read(FILE, text, Read, TableOptions.AnyLineEnd | TableOptions.EmptyTitles | TableOptions.EndsAtEmptyLine | TableOptions.MayBeEmpty);
    });

    void Read(TableRow row) => _dataDict[row.UInt("triggerType")] = new()
    {
        id = row.UInt("id"),
        triggerType = row.UInt("triggerType"),
        valueList = row.Has("triggerValue") ? row.UInts("triggerValue", '&', parsedOnly: true) : null,
        content = row.TextOrNull("txtContent"),
    };

    public bool Condition(uint triggerType, uint value) => _dataDict.Find(triggerType)?.valueList?.Contains(value) == true;

    public string? GetTxtContent(uint triggerType) => _dataDict.Find(triggerType)?.content;
}
