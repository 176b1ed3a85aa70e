namespace Courtlark.Client;

/// <summary>A row of BirthdayActivityTips: the text for a state of the birthday activity.</summary>
public sealed class BirthdayActivityTipsData
{
    public uint state;
    public string? text;
}

/// <summary>A text for each state of the birthday activity.</summary>
public sealed class BirthdayActivityTipsConfig : ConfigBase
{
    public OrderedDictionary<uint, BirthdayActivityTipsData> Data = [];

    public BirthdayActivityTipsConfig() => RegisterTable("BirthdayActivityTips", Read, TableOptions.MayBeEmpty);

    void Read(TableRow row) => Data.AddOrReport(row.Strict.UInt("state"), new() { state = row.Strict.UInt("state"), text = row.TextOrNull("text") });

    public BirthdayActivityTipsData? GetData(uint state) => Data.Find(state);
}
