using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>What the screens of activities, tasks, invitations and reminders ask.</summary>
public static partial class LuaHelper
{
    public static uint CheckSpecialActivityData() => Tables.SpecialActivityConfig.CheckSpecialActivityData();
    public static LuaTable? GetSpecialActivityDataByID(uint id) => LuaTool.GetLuaTable(Tables.SpecialActivityConfig.GetSpecialActivityDataByID(id));
    public static bool CheckSpecialActivityShow(uint id) => Tables.SpecialActivityConfig.CheckSpecialActivityShow(id);
    public static bool CheckSpecialActivityStart(uint id) => Tables.SpecialActivityConfig.CheckSpecialActivityStart(id);
    public static LuaTable GetSpecialActivityGoalData() => LuaTool.toLuaToTable(Tables.SpecialActivityConfig.SpecialActivityGoalDatas);
    public static LuaTable GetSpecialActivityConsumeData() => LuaTool.toLuaToTable(Tables.SpecialActivityConfig.SpecialActivityConsumeDatas);
    public static LuaTable GetSpecialActivityRankData() => LuaTool.toLuaToTable(Tables.SpecialActivityConfig.SpecialActivityRankDatas);

    public static LuaTable GetReturnTaskItem() => ListOf(Me.back_task_list, task => new { task.id, task.state });

    public static void SetReturnTaskItem(uint id, uint state)
    {
        foreach (var task in Me.back_task_list?.FindAll(task => task.id == id) ?? [])
            task.state = state;
    }

    public static LuaTable? GetTaskFinishNeedGoodsByID(uint id) =>
        RecordOf(Tables.TaskConfigData.GetTaskNeedGoodsConfigByID(id), row => new { row.id, row.goods_id, row.num });

    public static LuaTable? GetInviteFriendConfig(uint id) => RecordOf(Tables.returnBackConfig.GetInviteConfigByType(id), row =>
        new { row.inviteNew, row.inviteReturn, row.newReach, row.returnReach, row.newAward, row.returnAward, row.newReachNum, row.returnReachNum });

    public static LuaTable GetInviteFriendConfig() => RecordsBy(Tables.returnBackConfig.GetAllInviteConfig().Values, row => row.typeID, row => new
    {
        row.typeID, row.inviteNew, row.inviteReturn, row.newReach, row.returnReach, row.newAward, row.returnAward, row.newReachNum, row.returnReachNum,
        row.describeNew, row.describeReturn,
    });

    public static LuaTable? GetGameRemindByID(uint id) => RecordOf(Tables.gameRemindConfig.GetGameRemidByID(id), row =>
        new { row.id, row.icon, row.start_weekday, row.end_weekday, row.start_time, row.end_time, row.name, row.start_des, row.end_des, row.jump });

    public static LuaTable GetGameRemindByDay(uint day) => Keyed(Tables.gameRemindConfig.GetGameRemidByDay(day), row => row.id, Record);

    public static LuaTable? GetResourceTipByID(uint id) => RecordOf(Tables.resourceTipsConfig.GetResourceTipsConfigByID(id), row => new { row.id, row.icon, row.des });
    public static LuaTable GetResourceTipIDList() => ListOf(Tables.resourceTipsConfig.GetResourceTipsId());

    public static LuaTable GetFineConfig() => RecordsBy(Tables.ActiveConfig.GetFineConfig().Values, result => result.event_result_id, EventResultFields);
    public static LuaTable GetFineConfigById(uint result_id) => RecordOrEmpty(Tables.ActiveConfig.GetFineConfigById(result_id), EventResultFields);

    static object EventResultFields(FineOperatingActivityResult result) => new
    {
        result.cd_min, result.confirm_text, result.event_id, result.event_result_id, result.event_time, result.event_value, result.image, result.jump_to,
        result.priority, result.refuse_continue, result.text_content, result.type,
    };

    public static LuaTable GetCalyxActivityStatus() => CopyOf(Me.activityRedPoint, WholeNumbers);
    public static LuaTable GetCalyxSaveWord() => CopyOf(Me.activitySaveWord, WholeNumbers);
    public static LuaTable GetCalyxTaskAwardInfo() => CopyOf(Me.taskAward);

    /// <summary>A text that is no number leaves its key unset.</summary>
    static LuaTable WholeNumbers(Dictionary<string, string> texts) => CopyOf(texts, text => int.TryParse(text, out var number) ? number : null);

    public static LuaTable? GetBirthdayActivityInfo() => RecordOf(Me.BirthdayInfo, info => new { info.month, info.day, info.awards_flag, info.last_get_awards_time });

    public static LuaTable GetWalkThroughAwardInfo() =>
        RecordOrEmpty(Me.walkThroughAwardInfo, award => new { award.like_count, awards_flags = ListOf(award.info?.awards_flags) });

    public static LuaTable GetCustomActivityConfig() => CopyOf(Tables.CustomActivityConfig.GetCustomActivityConfig(), row => Record(new
    {
        id = row.ID, row.title, row.startTime, row.endTime, row.icon_name, row.icon, row.activity_desc, row.sub_script, row.sub_link, row.limit_level,
        row.background, row.bg_player,
    }));

    public static LuaTable GetCustomActivityVoteDataConfig() => ListOf(Tables.CustomActivityConfig.GetCustomActivityVoteDataConfig().Values, row =>
        new { id = row.ID, row.startTime, row.endTime, row.day_vote_times, row.consume_id, row.consume_count });

    public static LuaTable GetCustomActivityVoteContentDataConfig() => ListOf(Tables.CustomActivityConfig.GetCustomActivityVoteContentDataConfig().Values, row =>
        new { id = row.ID, row.name, row.goods_info, row.text_des });

    public static LuaTable GetCustomActivityLotteryDataConfig() => ListOf(Tables.CustomActivityConfig.GetCustomActivityLotteryDataConfig().Values, row =>
        new { id = row.ID, row.startTime, row.endTime, row.corona_icon, row.button_desc, row.consume_id, row.consume_count });

    public static LuaTable GetCustomActivityLotteryRandomDataConfig() => ListOf(Tables.CustomActivityConfig.GetCustomActivityLotteryRandomDataConfig().Values, row => new
    {
        id = row.ID, row.name, row.goods_id, row.activity_id, row.goods_num, row.random_value, row.random_times, row.limit_mode, row.limit_num,
        row.must_time, row.must_mode,
    });

    public static LuaTable GetPlayerCustomActivityInfo() => RecordOrEmpty(Me.CustomActivityInfo, info => new
    {
        info.id, info.lottery_info?.free_count, info.lottery_info?.total_count,
        records = ListOf(info.lottery_info?.records, record => new { record.time, record.good_id, record.count }),
    });
}
