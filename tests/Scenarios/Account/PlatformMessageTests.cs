using DataType = vesk.proto.msg.DataInfo.DataType;

namespace Courtlark.Client.Tests;

public sealed class PlatformMessageTests : PlatformTest
{
    static readonly uint[] sentByThePlatform =
    [
        113, 114, 529, 538, 540, 548, 561, 769, 785, 790, 1026, 1027, 1034, 1070, 1077, 1107, 1127, 1128, 1169, 1285, 1537, 1539, 1543, 1553, 1568,
        1795, 1797, 1801, 2050, 2066, 2068, 2073, 2080, 2096, 2144, 2147, 2151, 2152, 2153, 2396, 2400, 2416, 4105, 4106, 4609, 4610, 4865, 4867,
        5168, 5216, 5234, 5235, 5263, 5269, 5480, 5481, 5482, 5744, 5778, 8192, 8961, 8963, 8969, 8987, 8990, 8992, 8994, 8995, 8997, 9249, 9269,
        9270, 9281, 9499, 9569, 40977, 40979, 40981, 40983, 41023, 41056, 41748, 42284, 42305, 42306, 42307, 42320, 42321, 42323, 42325, 42327, 42329,
        42333, 45361, 45365, 45392, 46592, 63761, 63762, 63763, 63768, 63776, 65284,
    ];

    /// <summary>These sign in, sign out, or lead into and out of matches: an empty one would not leave the hall as it is.</summary>
    static readonly uint[] ofSessionAndMatch = [529, 769, 785, 8961, 8987, 8990, 8992, 8994, 8995, 8997, 63768];

    [Fact]
    public void Every_message_has_its_handler_and_an_empty_one_does_no_harm()
    {
        var fresh = new PlatMsgHandler();
        static void Nobody(Pack pack) { }
        foreach (var id in sentByThePlatform)
            fresh.UnregisterHandler((MsgID)id, Nobody);
        Assert.DoesNotContain(Lines, line => line.Contains("Unable to find handler"));

        var failed = sentByThePlatform.Except(ofSessionAndMatch).Where(id => !fresh.HandleMsg(Packet((MsgID)id, new GetFlashSaleStoreInfoReq())));
        Assert.Equal([MsgID.JoinRoomRespID], failed.Select(id => (MsgID)id));
        Hear(MsgID.UpdatePlayerDataID, Value(DataType.GOLD, 77));
        Assert.Equal(77u, Account.Gold);
    }

    [Fact]
    public void Every_number_goes_to_its_place()
    {
        (DataType Type, Func<uint> Place)[] places =
        [
            (DataType.DIAMOND_FREE, () => Account.DiamondFree), (DataType.COUPONS, () => Account.DiamondBuy), (DataType.HP, () => Account.Hp),
            (DataType.EVENT_GOLD, () => Account.GoldCoin), (DataType.EVENT_SILVER, () => Account.SilverCoin), (DataType.EXP, () => Account.Exp),
            (DataType.STREETBALL, () => Account.Prestige), (DataType.CONTRIBUTION, () => Account.Contribution), (DataType.MEDAL, () => Account.medal),
            (DataType.GREAT_MEDAL, () => Account.MasterCoin), (DataType.BATTLE_PASS_SCORE, () => Account.ChampionScore),
            (DataType.TOP_EVENT_MEDAL, () => Account.TopCoin.Value), (DataType.COINS6, () => Account.NewCoin6),
        ];
        var exp = Account.Exp;
        foreach (var (type, _) in places)
            Hear(MsgID.UpdatePlayerDataID, Value(type, 9000 + (int)type));
        Assert.All(places, place => Assert.Equal(9000 + (uint)place.Type, place.Place()));
        Assert.Equal((double)exp, RunLua("return PreExp"));

        Account.Gold = 10;
        Hear(MsgID.UpdatePlayerDataID, Value(DataType.GOLD, 25));
        Hear(MsgID.UpdatePlayerDataID, Value(DataType.GOLD, 20));
        Assert.EndsWith("15", Assert.Single(Lines, line => line.Contains("GetGold")));
    }

