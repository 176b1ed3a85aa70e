using DataType = vesk.proto.msg.DataInfo.DataType;

namespace Courtlark.Client.Tests;

public sealed class AccountTests : PlatformTest
{
    const uint COURIER = 1003;

    static PlayerInfo Info(string id = "9")
    {
        var info = NewInfo(id);
        for (var number = 1u; number <= 8; number++)
            info.extra_info!.store_info.Add(new() { refresh_request = number });
        return info;
    }

    static PlayerInfo NewInfo(string id) => new()
    {
        acc_id_str = id,
        level = 7,
        coupons = 50,
        vip = new() { exp = 3, gift = { new() { level = 2 } } },
        extra_info = new()
        {
            roles = { new() { id = 1001, skill_slot_info = { new() { id = 3 }, new() { id = 1 }, new() { id = 2 } } } },
            goods = { new() { item = { new() { uuid = "a", category = GoodsCategory.GC_BADGE }, new() { uuid = "b", category = GoodsCategory.GC_PET } } } },
            practice = { new PracticeInfo { id = 5, complete = 1 } },
        },
        complex_info = new()
        {
            privacy_settings = { new() { id = 1, value = 1 } },
            fans_data = new() { fans = { new() { id = 4, attrs = { new(), new() } } } },
        },
        week_match_info = new() { race_times = 4, add_up_score = 10 },
    };

    [Fact]
    public void An_account_is_taken_in_silently_and_leaves_nothing_to_the_next()
    {
        List<DataType> told = [];
        Account.onDataChanged += told.Add;
        Account.SetPreBaseInfo(Info());
        (Account.LoginSetCoupons, Account.LoginCoupons) = (true, 70);
        told.Clear();
        Account.SetBaseInfo(Info());
        Assert.Empty(told);
        Account.Icon = "me";
        Account.NewCoin7 = 0;
        Assert.Equal([DataType.ICON, DataType.COINS7], told);

        Assert.Equal((70u, false, 3u), (Account.DiamondBuy, Account.LoginSetCoupons, Account.VipExp));
        Assert.Equal([1u, 2u, 3u], Account.RoleList[0].RoleInfo.skill_slot_info.Select(slot => slot.id));
        Assert.True(Account.BadgeGoodsList.ContainsKey("a") && Account.AllGoodsList.Keys.SequenceEqual(["a"]));
        Assert.Equal([1u, 2u, 3u, 4u, 5u, 6u, 7u, 8u], Account.StoreRefreshTimes);
        Assert.Equal((1u, 8u, null), (Account.BlackInfo!.refresh_request, Account.SaleInfo!.refresh_request, Account.CorpsSaleInfo));

        Account.SetBaseInfo(Info());
        Assert.Equal(2, Account.PrivacySettings.Count);
        var other = Info("10");
        other.extra_info!.practice.Clear();
        Account.SetPreBaseInfo(other);
        Account.SetBaseInfo(other);
        Assert.Single(Account.PrivacySettings);
        Assert.False(Account.IsFirstPractiseCompleted(5));
    }

    [Fact]
    public void Scripts_see_the_records_as_tables()
    {
        Account.SetPreBaseInfo(Info());
        Account.SetBaseInfo(Info());
        Assert.Equal(2.5, Account.LWeekmatchInfo!["avg_score"]);
        var fan = (LuaTable)Account.FansTable![1]!;
        Assert.Equal(4.0, fan["partnerId"]);
        Assert.NotNull(((LuaTable)fan["attrs"]!)[2]);

        Assert.Null(Account.Mastermatchinfo["id"]);
        Assert.Null(Account.DrillInfo);
        Account.mastermatchinfo = new() { id = 3 };
        Account.drill_Info = new() { vocation_list = { new VocationList { class_info = { new ClassList { prop_value = { 6 } } } } } };
        Account.firstBoxWinInfo = new() { awards = { new KeyValueData() } };
        Account.cupInfo = new() { data = { new GradeCupData { big_grade = 2, mvp = 8 } } };
        Account.troopsdata = new() { extra_info = new() { members = { new SimpleMemberInfo { name = "Ada" } }, master_honor = { new MasterMatchRecord() }, invite_list = { new TroopsInviteBase() } } };
        Account.gift_pack_info = [null, new() { id = 5, progress = { new(), new() } }];
        Account.promoted_info = [new() { promoted_id = 4, win_times = 2 }];
        Account.role_exchange = new() { progress = { new KeyTwoValueData { id = 6, value2 = 1 } } };
        Account.fineActiveList = [new() { event_result_id = 7, count = 2 }];
        foreach (var (table, path, expected) in (ReadOnlySpan<(LuaTable?, string, double)>)
        [
            (Account.Mastermatchinfo, "id", 3),
            (Account.DrillInfo, "1/class_info/1/1", 6),
            (Account.CupInfo, "data/2/mvp", 8),
            (Account.GetGiftPackInfo(), "5/progress/1/state", 0),
            (Account.GetPromotedInfo(4), "win_times", 2),
            (Account.GetRoleExchange(), "6/value2", 1),
            (Account.GetFineOperation(7), "count", 2),
            (Account.GetFineOperationList(), "7/count", 2),
        ])
            Assert.Equal(expected, Read(table, path));
        Assert.Equal("Ada", Read(Account.Troopsdata, "extra_info/members/1/name"));
        Assert.Same(Account.luaFirstBoxWinInfo, Account.luaFirstBoxWinInfo);
        Assert.Null(Account.GetPromotedInfo(5));
    }

