using System.Collections;
using static Courtlark.Client.Records;

namespace Courtlark.Client;

/// <summary>The intake of progress, activities and advert rewards.</summary>
public sealed partial class MainPlayer
{
    void TakeDay(PlayerInfo info, ExtraInfo extra)
    {
        MoonHp = extra.noon_hp;
        EvenHp = extra.even_hp;
        ThirdHp = extra.three_times_hp;
        taskInfo = extra.tasks;
        signInfo = extra.tasks?.sign_info;
        rechargeSignInfo = extra.tasks?.recharge_sign_info;
        HpBuyTimes = extra.hp_buy_times;
        GoldBuyTimes = extra.gold_buy_times;
        assist_first_win_times = info.assist_first_win_times;
        first_win_time = info.first_win_time;
        firstBoxWinInfo = extra.first_box_win;
    }

    void TakeReturn(ExtraSimpleInfo simple)
    {
        present_fashion_times = simple.present_fashion_times;
        request_fashion_times = simple.request_fashion_times;
        year_closing = simple.year_closing;
        again_new_flag = simple.again_new_flag;
        invite_code = simple.invite_code;
        return_level = simple.return_level;
        share_return_times = simple.share_return_times;
        share_awards_times = simple.share_awards_times;
        call_awards = simple.call_awards;
        call_openids = simple.call_openids;
        back_task_list = simple.back_task_list;
        return_login_days = simple.return_login_days;
        success_return = simple.success_return;
        back_confirmed = simple.back_confirmed;
        success_openids = simple.success_openids;
        return_match_times = simple.return_match_times;
        retrieve_task_daily_tip = simple.retrieve_task_daily?.retrieve ?? 0;
        ReturnTime = simple.return_time;
        RebackComerscore = simple.return_task_info?.total_score ?? 0;
        RebackComerAwardFlag = simple.return_task_info?.awards_flag ?? 0;
        returnSectionList = simple.return_task_info?.score_awards_flags;
        role_exchange = simple.role_exchange;
        TakeIntimacy(simple.intimacy_info);
    }

    void TakeCollections(PlayerInfo info, ExtraComplexInfo complex)
    {
        RoleReportCount = complex.match_report_info?.count ?? 0;
        PeakMatchInfo = complex.top_event_info;
        watchMatchInfo = complex.watch_match_info;
        BottomBoxInfo = complex.bottom_box_info;
        piggyBankActivityInfo = complex.piggy_ank_info;
        fashionCollectionsAwardsInfo = complex.fashion_collections_awards;
        PartnerInfo = complex.partner_info;
        CustomActivityInfo = complex.custom_activity_info;
        ShareAwardStatus = complex.applet_data?.share_award_status ?? ShareAwardStatus;
        PrivacySettings.AddRange(complex.privacy_settings);
        Log.Info($"小红点信息：{RedDotInfo}");
        activeList = info.op_activity?.info ?? [];
        fineActiveList = complex.fine_op_activity;
        rechargeList = info.recharge_ret_info?.ret_goods ?? rechargeList;
        badgeSystemInfo.books = info.badge_info?.badge_book ?? badgeSystemInfo.books;
    }

    /// <summary>Whether a practice was completed for the first time is never taken back by a later intake.</summary>
    void TakeProgress(PlayerInfo info, ExtraInfo extra)
    {
        foreach (var data in extra.chapters)
        {
            if (ChapterList.ContainsKey(data.id))
                continue;
            var chapter = new Chapter();
            chapter.Init(data, AccountID!);
            ChapterList.Add(data.id, chapter);
        }
        foreach (var practice in extra.practice)
        {
            if (PractiseInfo.ContainsKey(practice.id))
                PractiseFirstInfo[practice.id] = practice.complete != 0;
            PractiseInfo[practice.id] = practice.finished != 0;
            PractiseFirstInfo.TryAdd(practice.id, practice.complete != 0);
        }
        foreach (var practice in extra.practice_pve)
            PractrisePveInfo[practice.id] = practice.win_times != 0;
        foreach (var award in extra.level_award_state)
            playerLevelAwardInfo[award.id] = award.value;
        foreach (var guide in info.guide_info?.info ?? [])
            GuideInfo[guide.id] = guide.value != 0;
    }

