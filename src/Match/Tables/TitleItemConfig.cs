namespace Courtlark.Match;

/// <summary>A row of TitleSystem: a title that an account can carry, and what it adds to every role.</summary>
public sealed class TitleItem
{
    public uint id;
    public string? name;
    public string image = "";
    public string? effect;
    public string? getWay;
    public uint unlock_condition;
    public uint unlock_value;
    /// <summary>By attribute id.</summary>
    public OrderedDictionary<uint, uint> attrsAdd = [];
    public int isShow;
}

/// <summary>The titles of accounts, which count for a role's attributes.</summary>
public sealed class TitleItemConfig : ConfigBase
{
    public readonly List<TitleItem> TitleItems = [];

    public TitleItemConfig() => RegisterTable("TitleSystem", row => TitleItems.Add(new()
    {
        id = row.UInt("id"),
        name = row.TextOrNull("name"),
        image = row.Text("image"),
        effect = row.TextOrNull("effect"),
        getWay = row.TextOrNull("get_way"),
        unlock_condition = row.UInt("unlock_condition"),
        unlock_value = row.UInt("unlock_value"),
        attrsAdd = row.Has("add_battle_attr") ? TableCells.UIntMap(row.Text("add_battle_attr")) : [],
        isShow = row.Strict.Int("is_show"),
    }));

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
