/*
 * Turns the account's records into Lua tables for scripts. Most members describe a record as an
 * anonymous object, whose member names become the table's fields, and pass it to the helpers of
 * Records. Most of these tables are built when asked for, but the week, temp and month match
 * tables are built when their record is set, through Replace and packMatchInfo, and then handed
 * out as they are. The getters at the end return tables and values the account already stores.
 */
using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>What scripts see of the account's records: tables with the fields of each record under their own names.</summary>
public sealed partial class MainPlayer
{
    /// <summary>Always the same table, filled anew.</summary>
    public LuaTable? luaFirstBoxWinInfo =>
        firstBoxWinInfo is { } record ? LuaTool.CopyMembers(FirstWinFields(record), _luaFirstBoxWinInfo ??= LuaTool.CreateLuaTable()) : null;

    /// <summary>
    /// Renaming a member here renames the field that scripts read. The two award lists are
    /// converted as well, so that scripts get tables and not C# lists.
    /// </summary>
    internal static object FirstWinFields(FirstBoxWinInfo record) =>
        new { record.last_time, record.win_count, award_win_count = ListOf(record.award_win_count), awards = ListOf(record.awards) };

    /// <summary>
    /// The grades in data are found by their big_grade, not by their place in the message. Without
    /// a cup record the result is null.
    /// </summary>
    public LuaTable? CupInfo => RecordOf(cupInfo, cup => new { cup.cup_id, cup.join_times, data = Keyed(cup.data, grade => grade.big_grade, Record) });

    /// <summary>
    /// Null without a team, but a team without extra_info still gets an empty table there, so
    /// scripts can index extra_info unchecked.
    /// </summary>
    public LuaTable? Troopsdata => RecordOf(troopsdata, team => new
    {
        team.id, team.captain_id, team.cap_login_time, team.create_time, team.cur_count, team.notice, team.frame, team.group_id, team.group_key,
        team.group_openid, team.icon, team.name, extra_info = RecordOrEmpty(team.extra_info, TroopsExtraFields),
    });

    static object TroopsExtraFields(TroopsExtraInfo extra) => new
    {
        extra.apply_acc_id, extra.apply_time, extra.votes, extra.gold_times, extra.silver_times, extra.bronze_times, extra.cur_ticket, extra.win_times,
        extra.race_times, extra.master_grade, extra.flag, extra.voted_acc_id, extra.against_acc_id, extra.game_acc_id,
        members = ListOf(extra.members, one => new
        {
            one.acc_id, one.name, one.grade, one.icon, one.icon_frame, one.invited_time, one.izoneareaid, one.join_time, one.level, one.logout_time,
            one.open_id, one.platform_id, one.plat_id, one.position, one.sex, one.state, one.vip_level,
        }),
        invite_list = ListOf(extra.invite_list, invite => new { invite.src_acc_id, invite.dest_acc_id, invite.time }),
        frames = ListOf(extra.frames),
        icons = ListOf(extra.icons),
        master_honor = ListOf(extra.master_honor, honor => new { honor.time, honor.grade, honor.leaguer, honor.win_times }),
    };

    /// <summary>
    /// Scripts get an empty table, not null, while there is no match record.
    /// </summary>
    public LuaTable Mastermatchinfo => RecordOrEmpty(mastermatchinfo, match => new
    {
        match.id, match.league_type, match.icon, match.league_start, match.match_grade_str, match.match_type, match.name, match.normal_day,
        match.normal_day2, match.normal_end, match.normal_start, match.outsideicon, match.over_ahead, match.prepare_ahead, match.rule_id, match.scene,
        match.show_end, match.show_start, match.special_end, match.special_start, match.join_flag,
    });

    /// <summary>
    /// Each class shrinks to the plain list of its prop_value, so class_info is a list of lists.
    /// Both count from 1: class_info[2][1] in a script is the first value of the second class.
    /// </summary>
    public LuaTable? DrillInfo => drill_Info is not { } drill ? null : ListOf(drill.vocation_list, vocation => new
    {
        vocation.cur_class, vocation.cur_use_point, vocation.vocation_name, class_info = ListOf(vocation.class_info.Select(level => ListOf(level.prop_value))),
    });

    /// <summary>
    /// The id serves as the key of the table and is repeated as a field of each entry.
    /// </summary>
    public LuaTable GetRoleExchange() => RecordsBy(role_exchange?.progress, entry => entry.id, entry => new { entry.id, entry.value, entry.value2 });

    /// <summary>
    /// promoted_join_times is the account's own number, not part of the series, so it is the same
    /// whichever series is asked for. An unknown id gives null.
    /// </summary>
    public LuaTable? GetPromotedInfo(uint promoted_id) => RecordOf(promoted_info?.Find(series => series.promoted_id == promoted_id), series =>
        new { series.promoted_id, series.win_times, series.lose_times, series.state, series.match_type, promoted_join_times });

