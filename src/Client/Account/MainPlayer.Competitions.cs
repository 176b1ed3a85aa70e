/*
 * Keeps the account's records of cups, the master match, promotion series and the weekly,
 * temporary and monthly matches, and offers them to scripts as Lua tables. The handlers of server
 * messages store what has come before they call Tell, so that a script reading back finds the new
 * state. Cup, master match and promotion tables are put together on reading, whereas each of the
 * three match records has a table beside it that Replace renews on assignment.
 */
using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>The signed-in account: cups and other competitions.</summary>
public sealed partial class MainPlayer
{
    public TopEventInfo? PeakMatchInfo;
    public GradeCupInfo? cupInfo;
    public MasterMatchConfigInfo? mastermatchinfo;
    public List<PromotedInfo>? promoted_info;
    public uint promoted_join_times;
    public uint _tour_fail_times;
    public vesk.proto.msg.EnergyChallengeData? EnergyChallengeData;
    public WatchMatchInfo? watchMatchInfo;
    public uint RoleReportCount;

    public WeekMatchInfo? _weekMatchInfo, _tempMatchInfo, _monthMatchInfo;
    public LuaTable? _LWeekmatchInfo, _LTempmatchInfo, _LMonthmatchInfo; // the same for scripts

    public uint tourfailtimes => _tour_fail_times;
    public LuaTable? CupInfo => RecordOf(cupInfo, cup => new { cup.cup_id, cup.join_times, data = Keyed(cup.data, grade => grade.big_grade, Record) });

    public LuaTable Mastermatchinfo => RecordOrEmpty(mastermatchinfo, match => new
    {
        match.id, match.league_type, match.icon, match.league_start, match.match_grade_str, match.match_type, match.name, match.normal_day,
        match.normal_day2, match.normal_end, match.normal_start, match.outsideicon, match.over_ahead, match.prepare_ahead, match.rule_id, match.scene,
        match.show_end, match.show_start, match.special_end, match.special_start, match.join_flag,
    });

    /// <summary>
    /// Assign through these three properties, not to the fields: Replace is what keeps the script
    /// table in step with the record.
    /// </summary>
    public WeekMatchInfo? weekMatchInfo { get => _weekMatchInfo; set => Replace(ref _weekMatchInfo, value, ref _LWeekmatchInfo); }
    public WeekMatchInfo? tempMatchInfo { get => _tempMatchInfo; set => Replace(ref _tempMatchInfo, value, ref _LTempmatchInfo); }
    public WeekMatchInfo? monthMatchInfo { get => _monthMatchInfo; set => Replace(ref _monthMatchInfo, value, ref _LMonthmatchInfo); }
    public LuaTable? LWeekmatchInfo => _LWeekmatchInfo;
    public LuaTable? LTempmatchInfo => _LTempmatchInfo;
    public LuaTable? LMonthmatchInfo => _LMonthmatchInfo;

    public void SetCupInfo(GradeCupInfo info) => cupInfo = info;

    public void HandleMasterMatchConfig(Pack pack)
    {
        mastermatchinfo = pack.Deserialize<NotifyMasterMatchConfig>().info;
        Tell("WeekMatchMgr.HandlerNotifyMasterMatchConfig", 0);
    }

    /// <summary>How a promotion match has ended.</summary>
    public void HandleUpdataPromotion(Pack pack)
    {
        var answer = pack.Deserialize<ExitGameResp>();
        // A lost match is a regular ending too, so both results replace the whole list of series.
        // After any other result the old list stays and only the match type is passed on.
        if ((ErrorID)answer.result is ErrorID.SUCCESS or ErrorID.MATCH_LOSE)
        {
            promoted_info = answer.promoted_info;
            Tell("Promotion.SetLastResult", answer.last_result);
        }
        Tell("Promotion.SetPromotionMatchByMatchType", answer.match_type);
    }

    /// <summary>The player takes part in a promotion series.</summary>
    public void PromotedApplyResp(Pack pack)
    {
        var answer = pack.Deserialize<PromotedApplyResp>();
        if (answer.result == 0)
        {
            var type = (uint)answer.match_type;
            promoted_info ??= [];
            // A series is added only if none of this match type is there, so a repeated answer
            // makes no duplicate. Its id comes from the first configured match of the type;
            // without one nothing is added, but the join count is still taken.
            if (!promoted_info.Exists(series => series.match_type == type)
                && ConfigManager.Instance.TryGetConfig<PromotionConfig>(out var table)
                && table.promotionMatchDic.Values.FirstOrDefault(match => match.match_type == type) is { } found)
                promoted_info.Add(new() { state = 1, match_type = type, promoted_id = found.id });
            promoted_join_times = answer.promoted_join_times;
        }
        Tell("Promotion.PromotedApplyResp", answer.result);
    }

    /// <summary>
    /// The join count belongs to the account, so it is the same whichever series is asked for.
    /// </summary>
    public LuaTable? GetPromotedInfo(uint promoted_id) => RecordOf(promoted_info?.Find(series => series.promoted_id == promoted_id), series =>
        new { series.promoted_id, series.win_times, series.lose_times, series.state, series.match_type, promoted_join_times });

    /// <summary>
    /// The table stays null until the first record comes; from then on a null record gives an empty
    /// table. Assigning the same object again changes nothing, so edits made inside it don't reach
    /// the table.
    /// </summary>
    void Replace(ref WeekMatchInfo? record, WeekMatchInfo? value, ref LuaTable? table)
    {
        if (value != record)
        {
            table = LuaTool.CreateLuaTable();
            if (value != null)
                packMatchInfo(table, value);
        }
        record = value;
    }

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

        // 45 points in 2 matches give 22.5, where whole-number division would give 22. Without any
        // match the average is 0, because 0 / 0 in floats would be NaN.
        float PerMatch(uint total) => record.race_times != 0 ? (float)total / record.race_times : 0;
    }

    /// <summary>
    /// A part that is missing from the messages clears what was held before, and a missing report
    /// record counts as 0 reports.
    /// </summary>
    void TakeCompetitions(ExtraSimpleInfo simple, ExtraComplexInfo complex)
    {
        PeakMatchInfo = complex.top_event_info;
        EnergyChallengeData = simple.energy_challenge;
        watchMatchInfo = complex.watch_match_info;
        RoleReportCount = complex.match_report_info?.count ?? 0;
    }
}
