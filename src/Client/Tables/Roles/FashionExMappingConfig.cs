namespace Courtlark.Client;

/// <summary>A row of FashionExMapping: a suit and its clothes.</summary>
public readonly record struct FashionExMapping(int suitId, List<int>? fashionList);

/// <summary>Which clothes make up a suit.</summary>
public sealed class FashionExMappingConfig : ConfigBase
{
    public const string name = "FashionExMapping";

    public readonly OrderedDictionary<int, FashionExMapping> fashionSuitDic = [];

    public FashionExMappingConfig() => RegisterTable(name, row =>
    {
        var clothes = row.Entries("fashion_list", ',').ConvertAll(StrictCell.Int);
        var suit = row.Int("suit_id");
        fashionSuitDic.TryAdd(suit, new(suit, clothes.Count == 0 ? null : clothes));
    }, TableOptions.LineFeeds | TableOptions.NoSurplusCells | TableOptions.MayBeEmpty);

    public FashionExMapping? GetFashionExMapping(int suitId) => fashionSuitDic.TryGetValue(suitId, out var suit) ? suit : null;

    /// <summary>The first suit that the clothes complete, or 0.</summary>
    public int GetActiveSuit(List<int> worn)
    {
        foreach (var suit in fashionSuitDic.Values)
            if (suit.fashionList is { Count: > 0 } clothes && clothes.TrueForAll(worn.Contains))
                return suit.suitId;
        return 0;
    }
}