    [Fact]
    public void Records_reach_the_account_and_the_tables()
    {
        var (role, game) = (Account.RoleList[0].ID, GameSystem.Instance);
        foreach (var (id, message, read, expected) in (ReadOnlySpan<(MsgID, Message, Func<object?>, object)>)
        [
            (MsgID.CreateStepInRespID, new CreateStepInResp { step = 4, role = new() { id = 1018 } }, () => (Account.CreateStep, Account.HasRole(1018)), (4u, true)),
            (MsgID.InviteRoleRespID, new InviteRoleResp { role = new() { id = 1018, identity = 3 } }, () => Account.GetRole(1018)!.RoleType(), 3u),
            (MsgID.EnhanceLevelRespID, new EnhanceLevelResp { role = new() { id = role, level = 8 } }, () => Account.GetRoleInfo(role)!.level, 8u),
            (MsgID.EnhanceLevelRespID, new EnhanceLevelResp { role = new() { id = role, level = 8, skill_slot_info = { new() { id = 3 }, new() { id = 1 } } } },
                () => Account.GetRoleInfo(role)!.skill_slot_info[0].id, 1u),
            (MsgID.ResetRoleRespID, new ResetRoleResp { result = 1, role = new() { id = role } }, () => Account.GetRoleInfo(role)!.level, 8u),
            (MsgID.ImproveQualityRespID, new ImproveQualityResp { role_id = role, new_quality = 5 }, () => Account.GetRole(role)!.GetQuality(), 5u),
            (MsgID.NotifyRoleProficienChangeID, new NotifyRoleProficiencyChange { role_id = role, grade = 2 }, () => Account.GetRole(role)!.GetGrade(), 2u),
            (MsgID.BuyCaptainRespID, new BuyCaptainResp { result = 1, id = 6 }, () => Account.CaptainInfos.Exists(held => held.id == 6), false),
            (MsgID.BuyCaptainRespID, new BuyCaptainResp { id = 6 }, () => Account.CaptainInfos[^1].id, 6u),
            (MsgID.SweepSectionRespID, new SweepSectionResp { result = 314, chapters = { new() { id = 2 } } }, () => Account.CheckSection(2, 201), true),
            (MsgID.UpdateVipInfoID, new UpdateVipInfo { info = new() { exp = 9, gift = { new() { level = 2 } } } }, () => (Account.VipExp, Account.VipGifts[0]), (9u, 2u)),
            (MsgID.RefreshQualifyingNewerInfoID, new RefreshQualifyingNewerInfo { qualifying_newer_score = 40, info = new() { scream_score = 3 } },
                () => (Account.QualifyingNewerScoreAfterScream, Account.QualifyingNewerScreamScore), (40u, 3u)),
            (MsgID.RefreshQualifyingNewerInfoID, new RefreshQualifyingNewerInfo(), () => Account.QualifyingNewerInfo?.scream_score, 3u),
            (MsgID.MessageSyncDarkRoomTickID, new MessageSyncDarkRoomTick { remain_tick = 2, total_tick = 5 }, () => (Account.darkRoomTick, Account.darkRoomTotal), (2, 5)),
            (MsgID.MessageSwitchSkinBallRespID, new MessageSwitchSkinBallResp { id = 7 }, () => Account.skinBallId, 7u),
            (MsgID.BuyStoreGoodsRespID, new BuyStoreGoodsResp { store_id = StoreType.ST_EVENT_SILVER, limit = new() { daily_info = { new() { id = 4 } } } },
                () => Account.ConvertLimit!.daily_info[0].id, 4u),
            (MsgID.UpdateBottomBoxInfoID, new UpdateBottomBoxInfo { info = new() { goods_id = 1, open_times = 1 } }, () => Account.BottomBoxInfo!.Count, 1),
            (MsgID.UpdateBottomBoxInfoID, new UpdateBottomBoxInfo { info = new() { goods_id = 1, open_times = 2 } }, () => Account.BottomBoxInfo![0].open_times, 2u),
            (MsgID.UpdatePartnerInfoID, new UpdatePartnerInfo { info = new() { pets = { new() { id = 1 } } } }, () => Account.PartnerInfo!.pets.Count, 1),
            (MsgID.BuyPetRespID, new BuyPetResp { info = new() { id = 2 } }, () => Account.PartnerInfo!.pets.Count, 1),
            (MsgID.UpdatePetInfoID, new UpdatePetInfo { info = new() { id = 2 } }, () => Account.PartnerInfo!.pets.Count, 2),
            (MsgID.UpgradePetRespID, new UpgradePetResp { info = new() { id = 2, level = 6 } }, () => Account.PartnerInfo!.pets[1].level, 6u),
            (MsgID.AddOperatingActivityID, new AddOperatingActivity { info = new() { activity_id = 3, state = 1 } }, () => Account.GetConditionInfoById(3)!.state, 1u),
            (MsgID.AddOperatingActivityID, new AddOperatingActivity { info = new() { activity_id = 3, state = 2 } }, () => Account.GetConditionInfoById(3)!.state, 1u),
            (MsgID.DelteOperatingActivityID, new DelteOperatingActivity { id = 3 }, () => Account.GetConditionInfoById(3) == null, true),
            (MsgID.NotifyOperatingActivityConfigID, new NotifyOperatingActivityConfig { activity = { new() }, script = { new() } },
                () => (game.ActiveConfig.configs.Count, game.ActiveConfig.configssub.Count), (1, 1)),
            (MsgID.NotifyFineOperatingActivityResultID, new NotifyFineOperatingActivityResult { activity_result = { new() } }, () => game.ActiveConfig.fineConfigs.Count, 1),
            (MsgID.NotifyEntertainmentConfigID, new NotifyEntertainmentConfig { entertainment = { new() } }, () => game.entertianmentConfig.allConfigs!.Count, 1),
            (MsgID.NotifyCorpsActivityID, new NotifyCorpsActivity { champion_cfg = new() }, () => game.CorpsDataConfig.corpChampionGameCfg != null, true),
            (MsgID.NotifyCorpsActivityID, new NotifyCorpsActivity { config = new() { id = 88 } }, () => game.CorpsDataConfig.CorpsActivityInfos.ContainsKey(88), true),
            (MsgID.PushPiggyBankActivityConfigID, new PushPiggyBankActivityConfig { id = 5 }, () => game.PiggyBankConfig.PushPiggyBankActivityConfig!.id, 5u),
            (MsgID.PushMaterialObjectGoodsInfoID, new PushMaterialObjectGoodsInfo { infos = { new() } }, () => Account.OrderInfo.Value!.Count, 1),
        ])
        {
            Hear(id, message);
            Assert.Equal((id, expected), (id, read()));
        }
    }

