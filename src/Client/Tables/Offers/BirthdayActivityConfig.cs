namespace Courtlark.Client;

/// <summary>A row of BirthdayActivity: the birthday award for a band of days.</summary>
public sealed class BirthdayActivityData
{
    /// <summary>The last day of its band.</summary>
    public uint day;
    public int award_id;
}

/// <summary>Birthday awards in bands of days; the rows must ascend.</summary>
public sealed class BirthdayActivityConfig : ConfigBase
{
    public List<BirthdayActivityData> Data = [];

    public BirthdayActivityConfig() => RegisterTable("BirthdayActivity", Read, TableOptions.MayBeEmpty);

    void Read(TableRow row)
    {
        var band = new BirthdayActivityData { day = row.Strict.UInt("day"), award_id = row.Strict.Int("award_id") };
        if (band.day > (Data.LastOrDefault()?.day ?? 0))
            Data.Add(band);
        else
            Log.Error($"BirthdayActivityConfig Parse Error : {row.Line - 1}");
    }

    /// <summary>The last band also takes all days after it.</summary>
    public BirthdayActivityData? GetData(uint day) => Data.Find(band => band.day >= day) ?? Data.LastOrDefault();
}
