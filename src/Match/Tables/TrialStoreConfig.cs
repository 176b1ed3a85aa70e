namespace Courtlark.Match;

public sealed class TrialStoreData
{
    public uint day;
    public uint id;
    public uint consumeType;
    public uint awardId;
    public uint oldPrice;
    public uint realPrice;
    public string? name;
    public string? intro;
    public string? icon;
}

/// <summary>The trial store's offers, day by day.</summary>
public sealed class TrialStoreConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, List<TrialStoreData>> addTrialStoreDic = [];

    public OrderedDictionary<uint, List<TrialStoreData>> GetTrialStoreConfig()
    {
        CheckState();
        return addTrialStoreDic;
    }
}
