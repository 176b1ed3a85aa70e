namespace Courtlark.Client;

/// <summary>A row of TalentIndicators: an icon above a player that tells of his talent, and when it shows.</summary>
public readonly record struct TalentIndicatorsData(int id, PlayerConditionGroup? player_condition_type, string indicators_path);

/// <summary>The icons that show above players while their talents work.</summary>
public sealed class TalentIndicatorsConfig : ConfigBase
{
    public readonly OrderedDictionary<int, TalentIndicatorsData> _configMap = [];

    public TalentIndicatorsConfig() => RegisterTable("TalentIndicators", row => _configMap.Add(row.Int("id"), new()
    {
        id = row.Int("id"),
        player_condition_type = row.TextOrNull("player_condition_type") is { } condition ? new(condition) : null,
        indicators_path = row.Text("indicators_path"),
    }), TableOptions.LineFeeds);

    public TalentIndicatorsData? GetConfig(int effect_id) => _configMap.TryGetValue(effect_id, out var row) ? row : null;
}
