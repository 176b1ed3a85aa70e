using static Courtlark.Client.LuaTool;

namespace Courtlark.Client;

/// <summary>What scripts see of the account's records: tables with the fields of each record under their own names.</summary>
public sealed partial class MainPlayer
{
    public LuaTable? luaFirstBoxWinInfo
    {
        get
        {
            if (firstBoxWinInfo is not { } record)
                return null;
            return Fill(_luaFirstBoxWinInfo ??= CreateLuaTable(), record);
        }
    }

    internal static LuaTable Fill(LuaTable table, FirstBoxWinInfo record)
    {
        Copy(record, "last_time win_count", table);
        table.Set("award_win_count", CreateLuaTable(record.award_win_count));
        table.Set("awards", CreateLuaTable(record.awards));
        return table;
    }

    public LuaTable? CupInfo
    {
        get
        {
            if (cupInfo is not { } cup)
                return null;
            var grades = CreateLuaTable();
            foreach (var grade in cup.data)
                grades.Set(grade.big_grade, GetLuaTable(grade));
            return With(Pick(cup, "cup_id join_times"), "data", grades);
        }
    }

    public LuaTable? Troopsdata => troopsdata is not { } troops ? null : With(
        Pick(troops, "id captain_id cap_login_time create_time cur_count notice frame group_id group_key group_openid icon name"),
        "extra_info", troops.extra_info is { } extra ? ToTable(extra) : CreateLuaTable());

    static LuaTable ToTable(TroopsExtraInfo extra)
    {
        var table = Pick(extra, "apply_acc_id apply_time votes gold_times silver_times bronze_times cur_ticket win_times race_times master_grade flag "
            + "voted_acc_id against_acc_id game_acc_id");
        table.Set("members", PickEach(extra.members, "acc_id name grade icon icon_frame invited_time izoneareaid join_time level logout_time open_id "
            + "platform_id plat_id position sex state vip_level"));
        table.Set("invite_list", PickEach(extra.invite_list, "src_acc_id dest_acc_id time"));
        table.Set("frames", CreateLuaTable(extra.frames));
        table.Set("icons", CreateLuaTable(extra.icons));
        table.Set("master_honor", PickEach(extra.master_honor, "time grade leaguer win_times"));
        return table;
    }

    public LuaTable Mastermatchinfo => mastermatchinfo is not { } match ? CreateLuaTable() : Pick(match,
        "id league_type icon league_start match_grade_str match_type name normal_day normal_day2 normal_end normal_start outsideicon over_ahead "
        + "prepare_ahead rule_id scene show_end show_start special_end special_start join_flag");

    public LuaTable? DrillInfo => drill_Info is not { } drill ? null : Number(drill.vocation_list, vocation =>
        With(Pick(vocation, "cur_class cur_use_point vocation_name"),
            "class_info", Number(vocation.class_info, level => CreateLuaTable(level.prop_value))));

    public LuaTable GetRoleExchange()
    {
        var table = CreateLuaTable();
        foreach (var progress in role_exchange?.progress ?? [])
            table.Set(progress.id, Pick(progress, "id value value2"));
        return table;
    }

    public LuaTable? GetPromotedInfo(uint promoted_id) => promoted_info?.Find(series => series.promoted_id == promoted_id) is not { } promoted ? null
        : With(Pick(promoted, "promoted_id win_times lose_times state match_type"), "promoted_join_times", promoted_join_times);

    /// <summary>The conditions count from 0, unlike all other lists here.</summary>
    public LuaTable? GetGiftPackInfo()
    {
        if (gift_pack_info == null)
            return null;
        var table = CreateLuaTable();
        foreach (var activity in gift_pack_info)
        {
            if (activity == null)
                continue;
            var progress = CreateLuaTable();
            for (var i = 0; i < activity.progress.Count; i++)
                progress.Set(i, Pick(activity.progress[i], "condition_need condition_cur state awardpack_id icon"));
            table.Set(activity.id, With(Pick(activity, "id state desc"), "progress", progress));
        }
        return table;
    }

    public WeekMatchInfo? weekMatchInfo { get => _weekMatchInfo; set => Replace(ref _weekMatchInfo, value, ref _LWeekmatchInfo); }
    public WeekMatchInfo? tempMatchInfo { get => _tempMatchInfo; set => Replace(ref _tempMatchInfo, value, ref _LTempmatchInfo); }
    public WeekMatchInfo? monthMatchInfo { get => _monthMatchInfo; set => Replace(ref _monthMatchInfo, value, ref _LMonthmatchInfo); }
    public LuaTable? LWeekmatchInfo => _LWeekmatchInfo;
    public LuaTable? LTempmatchInfo => _LTempmatchInfo;
    public LuaTable? LMonthmatchInfo => _LMonthmatchInfo;

    void Replace(ref WeekMatchInfo? record, WeekMatchInfo? value, ref LuaTable? table)
    {
        if (value != record)
        {
            table = CreateLuaTable();
            if (value != null)
                packMatchInfo(table, value);
        }
        record = value;
    }

    public static void packMatchInfo(LuaTable table, WeekMatchInfo record)
    {
        Copy(record, "ranking ranking_all score race_times win_times total_score mvp_times max_winning_streak season score_king rebound_king "
            + "block_king assist_king steal_king add_up_score add_up_block add_up_assist add_up_steal add_up_rebound", table);
        foreach (var (key, total) in (ReadOnlySpan<(string, uint)>)
        [
            ("avg_score", record.add_up_score), ("avg_block", record.add_up_block), ("avg_assist", record.add_up_assist),
            ("avg_steal", record.add_up_steal), ("avg_rebound", record.add_up_rebound),
        ])
            table.Set(key, record.race_times != 0 ? (float)total / record.race_times : 0);
    }

    public static LuaTable GenerateTitleInfo(List<TitleInfo> titles)
    {
        var table = CreateLuaTable();
        foreach (var title in titles)
            table.Set(title.title_id, Pick(title, "title_id outdue_time"));
        return table;
    }

    const string FINE_OPERATION = "event_id event_result_id start_time count";

    public LuaTable? GetFineOperation(uint id) =>
        fineActiveList.Find(activity => activity.event_result_id == id) is { } found ? Pick(found, FINE_OPERATION) : null;

    public LuaTable GetFineOperationList()
    {
        var table = CreateLuaTable();
        foreach (var activity in fineActiveList)
            table.Set(activity.event_result_id, Pick(activity, FINE_OPERATION));
        return table;
    }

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
