/*
 * Turns the rows of the sign-in calendars and the season pass into Lua tables. The getters take
 * rows from a config object under Tables and project them into anonymous objects, whose member
 * names become the keys that scripts read, so renaming a member here changes what scripts see.
 * RecordsBy keys the result by a field of the row, ListOf numbers it and RecordOf gives a single
 * row. Nothing is stored between calls.
 */
using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>What the screens of the sign-in calendars and the season pass ask.</summary>
public static partial class LuaHelper
{
    /// <summary>
    /// The awards of a calendar are keyed by day as well, and each record repeats its day, so a
    /// script that walks over them need not carry the key along.
    /// </summary>
    public static LuaTable GetPayForSignData() => RecordsBy(Tables.signConfig.GetPayForSignData().Values, row => row.sign_id, row => new
    {
        row.sign_id, row.start_time, row.end_time, row.award_count, row.total_award,
        sign_awards = RecordsBy(row.sign_awards, day => day.Key, day => new { day = day.Key, day.Value.condition, day.Value.award }),
    });

    public static LuaTable GetWeekSignConfig() => CopyOf(Tables.signConfig.GetWeekSignData(), week =>
        RecordsBy(week, row => row.dayID, row => new { row.id, dayid = row.dayID, row.awardID, row.awardCount, row.quality }));

    /// <summary>
    /// The id serves only as the key and is not repeated inside the record.
    /// </summary>
    public static LuaTable GetNewComerSignTimeData() =>
        RecordsBy(Tables.NewComerSignConfig.GetTimeConfigData().Values, row => row.id, row => new { row.startTime, row.endTime });

    /// <summary>The days of each group, under the group's id.</summary>
    public static LuaTable GetNewComerSignConfigData() => CopyOf(Tables.NewComerSignConfig.ConfigData, days => ListOf(days, SignDayFields));

    public static LuaTable? GetNewComerSignConfigDataByIdDay(uint id, uint day) => RecordOf(Tables.NewComerSignConfig.GetConfigDataByDay(id, day), SignDayFields);

    public static LuaTable GetNewComerSignConfigDataById(uint id)
    {
        var groups = Tables.NewComerSignConfig.ConfigData;
        // The id must lie between 1 and the number of groups: with 3 groups, 3 is looked up, while
        // 0 and 4 go on as null. The rows are handed over without SignDayFields.
        return ListOf(id >= 1 && id <= groups.Count ? groups.GetValueOrDefault(id) : null);
    }

    /// <summary>
    /// Shared by the grouped list and the lookup of one day, so that both give the same keys;
    /// signDay goes out as day.
    /// </summary>
    static object SignDayFields(NewComerSignData row) =>
        new { row.id, day = row.signDay, row.awardType, row.awardNum, row.descript, row.isRare, row.consumeType, row.consumeNum, row.nextShowImage };

    public static LuaTable GetBattlePassConfig() => ListOf(FirstRows(Tables.BattlePassConfig.GetBattlePassConfig()), row => new
    {
        row.seasonId, row.seasonName, row.startTime, row.endTime, row.awardId, row.imagePath, activateConsume = CopyOf(row.activateConsume),
        row.award_tips1, row.award_tips2,
    });

    public static LuaTable GetBattlePassLevelAwardConfig() => ListOf(FirstRows(Tables.BattlePassConfig.GetLevelAwardConfig()), row => new
    {
        row.awardId, row.upNeed, row.Lv, row.freeIcon, row.payIcon,
        freeAwardPak = ListOf(row.freeAwardsPak), freeAwardFunc = ListOf(row.freeAwardsFunc),
        payAwardPak = ListOf(row.payAwardsPak), payAwardFunc = ListOf(row.payAwardsFunc),
    });

    /// <summary>Scripts know these keys in another spelling than those of the whole list.</summary>
    public static LuaTable? GetBatterPassLevelDateByID(uint id) => RecordOf(Tables.BattlePassConfig.GetBattlePassLevelConfigByID(id), row => new
    {
        row.awardId, row.upNeed, lv = row.Lv,
        freeAwardsPak = ListOf(row.freeAwardsPak), freeAwardsFunc = ListOf(row.freeAwardsFunc),
        payAwardsPak = ListOf(row.payAwardsPak), payAwardsFunc = ListOf(row.payAwardsFunc),
    });

    public static LuaTable GetBattlePassFuncAwardConfig() =>
        ListOf(FirstRows(Tables.BattlePassConfig.GetFunctionAwardConfig()), row => FunctionAwardFields(row, firstParm: 1));

    /// <summary>
    /// As parm starts at 0 here, ipairs in a script passes over its first entry.
    /// </summary>
    public static LuaTable? GetBatterPassLevelAwardDateByID(uint id) =>
        RecordOf(Tables.BattlePassConfig.GetLevelAwardConfigByID(id), row => FunctionAwardFields(row, firstParm: 0));

    /// <summary>
    /// The first entry of parm gets the index firstParm: the values 5 and 9 become { [1] = 5, [2] =
    /// 9 } in the whole list, but { [0] = 5, [1] = 9 } in the lookup by id.
    /// </summary>
    static object FunctionAwardFields(BattlePassFunctionAwardsData row, int firstParm) =>
        new { row.functionId, row.icon, row.desc, row.name, row.quality, row.specFunction, parm = ListOf(row.parm, firstParm) };
}
