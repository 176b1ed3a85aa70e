namespace Courtlark.Client;

/// <summary>Who sees the effect of a talent.</summary>
public enum EffectShowType
{
    All,
    Self,
    Team,
}

/// <summary>A row of TalentEffect: what is shown when a talent fires.</summary>
public readonly record struct TalentEffectData
{
    public int effect_id { get; init; }
    public string effect_path { get; init; }

    /// <summary>What the effect hangs on: 1 the player, by that bone; 2 the basket; 3 the ball.</summary>
    public (int Kind, string Name) effect_skeleton { get; init; }
    public int effect_follow { get; init; }

    /// <summary>Seconds.</summary>
    public int effect_time { get; init; }
    public EffectShowType effect_aspect { get; init; }
}

/// <summary>The effects that players see when a talent fires.</summary>
public sealed class TalentEffectConfig : ConfigBase
{
    public readonly OrderedDictionary<int, TalentEffectData> _configMap = [];

    public TalentEffectConfig() => RegisterTable("TalentEffect", row => _configMap.Add(row.Int("effects_id"), new()
    {
        effect_id = row.Int("effects_id"),
        effect_path = row.Text("effects_path"),
        effect_skeleton = row.Text("effects_skeleton") is { Length: > 0 } cell ? ReadHook(cell) : (0, ""),
        effect_follow = row.Int("effects_follow"),
        effect_time = row.Int("effects_time"),
        effect_aspect = (EffectShowType)row.Strict.Int("effects_aspect"),
    }), TableOptions.LineFeeds);

    static (int, string) ReadHook(string cell) => cell.Split(':') is [var kind, var name]
        ? (StrictCell.Int(kind), name)
        : throw new FormatException($"\"{cell}\" is not a number and a name joined by \":\"");

    public TalentEffectData? GetConfig(int effect_id) => _configMap.TryGetValue(effect_id, out var row) ? row : null;
}
