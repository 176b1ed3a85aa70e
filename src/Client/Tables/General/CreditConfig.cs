namespace Courtlark.Client;

/// <summary>A row of CreditPunishment: a band of credit scores, with its punishment and awards.</summary>
public sealed class CreditPunishmentData
{
    public uint Index;

    /// <summary>The lowest and the highest credit, both included.</summary>
    public List<int> Range = [];
    public uint Punish;
    public uint Duration;
    public int Stars;
    public List<int> Forbidden = [];
    public string? Desc;
    public List<KeyValuePair<uint, uint>> Awards = [];
}

/// <summary>A row of CreditAdd: an event that changes an account's credit score.</summary>
public sealed class CreditAddData
{
    public uint Event;

    /// <summary>How often it happens before it counts.</summary>
    public uint Times;

    /// <summary>Seconds.</summary>
    public uint Duration;
    public int Value;
    public string? Desc;
}

/// <summary>The credit (conduct) score: its bands, and the events that change it.</summary>
public sealed class CreditConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, CreditPunishmentData> creditPunishmentDatas = [];
    public readonly OrderedDictionary<uint, CreditAddData> creditAddDatas = [];

    public uint CreditPunishmentDataLastIndex { get; set; }

    /// <summary>The last band that has awards.</summary>
    public uint CreditAwardDataLastIndex { get; set; }

    public CreditConfig()
    {
        RegisterTable("CreditPunishment", ReadCreditPunishmentData, TableOptions.MayBeEmpty);
        RegisterTable("CreditAdd", row => creditAddDatas.TryAdd(row.UInt("event"), new()
        {
            Event = row.UInt("event"),
            Times = row.UInt("times"),
            Duration = row.UInt("duration"),
            Value = row.Int("value"),
            Desc = row.TextOrNull("desc"),
        }), TableOptions.MayBeEmpty);
    }

    void ReadCreditPunishmentData(TableRow row)
    {
        CreditPunishmentData band = new()
        {
            Index = row.UInt("index"),
            Range = [.. row.Ints("range", ',').Take(2)],
            Punish = row.UInt("punish"),
            Duration = row.UInt("duration"),
            Stars = row.Int("stars"),
            Forbidden = row.Ints("forbidden", '&'),
            Desc = row.TextOrNull("desc"),
        };
        if (band.Range.Count == 1)
        {
            Log.Error("CreditPunishmentDatas Range Error");
            band.Range.Clear();
        }
        foreach (var (id, count) in row.Entries("awards").Select(award => TableCells.UIntPair(award)))
            band.Awards.Add(new(id, count));
        if (!creditPunishmentDatas.TryAdd(band.Index, band))
            return;
        CreditPunishmentDataLastIndex = band.Index;
        if (band.Awards.Count > 0)
            CreditAwardDataLastIndex = band.Index;
    }

    /// <summary>A score outside all bands gets the last band.</summary>
    public CreditPunishmentData? GetCreditDataByScore(int score)
    {
        foreach (var band in creditPunishmentDatas.Values)
            if (band.Range is [var lowest, var highest] && lowest <= score && score <= highest)
                return band;
        return GettCreditDataByIndex(CreditPunishmentDataLastIndex);
    }

    public CreditPunishmentData? GettCreditDataByIndex(uint index) => creditPunishmentDatas.GetValueOrDefault(index);

    public CreditAddData? GetCreditAddDataByIndex(uint index) => creditAddDatas.Find(index, "CreditAddDatas : {0}");
}
