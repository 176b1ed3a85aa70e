/*
 * Copies what adverts have earned, and the state of the golden, trials and exam activities, out of
 * the account's records into flat fields. TakeAdverts does this in one pass and turns lists into
 * Lua tables with ToTable; the getters then hand out what is held. An absent record resets its
 * fields to defaults, so that nothing of an earlier one lingers; ShareAwardStatus is the
 * exception.
 */
using System.Collections;

namespace Courtlark.Client;

/// <summary>The signed-in account: what adverts have earned, and the small games that they pay for.</summary>
public sealed partial class MainPlayer
{
    public LuaTable? DirectPurchaseDataTable;
    public LuaTable? SpeedUpDataTable;
    public LuaTable? AdBlindBoxTable;
    public uint AdBlindBoxTakeNum;
    public uint AdNoDecStar;
    public LuaTable? AdRookieBox; // those looked at
    public bool AdRookieBoxBigAward;
    public uint AdChangeNameCount; // new names earned
    /// <summary>
    /// The record itself, not a copy; null when the account has none.
    /// </summary>
    public AdMultipleBagInfo? AdMultipleBagInfo;
    public uint AdDialBoxMultiple;
    public uint AdDialBoxRemainTimes;
    public uint AdDialBoxTotalTimes;
    public bool AdSceneDeadlineStore;
    public uint ShareAwardStatus;

    public uint ActivityGoldenId;
    public uint ActivityGoldenRemainTimes;
    /// <summary>
    /// Filled from the record's take_times.
    /// </summary>
    public uint ActivityGoldenTotalTimes;
    /// <summary>
    /// A number copied as it stands, not a bool like AdRookieBoxBigAward.
    /// </summary>
    public uint ActivityGoldenIsTakeBigAward;
    public LuaTable? ActivityGoldenTakeGoldenRewards;

    public uint TrialsActivityTId;
    /// <summary>
    /// Comes from the record's activity field, and the total below from total_activity.
    /// </summary>
    public uint TrialsActivityPoint;
    public uint TrialsActivityTotalPoint;
    public uint TrialsActivityBigGift;
    public uint TrialsActivityRefreshTimes;
    public LuaTable? TrialsActivityGift;

    public uint ExamAnswerId;
    public uint ExamAnswerTimes;
    public uint ExamAnswerSuccessTimes;
    public uint ExamToTalSuccessTimes;
    public uint ExamRemainAnswerTimes;
    public LuaTable? ExamTakeAwardIds;
    public LuaTable? ExamAnswerIds;

    /// <summary>
    /// This and the other table getters return the held table itself: what one caller writes into
    /// it, the next one reads. The next TakeAdverts puts new tables in the fields, so a table kept
    /// from before goes stale.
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

    void TakeAdverts(ExtraSimpleInfo simple, ExtraComplexInfo complex)
    {
        // Null means that there is no such record, while an empty list still gives a table, so the
        // two can be told apart.
        DirectPurchaseDataTable = ToTable(complex.direct_purchase_data?.items);
        SpeedUpDataTable = ToTable(complex.np_sp_limit?.ids);
        AdBlindBoxTable = ToTable(complex.ad_blind_box_info?.boxes);
        AdBlindBoxTakeNum = complex.ad_blind_box_info?.take_num ?? 0;
        AdNoDecStar = complex.ad_no_dec_star?.cur_odd ?? 0;
        AdRookieBox = ToTable(complex.ad_rookie_box_info?.view_boxs);
        AdRookieBoxBigAward = complex.ad_rookie_box_info?.is_take_big_award ?? false;
        AdChangeNameCount = complex.ad_change_name_info?.change_name_times ?? 0;
        AdMultipleBagInfo = complex.ad_multiple_bag_info;
        AdSceneDeadlineStore = simple.adscence_deadline_store;
        // Keeps its old value when the record is missing: with 2 held and no applet_data it stays
        // 2, where AdBlindBoxTakeNum would fall to 0.
        ShareAwardStatus = complex.applet_data?.share_award_status ?? ShareAwardStatus;
        // A fresh record takes the place of a missing one, so that the three numbers are reset
        // without a null check for each.
        var dial = complex.ad_dial_box_info ?? new();
        (AdDialBoxMultiple, AdDialBoxRemainTimes, AdDialBoxTotalTimes) = (dial.multiple, dial.remain_times, dial.total_times);

        var golden = complex.activity_golden_data ?? new();
        (ActivityGoldenId, ActivityGoldenRemainTimes, ActivityGoldenTotalTimes) = (golden.id, golden.remain_times, golden.take_times);
        ActivityGoldenIsTakeBigAward = golden.take_big_award;
        // Read from complex, not from golden, so that a missing record gives null whatever list a
        // fresh one starts with. The trials gift and the exam lists below follow the same rule.
        ActivityGoldenTakeGoldenRewards = ToTable(complex.activity_golden_data?.take_golden_rewards);

        var trials = complex.trials_activity_info ?? new();
        (TrialsActivityTId, TrialsActivityPoint, TrialsActivityTotalPoint) = (trials.t_id, trials.activity, trials.total_activity);
        (TrialsActivityBigGift, TrialsActivityRefreshTimes) = (trials.big_gift, trials.refresh_times);
        TrialsActivityGift = ToTable(complex.trials_activity_info?.gift);

        var exam = complex.exam_info ?? new();
        (ExamAnswerId, ExamAnswerTimes, ExamAnswerSuccessTimes) = (exam.answer_id, exam.answer_times, exam.answer_success_times);
        (ExamToTalSuccessTimes, ExamRemainAnswerTimes) = (exam.total_answer_success_times, exam.remain_answer_times);
        ExamTakeAwardIds = ToTable(complex.exam_info?.take_award_ids);
        ExamAnswerIds = ToTable(complex.exam_info?.answer_ids);
    }

    /// <summary>
    /// The non-generic IList lets one method take lists of different element types.
    /// </summary>
    static LuaTable? ToTable(IList? list) => list == null ? null : LuaTool.CreateLuaTable(list);
}
