namespace Courtlark.Client;

/// <summary>
/// Takes the signed-in account over from the platform's answer: first what screens need early, then, with the tables read, all of it.
/// A record that the server leaves out counts as empty. The account shares its lists with the answer, where some messages change them.
/// </summary>
public sealed partial class MainPlayer
{
    public void SetPreBaseInfo(PlayerInfo info)
    {
        BelongTo(info.acc_id_str);
        var (extra, simple, complex) = PartsOf(info);
        TakeOverId(info);
        AccountName = info.acc_name;
        Name = info.name;
        Level = info.level;
        LogoutTime = info.logout_time;
        LegendCount = info.qualifying_newer?.stamp_times ?? 0;
        TakePrivileges(info.platform_privilege);
        weekMatchInfo = info.week_match_info;
        tempMatchInfo = info.temp_match_info;
        monthMatchInfo = info.month_match_info;
        TakeEarlyRecords(info, extra, complex);
        violet_gold = info.violet_gold;
        event_coin = info.event_coin;
        boxInfo = complex.box_info;
        gift_pack_info = complex.gp_activity!;
        last_version = complex.last_version;
        call_player_position = complex.recruit_pos;
        call_player_grade = complex.recruit_grade;
        TakeIntimacy(simple.intimacy_info);
        MasterCoin = simple.great_medal;
        talkMatch = simple.audio_frame;
        ball = simple.basketball;
        ChampionScore = simple.battle_pass_score;
        firstRecharge_startStamp = simple.first_recharge_start_timestamp;
        NewComerSign = info.new_comer_info;
        isPopFirstRecharge = false;
        CreateTime = info.create_time;
        TrialStoreTable = LuaTool.CreateLuaTable(simple.trial_store);
    }

    /// <summary>Nobody is told of changes until the account is complete.</summary>
    public void SetBaseInfo(PlayerInfo info)
    {
        Uninitialize();
        var (extra, simple, complex) = PartsOf(info);
        TakeOverId(info);
        TakeEarlyRecords(info, extra, complex);
        FirstIn = false;
        TakeIdentity(info, extra, simple);
        TakePurse(info, extra, simple);
        TakeWatched(simple, complex);
        TakeVip(info);
        TakeTasks(info, extra, simple);
        TakeBoxes(info, extra, complex);
        TakeLooks(info, simple, complex);
        TakeFriends(info, simple);
        TakeReturn(simple);
        TakeCompetitions(simple, complex);
        TakeActivities(info, extra, simple, complex);
        TakeHall(info, extra, simple, complex);
        TellScripts(info, complex);
        TakeRoles(extra, simple);
        TakeStores(info, extra, simple, complex);
        TakeGoods(extra);
        TakeCareer(extra);
        TakePractice(info, extra);
        TakeRanked(info, extra, simple);
        InitSkillActivatedInfo(info.skill_activate ?? new());
        TakeSquad(info, extra, complex);
        TakeFans(complex.fans_data?.fans);
        TakeAdverts(simple, complex);
        if (info.fight_power == 0)
            AttrHelper.SendFightPowerChange();
        _isInitialized = true;

        CommonFunction.Check3DtouchSupport();
        GameSystemSateManager.OnGameSystemSateChange -= OnGameSystemSateChange;
        GameSystemSateManager.OnGameSystemSateChange += OnGameSystemSateChange;
        AnalyticsSDKManager.SetPublicEvent();
    }

    static (ExtraInfo, ExtraSimpleInfo, ExtraComplexInfo) PartsOf(PlayerInfo info) =>
        (info.extra_info ?? new(), info.simple_info ?? new(), info.complex_info ?? new());

    void TakeEarlyRecords(PlayerInfo info, ExtraInfo extra, ExtraComplexInfo complex)
    {
        PreRolePostions = extra.pre_positions;
        _tour_fail_times = info.tour_fail_times;
        cupInfo = info.cup_info;
        award_practice_ids = extra.award_practice_ids;
        drill_Info = info.drill_info;
        drill_point = info.drill_point;
        promoted_info = complex.promoted_info;
        promoted_join_times = complex.promoted_join_times;
    }

    /// <summary>Scripts that watch these values are told.</summary>
    void TakeWatched(ExtraSimpleInfo simple, ExtraComplexInfo complex)
    {
        LuckyCatInfos.Value = complex.lucky_cat_info;
        StreetShopLimit.Value = complex.top_event_store_info;
        AddressInfo.Value = complex.address_info;
        TopCoin.Value = simple.top_event_medal;
    }

    static void TellScripts(PlayerInfo info, ExtraComplexInfo complex)
    {
        LuaScriptMgr.Instance?.CallRequired("SelectRoleCtrl.InitTopRoleId", info.top_role);
        LuaScriptMgr.Instance?.CallRequired("TitleInfoCtrl.InitTitleInfo", GenerateTitleInfo(complex.title_info), complex.cur_title_id);
    }
}
