/*
 * Holds the sign-in plans for newcomers, their days with awards and costs, and the times in which
 * the plans run. ReadDay files each day under its plan and also lists the days that have an icon,
 * from which DayFlags picks by the account's version. The getters for awards and costs all go
 * through CheckedDay, GetConfigDataByDay and FindDay, so a change to the lookup reaches each of
 * them. The times come from a file of their own, whose public reader replaces the earlier times.
 */
namespace Courtlark.Client;

/// <summary>A row of NewComerSign: a day of a newcomer's sign-in plan, and its award.</summary>
public sealed class NewComerSignData
{
    public uint awardType;
    public uint subType;
    public uint signDay;
    public string dayIcon = "";
    public uint awardNum;
    public uint consumeType;
    public uint consumeNum;
    public string descript = "";
    public uint isRare;

    /// <summary>The plan that the day belongs to.</summary>
    public uint id;
    public string nextShowImage = "";
}

/// <summary>A row of NewComerSignTime: when a newcomers' sign-in plan holds.</summary>
public sealed class NewComerTimeData
{
    public long startTime;
    public long endTime;
    public uint id;
}

/// <summary>The awards for a whole plan. No file has any; scripts may add them.</summary>
public sealed class NewComerTotalData
{
    public List<string> totalAwards = [];
    public string? descript;
}

/// <summary>The sign-in plans for newcomers. Their ids must run from 1 without gaps.</summary>
public sealed class NewComerSignConfig : ConfigBase
{
    const string TIME_FILE = "NewComerSignTime";
    /// <summary>
    /// The number put into the text is the day, even where it is the plan that was not found.
    /// </summary>
    const string NO_DAY = "【配置问题】没有找到day ：{0}对应数据, 配置文件[NewComerSign]";

    /// <summary>
    /// By plan id; each list holds the plan's days in file order, which need not be the order of
    /// signDay.
    /// </summary>
    public OrderedDictionary<uint, List<NewComerSignData>> configData = [];

    /// <summary>The days that carry a marker in the calendar.</summary>
    public List<NewComerSignData> dayFlagsConfigData = [];

    /// <summary>The same for accounts of sign-in version 2.</summary>
    public List<NewComerSignData> dayFlags15ConfigData = [];

    // No file fills these two; scripts may.
    public OrderedDictionary<uint, NewComerSignData> Day_15_ConfigData = [];
    public OrderedDictionary<uint, NewComerTotalData> totalConfigData = [];

    public OrderedDictionary<uint, NewComerTimeData> timeConfigData = [];

    public NewComerSignConfig()
    {
        RegisterTable("NewComerSign", ReadDay, TableOptions.NoSurplusCells);
        RegisterFile(TIME_FILE, ReadNewComeTimeConfig);
    }

    /// <summary>
    /// An account without sign-in state gets dayFlagsConfigData, because null is not equal to 2.
    /// </summary>
    public List<NewComerSignData> DayFlags => AccountState()?.version == 2 ? dayFlags15ConfigData : dayFlagsConfigData;

    public OrderedDictionary<uint, List<NewComerSignData>> ConfigData
    {
        get
        {
            // Called only for its log entry when the account has no state; the plans are returned
            // either way.
            AccountState();
            return configData;
        }
    }

    static NewComerInfo? AccountState()
    {
        if (MainPlayer.Instance.NewComerSign == null)
            Log.Info("NewComerSign NULL");
        return MainPlayer.Instance.NewComerSign;
    }

    void ReadDay(TableRow row)
    {
        var day = new NewComerSignData
        {
            signDay = row.Required.Strict.UInt("day"),
            dayIcon = row.Text("dayIcon"),
            descript = row.Text("desc"),
            isRare = row.UInt("is_rare"),
            id = row.UInt("id"),
            nextShowImage = row.Text("next_show_image"),
        };
        (day.awardType, day.awardNum) = TableCells.UIntPair(row.Required.Text("awards"));
        (day.consumeType, day.consumeNum) = TableCells.UIntPair(row.Required.Text("append_consume"));
        // The same object goes into both lists and into its plan, so a change to a day shows in
        // all three. A day without an icon is found only through its plan.
        if (day.dayIcon != "")
        {
            dayFlagsConfigData.Add(day);
            dayFlags15ConfigData.Add(day);
        }
        configData.AddToList(day.id, day);
    }

    public void ReadNewComeTimeConfig(string text)
    {
        // Emptied first, so that plans missing from the new text do not keep their old times.
        timeConfigData.Clear();
        TableText.Read(TIME_FILE, text, ReadTime, TableOptions.MayBeEmpty);
    }

    void ReadTime(TableRow row) => timeConfigData[row.UInt("id")] = new()
    {
        startTime = row.Time("start_time"),
        endTime = row.Time("end_time"),
        id = row.UInt("id"),
    };

    /// <summary>
    /// The index is a position among the marked days, from 0, and not a day number. If only days 2
    /// and 7 have icons, index 1 gives day 7. An index out of range gives null.
    /// </summary>
    public NewComerSignData? GetConfigDataByIndex(int index) => DayFlags.ElementAtOrDefault(index);

    public NewComerSignData? GetConfigDataByDay(uint id, uint day)
    {
        // Only an unknown plan is logged. A known plan without that day returns null with no
        // message.
        if (!configData.ContainsKey(id))
            Log.Error(string.Format(NO_DAY, day));
        return FindDay(id, day);
    }

    /// <summary>
    /// In these four getters 0 stands for a missing day as well as for a stored 0, so the result
    /// alone does not tell them apart.
    /// </summary>
    public uint GetDayAwardType(uint id, uint day) => CheckedDay(id, day)?.awardType ?? 0;
    public uint GetDayAwardNum(uint id, uint day) => CheckedDay(id, day)?.awardNum ?? 0;
    public uint GetConsumeType(uint id, uint day) => CheckedDay(id, day)?.consumeType ?? 0;
    public uint GetConsumeNum(uint id, uint day) => CheckedDay(id, day)?.consumeNum ?? 0;

    public OrderedDictionary<uint, NewComerTimeData> GetTimeConfigData() => timeConfigData;

    public NewComerTimeData? GetTimeConfigDataById(uint id) => timeConfigData.Find(id, "【配置问题】没有找到id ：{0}对应数据, 配置文件[NewComerSignTime]");

    /// <summary>
    /// Looked up by day only, since the totals are not divided by plan.
    /// </summary>
    public List<string>? GetTotalAward(uint day) => Checked(totalConfigData).Find(day, NO_DAY)?.totalAwards;

    /// <summary>Type 1 describes a day of the plan, type 2 the total award of that day.</summary>
    public string? GetDayDesc(uint id, uint type, uint day)
    {
        CheckState();
        switch (type)
        {
            case 1:
                var found = FindDay(id, day);
                // A missing day is logged only for plan 0; for other plans the caller just gets an
                // empty text.
                if (found == null && id == 0)
                    Log.Error(string.Format(NO_DAY, day));
                return found?.descript ?? "";
            case 2:
                // Gives null for an unknown day, unlike type 1, which gives an empty text.
                return totalConfigData.Find(day, NO_DAY)?.descript;
            default:
                Log.Error($"传入的type : {type} 有误");
                return null;
        }
    }

    /// <summary>
    /// Takes the first row of the plan with that signDay; an unknown plan and an unknown day both
    /// give null.
    /// </summary>
    NewComerSignData? FindDay(uint id, uint day) => configData.Find(id)?.Find(row => row.signDay == day);

    NewComerSignData? CheckedDay(uint id, uint day)
    {
        CheckState();
        return GetConfigDataByDay(id, day);
    }
}
