namespace Courtlark.Client;

/// <summary>A row of TalkMatch: the icon of a quick-chat message in a match.</summary>
public sealed class TalkMatch
{
    public uint id;
    public string? icon;
}

/// <summary>The icons of the quick chat in a match.</summary>
public sealed class TalkMatchConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, TalkMatch> taskMatchConfig = [];

    public TalkMatchConfig() => RegisterTable("TalkMatch", row => taskMatchConfig.TryAdd(row.UInt("id"), new()
    {
        id = row.UInt("id"),
        icon = row.Text("icon") is not "" and var icon ? icon : null,
    }), TableOptions.MayBeEmpty);

    public TalkMatch? GetTalkMatchById(uint id)
    {
        if (taskMatchConfig.TryGetValue(id, out var talk))
            return talk;
        Debug.LogWarningFormat("【配置问题】配置文件[TalkMatch]错误或读取错误, id:{0}", id);
        return null;
    }

    public List<uint> GetAllTalkMatchID() => [.. taskMatchConfig.Keys];
}