    static Goods Thing(string uuid, uint id, GoodsCategory category, uint num = 1, uint level = 0, GoodsQuality quality = 0) =>
        new(new() { uuid = uuid, id = id, category = category, num = num, level = level, quality = quality });

    [Fact]
    public void Things_come_and_go_and_currencies_count_as_things()
    {
        Account.Uninitialize();
        Account._isInitialized = true;
        List<DataType> told = [];
        Account.onDataChanged += told.Add;
        Account.AddGoods(Thing("a", 900, GoodsCategory.GC_SKILL, 3));
        Account.AddGoods(Thing("a", 900, GoodsCategory.GC_SKILL, 3));
        Account.AddGoods(Thing("b", 900, GoodsCategory.GC_BADGE, 4));
        Account.AddGoods(Thing("c", 900, GoodsCategory.GC_GOAL_SHOW, 5));
        Account.AddGoods(Thing("d", 900, GoodsCategory.GC_PET));
        Assert.Equal("Error: Error goods category, ID: 900 GoodsCategory:GC_PET(20) [数据来源于服务器]", Lines[^1]);
        Assert.Equal((7u, 3), (Account.GetGoodsCount(900), told.Count));
        Assert.Null(Account.GetGoods(GoodsCategory.GC_TOTAL, "c"));
        Assert.NotNull(Account.GetGoods(GoodsCategory.GC_GOAL_SHOW, "c"));
        Assert.Equal(["b"], Account.NewBadgeTabData.Keys);
        Account.DelGoods(GoodsCategory.GC_BADGE, "b");
        Account.DelGoods(GoodsCategory.GC_BADGE, "b");
        Assert.Equal((0, 5), (Account.NewBadgeTabData.Count, told.Count));
        Account.Gold = 12;
        Assert.Equal(12u, Account.GetGoodsCount(GlobalConst.GOLD_ID));

        Dictionary<ulong, Goods> shelf = new()
        {
            [1] = Thing("x", 7, GoodsCategory.GC_SKILL, level: 2, quality: (GoodsQuality)3),
            [2] = Thing("y", 9, GoodsCategory.GC_SKILL, level: 5, quality: (GoodsQuality)3),
            [3] = Thing("z", 4, GoodsCategory.GC_SKILL, level: 1, quality: (GoodsQuality)5),
        };
        Assert.Equal([4u, 9u, 7u], Account.SortGoodsDesc(shelf).Values.Select(goods => goods.GetID()));
        Assert.Equal([7u, 9u, 4u], Account.SortGoodsAsc(shelf).Values.Select(goods => goods.GetID()));
    }

    [Fact]
    public void Money_that_came_before_the_first_entry_waits_for_it()
    {
        static DataInfo Value(DataType type, int value) => new() { name = (uint)type, value_type = DataInfo.ValueType.VT_INT32, value_int = value };
        Account.FirstIn = true;
        Account.Gold = 5;
        UpdatePlayerData coupons = new() { player_data = { Value(DataType.COUPONS, 70), Value(DataType.GOLD, 6) } };
        Hear(MsgID.UpdatePlayerDataID, coupons);
        Assert.Equal((70u, true, 5u), (Account.LoginCoupons, Account.LoginSetCoupons, Account.Gold));
        Account.FirstIn = false;
        DataInfo broken = new() { name = (uint)DataType.TOP_EVENT_MEDAL, value_type = DataInfo.ValueType.VT_STRING, value_str = "many" };
        coupons.player_data.Insert(0, broken);
        Hear(MsgID.UpdatePlayerDataID, coupons);
        Assert.Equal((70u, 6u), (Account.DiamondBuy, Account.Gold));
    }