    void TakeSeason(PlayerInfo info)
    {
        if (info.qualifying_newer is { } season)
        {
            QualifyingNewerInfo = season;
            isPreRMT = season.is_star;
            InitPassQualifyingNewerSeason();
        }
        Log.Info($"1927 QualifyingNewerInfo.ranking{QualifyingNewerInfo?.ranking}");
        QualifyingNewerScore = QualifyingNewerPreScore = _QualifyingNewerScoreAfterScream = info.qualifying_newer_score;
        QualifyingNewerTime = info.qualifying_newer_time;
        QualifyingNewerScreamScore = QualifyingNewerPreScreamScore = info.qualifying_newer?.scream_score ?? 0;
        pvpLadderInfo = info.pvp_ladder;
        pvpLadderScore = info.pvp_ladder_score;
        InitSkillActivatedInfo(info.skill_activate ?? new());
    }

    void TakeAdverts(ExtraSimpleInfo simple, ExtraComplexInfo complex)
    {
        DirectPurchaseDataTable = ToTable(complex.direct_purchase_data?.items);
        SpeedUpDataTable = ToTable(complex.np_sp_limit?.ids);
        AdBlindBoxTable = ToTable(complex.ad_blind_box_info?.boxes);
        AdBlindBoxTakeNum = complex.ad_blind_box_info?.take_num ?? 0;
        AdNoDecStar = complex.ad_no_dec_star?.cur_odd ?? 0;
        AdRookieBox = ToTable(complex.ad_rookie_box_info?.view_boxs);
        AdRookieBoxBigAward = complex.ad_rookie_box_info?.is_take_big_award ?? false;
        var dial = complex.ad_dial_box_info ?? new();
        (AdDialBoxMultiple, AdDialBoxRemainTimes, AdDialBoxTotalTimes) = (dial.multiple, dial.remain_times, dial.total_times);
        var golden = complex.activity_golden_data ?? new();
        (ActivityGoldenId, ActivityGoldenRemainTimes, ActivityGoldenTotalTimes) = (golden.id, golden.remain_times, golden.take_times);
        ActivityGoldenIsTakeBigAward = golden.take_big_award;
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
        AdChangeNameCount = complex.ad_change_name_info?.change_name_times ?? 0;
        AdMultipleBagInfo = complex.ad_multiple_bag_info;
        SeasonAddPointsInfo = simple.competition;
    }

    static LuaTable? ToTable(IList? list) => list == null ? null : LuaTool.CreateLuaTable(list);

    void TakeFans(List<FanItem>? fans)
    {
        if (fans is not { Count: > 0 })
        {
            Log.Info("------this.FansTable null----");
            FansTable = null;
            return;
        }
        fans.ForEach(_ => Log.Info($"------this.FansTable 0000000000000----:{fans.Count}"));
        FansTable = ListOf(fans, fan => new
        {
            partnerId = fan.id, fan.uuid, playerId = fan.equip_role_id, fan.level,
            attrs = ListOf(fan.attrs, attr => new { attr.id, attr.value }),
            potentials = ListOf(fan.potentials, potential => new { potential.id, potential.trigger_odd, potential.last_time, potential.affect_num }),
        });
    }

    void TakeRest(ExtraSimpleInfo simple)
    {
        EnergyChallengeData = simple.energy_challenge;
        AdSceneDeadlineStore = simple.adscence_deadline_store;
        legendSkills = simple.legend_skills;
        skinBallId = simple.skin_ball_id;
        darkRoomTick = simple.dark_room_tick;
        darkRoomTotal = simple.dark_room_total;
        CustomizeRoomTime = simple.customize_room_etime;
        bindAccountDone = simple.bindaccount_done;
        WheelActivityNewlyData = simple.wheel_activity_newly;
    }
}
