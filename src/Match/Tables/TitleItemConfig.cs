namespace Courtlark.Match;

/// <summary>A title that an account can carry, and what it adds to every role.</summary>
public sealed class TitleItem
{
    public uint id;
    public string? name;
    public string? image;
    public string? effect;
    public string? getWay;
    public uint unlock_condition;
    public uint unlock_value;
    /// <summary>By attribute id.</summary>
    public OrderedDictionary<uint, uint> attrsAdd = [];
    public int isShow;
}

public sealed class TitleItemConfig : ConfigBase
{
    public readonly List<TitleItem> TitleItems = [];

    public TitleItem? GetTitleItemByID(uint id)
    {
        CheckState();
        return TitleItems.Find(title => title.id == id);
    }

    public TitleItem? GetTitleITemByValue(uint value)
    {
        CheckState();
        return TitleItems.Find(title => title.unlock_value == value);
    }
}