    [Fact]
    public void Goods_come_change_and_go()
    {
        GoodsProto badge = new() { uuid = "q", id = 930, category = GoodsCategory.GC_BADGE, num = 2 };
        Hear(MsgID.UpdateGoodsID, Change(GoodsUpdateType.GUT_NEW, badge));
        Assert.Equal(2u, Account.GetGoodsCount(930));
        badge.num = 9;
        Hear(MsgID.UpdateGoodsID, Change(GoodsUpdateType.GUT_UPDATE, badge));
        Assert.Equal(9u, Account.GetGoodsCount(930));
        Hear(MsgID.UpdateGoodsID, Change(GoodsUpdateType.GUT_DELETE, badge));
        Assert.Equal(0u, Account.GetGoodsCount(930));
        Hear(MsgID.UpdateGoodsID, Change(GoodsUpdateType.GUT_NEW, new() { uuid = "s", id = 940, category = GoodsCategory.BALLSKIN }));
        Assert.True(SkinFXBallSaveData.HasRed(940) && SkinFXBallSaveData.RemoveNewSkinBallId(940));
    }

    [Fact]
    public void What_a_friends_host_has_marked_as_new_is_not_new_at_home()
    {
        SkinFXBallSaveData.AddNewSkinBallId(940);
        FashionSaveData.AddFashionCombination(5);
        Restart();

        // The player quits before the tables are read.
        SkinFXBallSaveData.SaveData();
        FashionSaveData.SaveData();
        Assert.Equal(("", ""), (Prefs.Get("lockSkinFXBallList", ""), Prefs.Get("LookFashionCombination", "")));
        Assert.False(SkinFXBallSaveData.HasRed(940));
    }

    [Fact]
    public void A_setting_counts_only_when_the_server_has_taken_it()
    {
        Hear(MsgID.UpdateClientSettingRespID, new UpdateClientSettingResp { result = 1, key = "MatchPermission_2", value = "1" });
        Assert.False(LuaHelper.isOpenMic);
        Hear(MsgID.UpdateClientSettingRespID, new UpdateClientSettingResp { key = "MatchPermission_2", value = "1" });
        Assert.Equal((true, "1"), (LuaHelper.isOpenMic, LuaHelper.GetPlayerSetting()["MatchPermission_2"]));
        LuaHelper.isOpenMic = false;
    }

    [Fact]
    public void Scripts_read_the_battle_pass_and_the_ranks_of_roles()
    {
        Hear(MsgID.UpdateBattlePassID, new UpdateBattlePass { info = new() { level = 4, awards = { 8 } }, function_data = { new BattlePassFunctionData { id = 1, parm = "x" } } });
        Assert.Equal(8.0, Read(Account.BattlePassTable, "freeAward/1"));
        Assert.Equal("x", Read(Account.BattlePassTable, "functionData/1"));
        Hear(MsgID.UpdatePlayerAdditionalInfoID, new UpdatePlayerAdditionalInfo { info = new() { extra_info = new() { role_score = { new RoleScoreInfo { role_id = 3 } }, month_card = { new MonthCard() } } } });
        Assert.Equal(3.0, Read(Account.RoleRankInfo, "1/roleID"));
    }

    [Fact]
    public void A_hundred_lines_of_chat_are_kept()
    {
        for (var i = 0; i < 101; i++)
            Hear(MsgID.ChatBroadcastID, new ChatBroadcast { type = 1, info = new() { content = $"{i}" } });
        Hear(MsgID.ChatBroadcastID, new ChatBroadcast { type = 3, info = new() { content = "league" } });
        Assert.Equal((100, "1", "league"), (Account.WorldChatList.Count, Account.WorldChatList[0].info!.content, Account.LeagueChatMessage!.info!.content));
    }

    [Fact]
    public void A_role_has_its_tasks_and_goes_when_its_loan_ends()
    {
        var role = Account.RoleList[0].RoleInfo;
        role.tasks.AddRange([new() { id = 1 }, new() { id = 2 }]);
        Hear(MsgID.NotifyRoleTaskChangeID, new NotifyRoleTaskChange
        {
            role_id = role.id,
            progress = { new TaskData { id = 2, state = 1 } },
            complete = { new TaskData { id = 1 } },
            add = { new TaskData { id = 3 } },
        });
        Assert.Equal([(2u, 1u), (3u, 0u)], role.tasks.Select(task => (task.id, task.state)));
        Assert.Equal(1u, Assert.Single(role.complete_tasks).id);
        role.identity = 2;
        Hear(MsgID.NotifyFreeRoleTimeoutID, new NotifyFreeRoleTimeout { role_id_list = { role.id, 1003 }, squad = { new FightRole { role_id = 1003 } } });
        Assert.Equal((false, true, 1003u), (Account.HasRole(role.id), Account.HasRole(1003), Account.CaptainID));
    }

