namespace Courtlark.Client;

/// <summary>A row of DaySign: the award for signing in on a day of the month.</summary>
public sealed class DaySignData
{
    public uint sign_award;
    public uint award_count;
    public uint vip_level;
    public uint vip_award;
}

/// <summary>A row of MonthSign: the awards for signing in on a number of days in a month.</summary>
public sealed class MonthSignData
{
    public uint sign_times;
    public uint sign_award1;
    public uint award_count1;
    public uint sign_award2;
    public uint award_count2;
    public uint sign_award3;
    public uint award_count3;
}

/// <summary>An award of a <see cref="PayForSignData"/>, and its condition.</summary>
public sealed class PaySignData
{
    public uint condition;
    public uint award;
}

/// <summary>A row of PayForSign: awards for signing in that have to be bought, and their time.</summary>
public sealed class PayForSignData
{
    public uint sign_id;
    public string? start_time;
    public string? end_time;
    public OrderedDictionary<uint, PaySignData> sign_awards = [];
    public uint award_count;
    public uint total_award;
}

/// <summary>A row of WeekSign: the award for signing in on a weekday.</summary>
public sealed class WeekSignData
{
    public uint id;
    public uint dayID;
    public uint awardID;
    public uint awardCount;
    public uint quality;
}

/// <summary>The rewards for signing in: daily, every fifth time in a month, paid and weekly.</summary>
public sealed class SignConfig : ConfigBase
{
    const uint MONTH_REWARD_INTERVAL = 5;

    /// <summary>By month, then by the number of sign-ins in it.</summary>
    public OrderedDictionary<uint, OrderedDictionary<uint, DaySignData>> allDaySignData = [];
    public OrderedDictionary<uint, MonthSignData> msigndataLists = [];
    public OrderedDictionary<uint, PayForSignData> payForSignDataDic = [];
    public OrderedDictionary<uint, List<WeekSignData>> weekSignData = [];

    public SignConfig()
    {
        RegisterTable("DaySign", ReadDay, TableOptions.NoSurplusCells);
        RegisterTable("MonthSign", ReadMonth, TableOptions.NoSurplusCells);
        RegisterTable("PayForSign", ReadPaid, TableOptions.NoSurplusCells);
        RegisterTable("WeekSign", ReadWeek, TableOptions.NoSurplusCells);
    }

    void ReadDay(TableRow row) => allDaySignData.GetOrAdd(row.UInt("current_month")).TryAdd(row.UInt("sign_times"), new()
    {
        sign_award = row.UInt("sign_award"),
        award_count = row.UInt("award_count"),
        vip_level = row.UInt("vip_level"),
        vip_award = row.UInt("vip_award"),
    });

    void ReadMonth(TableRow row) => msigndataLists[row.UInt("sign_times")] = new()
    {
        sign_times = row.UInt("sign_times"),
        sign_award1 = row.UInt("sign_award1"),
        award_count1 = row.UInt("award_count1"),
        sign_award2 = row.UInt("sign_award2"),
        award_count2 = row.UInt("award_count2"),
        sign_award3 = row.UInt("sign_award3"),
        award_count3 = row.UInt("award_count3"),
    };

    void ReadPaid(TableRow row)
    {
        var offer = new PayForSignData { sign_id = row.UInt("ID"), start_time = row.TextOrNull("start_time"), end_time = row.TextOrNull("end_time") };
        var strict = row.Strict;
        foreach (var (title, text) in row.Cells)
            if (title.Contains("sign_award") && text.Split(',') is [var condition, var award])
                offer.sign_awards.Add(strict.ToUInt(title["sign_award".Length..]), new() { condition = strict.ToUInt(condition), award = strict.ToUInt(award) });
        if (row.List("total_award", ',') is [var count, var total])
            (offer.award_count, offer.total_award) = (strict.ToUInt(count), strict.ToUInt(total));
        payForSignDataDic[offer.sign_id] = offer;
    }

    void ReadWeek(TableRow row)
    {
        var day = new WeekSignData { id = row.UInt("id"), dayID = row.UInt("week_day"), awardID = row.UInt("sign_award") };
        foreach (var (title, text) in row.Cells)
            if (title.Contains("award_count"))
                day.awardCount = row.ToUInt(text);
            else if (title.Contains("quality_color"))
                day.quality = row.ToUInt(text);
        weekSignData.AddToList(day.id, day);
    }

    /// <summary>1 to 12, in the device's zone.</summary>
    public uint GetCurrentMonth() => (uint)DateTimeOffset.FromUnixTimeSeconds(GameSystem.mTime).ToLocalTime().Month;

    public DaySignData? GetDaySignData(uint signtimes) => CurrentCalendar()?.Find(signtimes);

    public uint GetSignDays() => CurrentCalendar()?.Keys.DefaultIfEmpty().Max() ?? 0;

    /// <summary>From a certain moment on, one looping calendar serves every month.</summary>
    OrderedDictionary<uint, DaySignData>? CurrentCalendar()
    {
        CheckState();
        var common = GameSystem.Instance.CommonConfig;
        var loops = GameSystem.mTime >= common.GetUInt("gSignLoop30DayBeginTime");
        return allDaySignData.Find(loops ? common.GetUInt("gSignLoop30DayMonthIndex") : GetCurrentMonth());
    }

    /// <summary>The next reward of somebody who has claimed that many.</summary>
    public MonthSignData? GetMonthSignData(uint gettimes) =>
        Checked(msigndataLists).Find((gettimes + 1) * MONTH_REWARD_INTERVAL, "【配置问题】未找到对应条件数据, 配置文件[MonthSign]");

    public OrderedDictionary<uint, PayForSignData> GetPayForSignData() => payForSignDataDic;

    public OrderedDictionary<uint, List<WeekSignData>> GetWeekSignData() => weekSignData;
}