    /// <summary>The conditions count from 0, unlike all other lists here.</summary>
    public LuaTable? GetGiftPackInfo() => gift_pack_info == null ? null : RecordsBy(gift_pack_info.OfType<GiftPackActivityInfo>(), pack => pack.id, pack => new
    {
        pack.id, pack.state, pack.desc,
        progress = ListOf(pack.progress.Select(goal => Record(new { goal.condition_need, goal.condition_cur, goal.state, goal.awardpack_id, goal.icon })), first: 0),
    });

    /// <summary>
    /// The setter keeps record and table in step, so assign through the property; writing the field
    /// behind it would leave LWeekmatchInfo with the old numbers.
    /// </summary>
    public WeekMatchInfo? weekMatchInfo { get => _weekMatchInfo; set => Replace(ref _weekMatchInfo, value, ref _LWeekmatchInfo); }
    public WeekMatchInfo? tempMatchInfo { get => _tempMatchInfo; set => Replace(ref _tempMatchInfo, value, ref _LTempmatchInfo); }
    public WeekMatchInfo? monthMatchInfo { get => _monthMatchInfo; set => Replace(ref _monthMatchInfo, value, ref _LMonthmatchInfo); }
    /// <summary>
    /// These three return the table last made by Replace, and null until a first record is set.
    /// </summary>
    public LuaTable? LWeekmatchInfo => _LWeekmatchInfo;
    public LuaTable? LTempmatchInfo => _LTempmatchInfo;
    public LuaTable? LMonthmatchInfo => _LMonthmatchInfo;

    void Replace(ref WeekMatchInfo? record, WeekMatchInfo? value, ref LuaTable? table)
    {
        // Assigning the object already held builds no new table. Changes made inside that object
        // reach scripts only if packMatchInfo is run on the table again.
        if (value != record)
        {
            // A new table, not the old one refilled, so a script still holding the old one keeps
            // its numbers. When a record is replaced by null, the table is left empty, not null.
            table = LuaTool.CreateLuaTable();
            if (value != null)
                packMatchInfo(table, value);
        }
        record = value;
    }

    /// <summary>
    /// Writes into the caller's table: fields with these names are overwritten. The avg_ fields
    /// aren't in the record but are worked out here from the add_up_ totals.
    /// </summary>
    public static void packMatchInfo(LuaTable table, WeekMatchInfo record)
    {
        LuaTool.CopyMembers(new
        {
            record.ranking, record.ranking_all, record.score, record.race_times, record.win_times, record.total_score, record.mvp_times,
            record.max_winning_streak, record.season, record.score_king, record.rebound_king, record.block_king, record.assist_king, record.steal_king,
            record.add_up_score, record.add_up_block, record.add_up_assist, record.add_up_steal, record.add_up_rebound,
            avg_score = PerMatch(record.add_up_score), avg_block = PerMatch(record.add_up_block), avg_assist = PerMatch(record.add_up_assist),
            avg_steal = PerMatch(record.add_up_steal), avg_rebound = PerMatch(record.add_up_rebound),
        }, table);

        // The cast comes before the division, so 25 points in 10 matches give 2.5 and not 2. With
        // no matches played the average is 0, which avoids dividing by zero.
        float PerMatch(uint total) => record.race_times != 0 ? (float)total / record.race_times : 0;
    }

    public static LuaTable GenerateTitleInfo(List<TitleInfo> titles) =>
        RecordsBy(titles, title => title.title_id, title => new { title.title_id, title.outdue_time });

    /// <summary>
    /// Gives the same fields as an entry of GetFineOperationList, or null if no result has this id.
    /// </summary>
    public LuaTable? GetFineOperation(uint id) => RecordOf(fineActiveList.Find(result => result.event_result_id == id), FineOperationFields);

    /// <summary>
    /// Keyed by event_result_id, not by event_id, which is only a field of the entry.
    /// </summary>
    public LuaTable GetFineOperationList() => RecordsBy(fineActiveList, result => result.event_result_id, FineOperationFields);

    static object FineOperationFields(FineOperatingActivityData result) => new { result.event_id, result.event_result_id, result.start_time, result.count };

    /// <summary>
    /// From here on the stored table or value itself is returned, so what a script writes into such
    /// a table stays there for the next reader.
    /// </summary>
    public LuaTable? GetDirectPurchaseData() => DirectPurchaseDataTable;
    public LuaTable? GetSpeedUpData() => SpeedUpDataTable;
    public LuaTable? GetAdBlindBoxInfo() => AdBlindBoxTable;
    public uint GetAdBlindBoxTakeNum() => AdBlindBoxTakeNum;
    public uint GetAdNoDecStarInfo() => AdNoDecStar;
    public LuaTable? GetAdRookieBoxInfo() => AdRookieBox;
    public bool GetAdRookieBoxBigAward() => AdRookieBoxBigAward;
    public LuaTable? GetActivityGoldenTakeGoldenRewards() => ActivityGoldenTakeGoldenRewards;
    public LuaTable? GetTrialsActivityGifts() => TrialsActivityGift;
    public LuaTable? GetExamTakeAwardIds() => ExamTakeAwardIds;
    public LuaTable? GetExamAnswerIds() => ExamAnswerIds;
}