    [Fact]
    public void A_cleared_slot_has_no_uuid_for_scripts_and_breaks_no_match()
    {
        var role = Account.GetRoleInfo(COURIER)!;
        role.skill_slot_info.Add(new() { id = 2000, skill_uuid = "s" });
        Account.CaptainID = COURIER;
        Account.AddGoods(Thing(role.fashion_slot_info[0].fashion_uuid, role.fashion_slot_info[0].goods_id, GoodsCategory.GC_FASHION));
        Assert.Single(Client.CreateMyRole(COURIER).fashion_items);
        Assert.Equal("nil nil", RunLua($"""
            local account = MainPlayer.Instance
            local role = account:GetRoleInfo({COURIER})
            local worn, skill = role.fashion_slot_info[0], role.skill_slot_info[role.skill_slot_info.Count - 1]
            account:RemoveSlotInfo({COURIER}, worn.fashion_uuid)
            account:SwitchCaptain(1001)
            return tostring(worn.fashion_uuid) .. " " .. tostring(skill.skill_uuid)
            """));
        Assert.Empty(Client.CreateMyRole(COURIER).fashion_items);
    }

    [Fact]
    public void A_new_day_gives_back_what_is_limited()
    {
        Account.SetPreBaseInfo(Info());
        Account.SetBaseInfo(Info());
        Account.SetPractiseCompleted(5, true);
        Account.taskInfo = new() { task_list = { new TaskData { type = 3, state = 3, awarded = 1 }, new TaskData { type = 2, state = 3 } } };
        Account.activeList = [new() { state = 3, progress = { new() { condition_id = 29, state = 2 } } }, new() { state = 3, progress = { new() { condition_id = 27 } } }];
        Account.SaleLimit = new() { daily_info = { new KeyValueData { id = 1, value = 4 } } };
        Account.QualifyingInfo = null;
        Account.OnNewDayCome();
        Assert.False(Account.IsPractiseCompleted(5));
        Assert.All(Account.StoreRefreshTimes, times => Assert.Equal(0u, times));
        Assert.Equal([1u, 3u], Account.taskInfo.task_list.Select(task => task.state));
        Assert.Equal([2u, 3u], Account.activeList.Select(activity => activity.state));

        GameSystem.mTime = 1_700_000_000;
        Account.OnNewDayComeMidNight(new() { info = new() { open_flag = 1 } });
        Assert.Equal(0u, Account.SaleLimit.daily_info[0].value);
        Assert.Null(Account.NewComerSign);
        Assert.Contains($"Log: currentDay = {DateTimeOffset.FromUnixTimeSeconds(GameSystem.mTime).LocalDateTime.Day}", Lines);
    }

    [Fact]
    public void A_badge_may_lie_in_several_books()
    {
        Account.Uninitialize();
        Account.AddGoods(Thing("a", 30, GoodsCategory.GC_BADGE, 3));
        var badges = Account.badgeSystemInfo;
        badges.InitBadgeBookData(
        [
            new() { id = 1, slot_list = { new BadgeSlot { id = 1, badge_id = 30 }, new BadgeSlot { id = 2, badge_id = 30 } } },
            new() { id = 2, slot_list = { new BadgeSlot { id = 3, badge_id = 30, status = BadgeSlotStatus.UNLOCK } } },
        ]);
        Assert.Equal((2, 1, 1, 2), (badges.GetBadgeUseCountInAllBooks(30), badges.GetBadgeLeftNumExceptAllUsed(30),
            badges.GetBadgeleftNumExceptUsed(30, 1), badges.GetBadgeleftNumExceptUsed(30, 2)));
        Assert.Equal((1, 1u), (badges.GetAllOwnBadgeBooksNum(), badges.GetPlayerUserBadgeBookdId()));
        badges.SavePlayerUseBadgeBookId(2);
        Assert.Equal(2u, badges.GetPlayerUserBadgeBookdId());
    }

    static object? Read(LuaTable? table, string path)
    {
        object? value = table;
        foreach (var key in path.Split('/'))
            value = ((LuaTable)value!)[int.TryParse(key, out var number) ? number : key];
        return value;
    }
}
