namespace Courtlark.Client;

/// <summary>
/// Takes the account over from the platform's answer: first what screens need early, then, with the tables read, all of it.
/// A record that the server leaves out counts as empty.
/// </summary>
public sealed partial class MainPlayer
{
    /// <summary>The store of each place in the server's list, as far as the account keeps it.</summary>
    const int BLACK = 0, VIP_EXP = 6, OUTLETS = 7, CORPS = 8, ACTIVITY = 9, EVENT_GOLD = 11, EVENT_SILVER = 12, BATTLE_PASS = 15, COUPON = 16,
        TOP_EVENT = 17, ADVERT = 18, DEADLINE = 20;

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
        CreditScore = info.credit_info?.score ?? 0;
        CreditTick = info.credit_info?.next_tick ?? 0;
        TakeCurrencies(info, simple);
        TakeDay(info, extra);
        TakeWatched(simple, complex);
        TakeRecords(info, extra);
        TakeReturn(simple);
        TakeCollections(info, complex);
        TellScripts(info, complex);
        TakeRoles(info, extra);
        TakeStores(info, extra, simple, complex);
        TakeGoods(extra);
        TakeProgress(info, extra);
        TakeSeason(info);
        TakeSquad(extra);
        TakeVip(info);
        _isInitialized = true;
        CommonFunction.Check3DtouchSupport();
        GameSystemSateManager.OnGameSystemSateChange -= OnGameSystemSateChange;
        GameSystemSateManager.OnGameSystemSateChange += OnGameSystemSateChange;
        TakeAdverts(simple, complex);
        AnalyticsSDKManager.SetPublicEvent();
        TakeFans(complex.fans_data?.fans);
        TakeRest(simple);
    }

    static (ExtraInfo, ExtraSimpleInfo, ExtraComplexInfo) PartsOf(PlayerInfo info) =>
        (info.extra_info ?? new(), info.simple_info ?? new(), info.complex_info ?? new());

    void TakeOverId(PlayerInfo info)
    {
        if (AccountID == info.acc_id_str)
            return;
        Log.Info($"Error -- SetBaseInfo error occurs: {AccountID} -- {info.acc_id}");
        AccountID = info.acc_id_str;
    }

    void TakePrivileges(PlatformPrivilege? record)
    {
        PlatformPrivilege = record;
        if (record == null)
            return;
        var (login, vip) = (0u, 0u);
        PlatformPrivilegeManager.InitPrivilege(record.privileges, ref login, ref vip);
        LoginPrivilege = login;
        PlatformVipPrivilege = vip;
    }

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

    void TakeIntimacy(IntimacyInfo? record)
    {
        IntimacyScore = record?.intimacy_score ?? 0;
        intimacy_openID = record?.open_id ?? [];
        intimacy_currImg = record?.cur_image_id ?? 0;
        intimacy_luck = record?.cur_lucky ?? 0;
    }

    void TakeCurrencies(PlayerInfo info, ExtraSimpleInfo simple)
    {
        Exp = info.exp;
        Gold = info.gold;
        DiamondFree = info.diamond_free;
        DiamondBuy = LoginSetCoupons ? LoginCoupons : info.coupons;
        LoginSetCoupons = false;
        GoldCoin = info.honor;
        SilverCoin = info.honor2;
        Prestige = info.prestige;
        Contribution = info.contribution;
        Reputation = info.reputation;
        Hp = info.hp;
        medal = info.medal;
        MasterCoin = simple.great_medal;
        ChampionScore = simple.battle_pass_score;
        (NewCoin1, NewCoin2, NewCoin3, NewCoin4) = (simple.coin1, simple.coin2, simple.coin3, simple.coin4);
        (NewCoin5, NewCoin6, NewCoin7, NewCoin8) = (simple.coin5, simple.coin6, simple.coin7, simple.coin8);
        (NewCoin9, NewCoin10, NewCoin11) = (simple.coin9, simple.coin10, simple.coin11);
        diamond_lucky = info.diamond_lucky;
        coupons_lucky = info.coupons_lucky;
    }

    /// <summary>Scripts that watch these values are told.</summary>
    void TakeWatched(ExtraSimpleInfo simple, ExtraComplexInfo complex)
    {
        LuckyCatInfos.Value = complex.lucky_cat_info;
        StreetShopLimit.Value = complex.top_event_store_info;
        AddressInfo.Value = complex.address_info;
        TopCoin.Value = simple.top_event_medal;
    }

    void TakeRecords(PlayerInfo info, ExtraInfo extra)
    {
        qualifyingStatsInfo = extra.self_qualifying_new_stats_record;
        phone_num = extra.phone_num;
        bind_phone_awards_flag = extra.bind_phone_awards_flag;
        isShowPhoneBindTip |= bind_phone_awards_flag == 0;
        playerSetting = extra.client_settings;
        BirthdayInfo = extra.birthday_activity_info;
        CreateTime = info.create_time;
        PvpPlusInfo = info.pvp_plus;
        activityInfo = info.activity_info;
        trialFlag = info.new_comer_trial_info?.awards_flag ?? 0;
        trialTotalScore = info.new_comer_trial_info?.total_score ?? 0;
        NewComerTrial_score_awards_flags = info.new_comer_trial_info?.score_awards_flags;
        pvp_regular = info.pvp_regular;
        qualifying_new = info.qualifying_new;
        _redDotInfo = info.red_hot;
        VipInfo = info.vip ?? new();
        troops = info.troops;
        NewComerSign = info.new_comer_info;
        RaceInfo = info.race_info;
        CurScore = info.cur_regular_points;
        LastScore = info.last_regular_points;
        WinningStreak = info.regular_winning_streak;
        CaptainInfos = extra.captains;
        BullFight = extra.bull_fight;
        ShootInfo = extra.shoot;
        LotteryInfo = extra.lottery;
        QualifyingInfo = extra.qualifying ?? QualifyingInfo;
        QualifyingRanking = info.qualifying_ranking;
        active_open_level = Level;
        practice_cd = extra.practice_cd;
        if (info.share_activity is { } share)
            (ShareActivityID, ShareActivityStatus) = (share.id, (uint)share.status);
    }

    static void TellScripts(PlayerInfo info, ExtraComplexInfo complex)
    {
        LuaScriptMgr.Instance?.CallRequired("SelectRoleCtrl.InitTopRoleId", info.top_role);
        LuaScriptMgr.Instance?.CallRequired("TitleInfoCtrl.InitTitleInfo", GenerateTitleInfo(complex.title_info), complex.cur_title_id);
    }

    void TakeRoles(PlayerInfo info, ExtraInfo extra)
    {
        foreach (var role in extra.roles)
            AddRole(role);
        CaptainID = info.captain;
    }

    void TakeStores(PlayerInfo info, ExtraInfo extra, ExtraSimpleInfo simple, ExtraComplexInfo complex)
    {
        var stores = extra.store_info;
        StoreRefreshTimes.AddRange(stores.Select(store => store.refresh_request));
        TakeVipPurchases(At(VIP_EXP));
        SaleInfo = At(OUTLETS) ?? SaleInfo;
        CorpsSaleInfo = At(CORPS) ?? CorpsSaleInfo;
        ActiveSaleInfo = At(ACTIVITY) ?? ActiveSaleInfo;
        ConvertGoldSaleInfo = At(EVENT_GOLD) ?? ConvertGoldSaleInfo;
        ConvertSilverSaleInfo = At(EVENT_SILVER) ?? ConvertSilverSaleInfo;
        BlackInfo = At(BLACK) ?? BlackInfo;
        ChampionReturnInfo = At(BATTLE_PASS) ?? ChampionReturnInfo;
        CouponsPreferenceInfo = At(COUPON) ?? CouponsPreferenceInfo;
        if (At(TOP_EVENT) is { } street)
            StreetShopInfo.Value = street;
        AdSenceShopInfo = At(ADVERT) ?? AdSenceShopInfo;
        DeadlineInfo = At(DEADLINE) ?? DeadlineInfo;

        storeGoodsTimeLimit = complex.store_time_limit_goods;
        CouponsLimitInfo = complex.coupon_info;
        AdStoreLimitInfo = complex.ad_store_info;
        DeadlineStoreInfo = simple.deadline_store_info;
        CorpsSaleLimit = info.corps_info?.store_limit;
        SaleLimit = info.outlets_info;
        ActivityStoreLimit = info.activity_store;
        ConvertLimit = info.event_store_info;
        BlackInfoLimit = info.streetball_store_info;

        StoreInfo? At(int place) => stores.ElementAtOrDefault(place);
    }

    void TakeVipPurchases(StoreInfo? store)
    {
        foreach (var offer in store?.goods_list ?? [])
            if (GameSystem.Instance.StoreGoodsConfigData.GetStoreGoodsData((uint)StoreType.ST_EXP, offer.id) != null
                && !VipExpGoodsBuyInfo.TryAdd(offer.id, offer.sell_out))
                Log.Error($"SetBaseInfo VipExpGoodsBuyInfo already has key ={offer.id}");
    }

    void TakeGoods(ExtraInfo extra)
    {
        LuaScriptMgr.Instance?.CallRequired("ExperienceCardMgr.Init");
        foreach (var proto in extra.goods.SelectMany(list => list.item))
        {
            var goods = new Goods(proto);
            Store(GoodsOf(goods.GetCategory()), goods);
            if (goods.GetCategory() == GoodsCategory.GC_FASHION)
                Log.Info($"base:fid={goods.GetID()},eqed={goods.IsEquip()},lft={goods.getTimeLeft()},uuid={goods.GetUUID()}");
            else if (goods.GetCategory() == GoodsCategory.GC_MATERIAL)
                Log.Info($"get material good={goods.GetID()}");
            else if (goods.GetCategory() == GoodsCategory.GC_HEADICON)
                Log.Info($"------ GoodsCategory.GC_HEADICON{goods}");
        }
    }

    void TakeSquad(ExtraInfo extra)
    {
        SquadInfo.AddRange(extra.squad);
        foreach (var position in extra.equipments)
        {
            foreach (var slot in position.slot_info)
                if (slot.equipment_id == 0 && EquipmentGoodsList.TryGetValue(slot.equipment_uuid, out var worn))
                    (slot.equipment_id, slot.equipment_level) = (worn.GetID(), worn.GetLevel());
            EquipInfo.Add(position);
        }
    }

    void TakeVip(PlayerInfo info)
    {
        VipGifts.AddRange(VipInfo!.gift.Select(gift => gift.level));
        VipExp = VipInfo.exp;
        VipRechargeList = VipInfo.recharge_rec;
        if (info.fight_power == 0)
            AttrHelper.SendFightPowerChange();
    }
}