    [Fact]
    public void Records_that_are_held_are_changed_in_place()
    {
        var role = Account.RoleList[0].RoleInfo;
        role.improve.Add(new() { id = 2 });
        (Account.honorList, Account.SaleInfo) = ([new() { id = 3 }], new());
        Account.SquadInfo = [new() { status = (FightStatus)1 }];
        Account.PreRolePostions = [new() { league_type = LeagueType.LT_REGULAR }];
        Account.PartnerInfo = new() { cheer_team = new() { slots = { new() } } };
        Account.activeList.Add(new() { activity_id = 4 });
        foreach (var (id, message, read, expected) in (ReadOnlySpan<(MsgID, Message, Func<object?>, object)>)
        [
            (MsgID.UpdateRoleChallengeInfoID, new UpdateRoleChallengeInfo { rid = role.id, improve = { new() { id = 2, value = 5 } } }, () => role.improve[^1].value, 5u),
            (MsgID.UpdateRoleHonorInfoID, new UpdateRoleHonorInfo { infos = { new() { id = 3, slots = { new() } } } }, () => Account.honorList[0].slots.Count, 1),
            (MsgID.CorpsWeekAwardsUpdateID, new CorpsWeekAwardsUpdate { roles = { new() { id = role.id, free_time_limit = 6 } } }, () => role.free_time_limit, 6u),
            (MsgID.UpdateFightRoleID, new UpdateFightRole { info = { new() { status = (FightStatus)1, role_id = 7 } } }, () => Account.IsInSquad(7), true),
            (MsgID.RefreshStoreGoodsRespID, new RefreshStoreGoodsResp { store_id = StoreType.ST_OUTLETS, goods_list = { new() } }, () => Account.SaleInfo.goods_list.Count, 1),
            (MsgID.SetPartnerCheerTeamSlotRespID, new SetPartnerCheerTeamSlotResp { info = new(), slots = { new() { pet_id = 8 } } },
                () => Account.PartnerInfo.cheer_team.slots[0].pet_id, 8u),
            (MsgID.UpdateFashionCollectionInfosID, new UpdateFashionCollectionInfos { infos = { new() { id = 1, infos = { new() { id = 2, infos = { new() } } } } } },
                () => Account.fashionCollectionInfo.Count, 1),
            (MsgID.UpdateFashionCombinationFashionInfoID, new UpdateFashionCombinationFashionInfo { collection_id = 1, combination_id = 2, info = new() { role_id = 9 } },
                () => Account.fashionCollectionInfo[0].infos[0].infos[0].role_id, 9u),
            (MsgID.NotifyOperatingActivityID, new NotifyOperatingActivity { info = new() { activity_id = 4, state = 2 } }, () => Account.GetConditionInfoById(4)!.state, 2u),
            (MsgID.NotifyOperatingRechargeRetGoodsID, new NotifyOperatingRechargeRetGoods { ret_goods = new() { id = 5 } }, () => Account.GetRechargeInfoById(5) != null, true),
            (MsgID.UpdateSignInfoID, new UpdateSignInfo { type = SignType.ST_RECHARGE, info = new() { signed = 7 } }, () => Account.rechargeSignInfo!.signed, 7u),
            (MsgID.SetPreSelectRoleRespID, new SetPreSelectRoleResp { acc_id = Account.AccountID!, info = new() { league_type = LeagueType.LT_REGULAR, pos = { 3 } } },
                () => Account.PreRolePostions[0].pos[0], 3u),
            (MsgID.ExitWatchGameRespID, new ExitGameResp { home_score = 21 }, () => MatchMsgCenter.exitGameResp!.home_score, 21u),
        ])
        {
            Hear(id, message);
            Assert.Equal((id, expected), (id, read()));
        }
    }

