/*
 * Maps a credit score to the penalties and awards of its band, and an event to the credit it
 * changes. The constructor registers a reader for each of the two tables. While the bands are
 * read, ReadCreditPunishmentData also notes the index of the last band and of the last one with
 * awards. GetCreditDataByScore searches the bands and falls back on the noted last one, so it
 * depends on that bookkeeping.
 */
namespace Courtlark.Client;

/// <summary>What an account with so much credit may not do, and what it gets.</summary>
public sealed class CreditPunishmentData
{
    public uint Index;

    /// <summary>The lowest and the highest credit, both included.</summary>
    public List<int> Range = [];
    public uint Punish;
    public uint Duration;
    public int Stars;
    public List<int> Forbidden = [];
    public string Desc = "";
    public List<KeyValuePair<uint, uint>> Awards = [];
}

/// <summary>What changes an account's credit.</summary>
public sealed class CreditAddData
{
    public uint Event;

    /// <summary>How often it happens before it counts.</summary>
    public uint Times;

    /// <summary>Seconds.</summary>
    public uint Duration;
    public int Value;
    public string Desc = "";
}

/// <summary>How accounts behave, and what comes of it.</summary>
public sealed class CreditConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, CreditPunishmentData> creditPunishmentDatas = [];
    public readonly Dictionary<uint, CreditAddData> creditAddDatas = [];

    /// <summary>
    /// Index of the band added last in table order, which need not be the highest; 0 until one is
    /// added.
    /// </summary>
    public uint CreditPunishmentDataLastIndex { get; set; }

    /// <summary>The last one that gives something.</summary>
    public uint CreditAwardDataLastIndex { get; set; }

    public CreditConfig()
    {
        RegisterTable("CreditPunishment", ReadCreditPunishmentData, TableOptions.MayBeEmpty);
        // The first row for an event stays; TryAdd ignores later ones.
        RegisterTable("CreditAdd", row => creditAddDatas.TryAdd(row.UInt("event"), new()
        {
            Event = row.UInt("event"),
            Times = row.UInt("times"),
            Duration = row.UInt("duration"),
            Value = row.Int("value"),
            Desc = row.Text("desc")!,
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
            Desc = row.Text("desc")!,
        };
        // An emptied range can't match the two-element pattern in GetCreditDataByScore, so no
        // score finds this band by its range. It is still stored and can be reached by index.
        if (band.Range.Count < 2)
        {
            Log.Error("CreditPunishmentDatas Range Error");
            band.Range.Clear();
        }
        // "7:2&8:1" gives 2 of award 7 and 1 of award 8. Parts after the second are ignored, and
        // an award without ":" throws.
        if (row.Text("awards") is { Length: > 0 } awards)
            foreach (var award in awards.Split('&'))
                band.Awards.Add(award.Split(':') is [var id, var count, ..]
                    ? new(uint.Parse(id), uint.Parse(count))
                    : throw new FormatException($"the award \"{award}\" has no count"));
        // A repeated index keeps the first band and must leave both last indexes alone.
        if (!creditPunishmentDatas.TryAdd(band.Index, band))
            return;
        CreditPunishmentDataLastIndex = band.Index;
        // If bands 1 to 3 are read and only 1 and 2 have awards, this stays at 2 while the other
        // index reaches 3.
        if (band.Awards.Count > 0)
            CreditAwardDataLastIndex = band.Index;
    }

    /// <summary>Credit that no band holds is treated like the last one's.</summary>
    public CreditPunishmentData? GetCreditDataByScore(int score)
    {
        // Where ranges overlap, the band that comes first in the table wins.
        foreach (var band in creditPunishmentDatas.Values)
            if (band.Range is [var lowest, var highest] && lowest <= score && score <= highest)
                return band;
        // Null if no band was read.
        return GettCreditDataByIndex(CreditPunishmentDataLastIndex);
    }

    public CreditPunishmentData? GettCreditDataByIndex(uint index) => creditPunishmentDatas.GetValueOrDefault(index);

    public CreditAddData? GetCreditAddDataByIndex(uint index)
    {
        // An unknown event is logged and gives null.
        if (!creditAddDatas.TryGetValue(index, out var found))
            Log.Error($"CreditAddDatas : {index}");
        return found;
    }
}