    [Fact]
    public void A_message_without_its_record_is_reported_and_leaves_the_held_one()
    {
        var held = Account.VipInfo;
        Hear(MsgID.UpdateVipInfoID, new UpdateVipInfo());
        Assert.Same(held, Account.VipInfo);
        Assert.Equal("Error: UpdateVipInfoHandle: message.info is missing.", Lines[^1]);
    }

    [Theory]
    [InlineData(MsgID.DestroyRoomID, "RoomByTypeCtrl.DestroyRoomHander")]
    [InlineData(MsgID.NotifyMatchInfoID, "GameProcessUtil.HandleMatchInfo")]
    [InlineData(MsgID.NotifySelectFightRoleID, "GameProcessUtil.SelectFightRoleHandle")]
    [InlineData(MsgID.NotifyEntryPrePareID, "GameProcessUtil.HandleNotifyEntryPrepareResp")]
    [InlineData(MsgID.MatchOverID, "GameProcessUtil.OnMatchOver")]
    public void What_leads_to_a_match_is_queued_and_reaches_the_scripts_undecoded(MsgID id, string function)
    {
        ExitWatchResp body = new() { result = 65 };
        Watch(function);
        Hear(id, body);
        Assert.Equal("", Calls());
        Step(2);
        Assert.Equal($"{function} {System.Text.Encoding.Latin1.GetString(Codec.Encode(body))}", Calls());
    }

    [Fact]
    public void The_scripts_hear_of_each_message_by_name()
    {
        const string DOTS = "UpdateRedDotHandler.MessageHandler";
        var card = new GoodsProto { uuid = "card", id = 1, num = 1, category = GoodsCategory.GC_CONSUME };
        GameSystem.Instance.StoreGoodsConfigData.GetStoreGoodsData(2, 1051)!.apply_min_level = 44;
        GameSystem.Instance.SkillConfig.GetSkill(1051)!.action_type = 4;
        (Account.taskInfo, Account.InitMap) = (new(), false);
        (MsgID Id, Message Message, string Calls)[] cases =
        [
            (MsgID.UpdatePlayerDataID, Value(DataType.LEVEL, 44), "UpdateRedDotHandler.OperateSkillTip Add 5"),
            (MsgID.UpdateGoodsID, Change(GoodsUpdateType.GUT_NEW, card), "ExperienceCardMgr.AddCard {}"),
            (MsgID.UpdateGoodsID, Change(GoodsUpdateType.GUT_DELETE, card), "ExperienceCardMgr.DelCard {}"),
            (MsgID.MailInfoNotifyID, new MailInfoNotify(), $"{DOTS} Mail"),
            (MsgID.NewMailNotifyID, new NewMailNotify { mail = new() }, $"{DOTS} Mail"),
            (MsgID.NotifyTaskFinishID, new NotifyTaskFinish { task_info = new() { type = 3 } }, $"{DOTS} Daily"),
            (MsgID.UpdateRoleMapAddAttrID, new UpdateRoleMapAddAttr { info = { new() { id = 9 } } }, $"{DOTS} Role; {DOTS} RoleDetail"),
            (MsgID.UpdatePlayerAdditionalInfoID, new UpdatePlayerAdditionalInfo { info = new() { extra_info = new() } }, "CareerThoryInfo.UpdateThoryInfo 0"),
            (MsgID.UpdateRoleHonorInfoID, new UpdateRoleHonorInfo(), "RoleAdditionalInfo.UpdateRoleHonorInfo"),
            (MsgID.UpdateFlashSaleStoreInfoID, new UpdateFlashSaleStoreInfo(), "Shop.UpdateFlashSaleStoreInfo {}"),
            (MsgID.FirstBoxWinInfoID, new FirstBoxWinInfo(), "FirstBoxAwardManager.MessageHandler {}"),
            (MsgID.AddPetStrengthRespID, new AddPetStrengthResp(), "PartnerManager.RefreshData"),
            (MsgID.UpgradePartnerRespID, new UpgradePartnerResp { result = 1 }, ""),
            (MsgID.UpdateClientSettingRespID, new UpdateClientSettingResp { key = "a" }, "PrivacySettings.OnCallPermissionCallback"),
            (MsgID.GetDrillInfoRespID, new GetDrillInfoResp(), "Drill.GetDrillInfoResp 0"),
            (MsgID.AddPropLevelRespID, new AddPropLevelResp { result = 3 }, "Drill.AddPropLevelResp 3"),
            (MsgID.AddClassRespID, new AddClassResp { result = 4 }, "Drill.AddClassResp 4"),
            (MsgID.ResetDrillPointRespID, new ResetDrillPointResp { result = 5 }, "Drill.ResetDrillPointResp 5"),
            (MsgID.UpdateTroopsInfoID, new UpdateTroopsInfo(), "RanksExData.UpdateTroopsInfo 0"),
            (MsgID.AccessTokenUpdateID, new NotifyMasterMatchConfig(), "WeekMatchMgr.HandlerNotifyMasterMatchConfig 0"),
            (MsgID.PromotedApplyRespID, new PromotedApplyResp { result = 6 }, "Promotion.PromotedApplyResp 6"),
            (MsgID.NotifyGiftPackActivityID, new NotifyGiftPackActivity(), "FineOperatingActivity.refreshPackGift 0"),
        ];
        foreach (var function in cases.Select(entry => entry.Calls.Split(' ')[0]).Where(name => name != "").Distinct())
            Watch(function);
        foreach (var (id, message, calls) in cases)
        {
            Hear(id, message);
            Assert.Equal((id, calls), (id, Calls()));
        }
    }
}
